using Kestova.Game.Values;

namespace Kestova.Game.Activities;

/// <summary>Turns merges and spending into tickets. Whether they count is up to whoever listens.</summary>
public static class MergeTreasuresPlayerActionsManager
{
    const string TICKETS_PER_ACTION_CONFIG = "merge_treasures_sources";

    static MTTicketsPerActionConfig? ticketsPerActionConfig;

    /// <summary>Raised with at least one ticket, and what has earned them.</summary>
    public static event Action<int, MTPlayerAction>? gotTickets;

    public static void Init() =>
        ticketsPerActionConfig = FlexValues.GetObject<MTTicketsPerActionConfig>(TICKETS_PER_ACTION_CONFIG, JsonUtil.SerializerMode.Fast);

    public static void ReportPlayerAction(MTPlayerAction action)
    {
        if (ticketsPerActionConfig?.GetTicketsCount(action) is > 0 and var tickets) gotTickets.Raise(tickets, action);
    }

    public static void ResetAll() => (ticketsPerActionConfig, gotTickets) = (null, null);
}

/// <summary>What each action is worth. Without a table for merges, spending earns nothing either.</summary>
public sealed class MTTicketsPerActionConfig : ICheckedRecord
{
    const int MaxTickets = 1000;

    /// <summary>By the order of the merged items in their chain.</summary>
    public int[]? perMergeLevel;
    public float perGem, perCoin, perEnergy;

    public string? FindFault()
    {
        float[] rates = [.. (perMergeLevel ?? []).Select(static count => (float)count), perGem, perCoin, perEnergy];
        return Array.Exists(rates, static rate => rate is not (>= 0 and <= MaxTickets))
            ? $"gives less than no tickets, or more than {MaxTickets} at once"
            : null;
    }

    public int GetTicketsCount(MTPlayerAction action)
    {
        if (perMergeLevel is not [_, ..]) return 0;
        switch (action.type)
        {
            case MTPlayerActionType.Merge:
                return perMergeLevel.ElementAtOrDefault(action.itemTier);
            case MTPlayerActionType.Unknown:
                Log.Error(new InfoException("MTPlayerAction is not defined!"));
                return 0;
            default:
                return Worth(perEnergy, action.energySpent) + Worth(perCoin, action.coinsSpent) + Worth(perGem, action.gemsSpent);
        }
    }

    static int Worth(float rate, int spent) => (int)MathF.Ceiling(rate * spent);
}
