/*
 * Supplies exhibits of a treasure hunt that is scheduled through a remote value at level 15. Most
 * play steps go through Earn, which collects tickets on the board and lets time pass, and then
 * continue to the widget, a finished task or the grand prize.
 */
using Kestova.Engine;
using Kestova.Game.Activities;

namespace Kestova.Gallery;

/// <summary>A treasure hunt from its first screen to its grand prize.</summary>
static class TreasureHuntScene
{
    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Treasure hunt, first screen", Setup, static host => host.Wait(1.5)),
        Exhibit.InGame("Treasure hunt, badge", Setup, static host => host.ClosePopups()),
        Exhibit.InGame("Treasure hunt, screen", Setup, static host => TapWidget(Earn(host, 75, 15))),
        Exhibit.InGame("Treasure hunt, task done", Setup, ShowTaskAndTicket),
        Exhibit.InGame("Treasure hunt, widget won", Setup, static host => Earn(host, 2000, 3)),
        Exhibit.InGame("Treasure hunt, grand prize", Setup, ShowGrandPrize),
    ];

    static GameSetup Setup => new() { Level = 15, Values = { ["activities_schedule"] = TreasureHunts.Plan() } };

    /// <summary>
    /// Popups are closed first because they would block the way to the board. The host is returned
    /// so that a caller can go straight on with the next step.
    /// </summary>
    static HeadlessHost Earn(HeadlessHost host, int tickets, double seconds)
    {
        host.ClosePopups();
        host.GoToBoard();
        host.EarnTickets(tickets);
        host.FastForward(TimeSpan.FromSeconds(seconds));
        return host;
    }

    static void ShowTaskAndTicket(HeadlessHost host)
    {
        // The second, small gain comes after the first has had two seconds to play, and the short
        // wait catches its tickets on their way.
        Earn(host, 20, 2).EarnTickets(3);
        host.Wait(0.3);
    }

    static void TapWidget(HeadlessHost host)
    {
        host.Tap(host.Stage.Root.GetBelow<MergeTreasuresWidgetView>()!.Node);
        host.Wait(1);
    }

    static void ShowGrandPrize(HeadlessHost host)
    {
        // The prize is shown in the village, so the steps leave the board once the 2000 tickets
        // are counted.
        Earn(host, 2000, 3).GoToVillage();
        host.Wait(1.5);
    }
}
