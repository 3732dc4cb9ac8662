using Kestova.Game.Activities;

namespace Kestova.SimulatedPlayer;

/// <summary>What a player does in a treasure hunt.</summary>
public static class TreasureHunts
{
    /// <summary>A week whose first day brings one hunt, and whose fifth brings the next.</summary>
    public static object Plan(string first = "mt_river", string second = "mt_moon") =>
        Jobs.Plan([[("merge_treasures", first)], [], [], [], [("merge_treasures", second)], [], []]);

    public static MergeTreasuresOperator Hunt(this HeadlessHost host) => host.Stage.Root.GetBelow<MergeTreasuresFeature>()!.Operator;

    /// <summary>Reports the gems that earn so many tickets at the built-in rate.</summary>
    public static void EarnTickets(this HeadlessHost host, int tickets, MTPlayerActionType action = MTPlayerActionType.SpeedUp) =>
        MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(action, 0, 2 * tickets, 0, host.Stage.Screen.Size / 2, 0));
}
