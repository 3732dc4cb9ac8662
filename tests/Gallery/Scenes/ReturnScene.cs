/*
 * Plays through a return to an earlier season, from the carousel to the day's orders and their
 * end. The steps build on each other: Return starts with ChooseSeason, the order steps start with
 * Return, and SeeNothingLeft starts with ServeAll. A change to an early step therefore reaches the
 * later exhibits.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The whole game, for somebody who has finished the first season and goes back to it.</summary>
static class ReturnScene
{
    /// <summary>
    /// One setup shared by the exhibits, so no step may alter it.
    /// </summary>
    static readonly GameSetup returning = new() { Season = 2 };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Choice of seasons", returning, ChooseSeason),
        Exhibit.InGame("Orders of the day", returning, SeeOrders),
        Exhibit.InGame("Day's work done", returning, ServeAll),
        Exhibit.InGame("Nobody waits", returning, SeeNothingLeft),
        Exhibit.InGame("Seasons at the board", returning, ChooseAtBoard),
    ];

    public static void ChooseSeason(HeadlessHost host)
    {
        host.Wait(1);
        Open(host, static seasons => seasons.mainMenuButton);
    }

    public static void SeeOrders(HeadlessHost host)
    {
        Return(host);
        host.Tap(host.Stage.Root.AllBelow<OrderCard>().First(static customer => customer.IsRunning).Node);
        host.Wait(1.2);
    }

    public static void ServeAll(HeadlessHost host)
    {
        Return(host);
        var orders = host.Stage.Root.GetBelow<GameplayScene>()!.goalsController;
        // The orders are marked first and the controller is told once afterwards, so that it sees
        // the whole day finished.
        foreach (var order in orders.CurrentGoals) order.Completed = true;
        orders.UpdateGoals(true);
        host.Wait(1);
    }

    public static void SeeNothingLeft(HeadlessHost host)
    {
        ServeAll(host);
        // "Next orders" is looked for only after ServeAll has finished the day.
        host.Tap(host.Stage.Root.Find("Next orders")!);
        host.Wait(1.4);
    }

    public static void ChooseAtBoard(HeadlessHost host)
    {
        Return(host);
        Open(host, static seasons => seasons.gameplayButton);
    }

    static void Return(HeadlessHost host)
    {
        ChooseSeason(host);
        var carousel = host.Stage.Root.GetBelow<SeasonsCarouselPopup>()!.Node;
        // Scrolls to the start, where the first season's card lies, and lets the list settle
        // before the tap. With the steps before it, Return waits 1 + 1.2 + 0.5 + 2.5 = 5.2.
        carousel.GetBelow<ScrollView>()!.Position = default;
        host.Wait(0.5);
        host.Tap(carousel.AllBelow<SeasonCarouselItem>()[0].Node.Find("Button")!);
        host.Wait(2.5);
    }

    static void Open(HeadlessHost host, Func<SeasonsManager, SeasonsBtnController> button)
    {
        host.Tap(button(host.Stage.Root.GetBelow<SeasonsManager>()!).Node);
        host.Wait(1.2);
    }
}
