using Kestova.Engine;
using Kestova.Game;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;

namespace Kestova.Gallery;

/// <summary>The whole game, for somebody who has finished the first season and goes back to it.</summary>
static class ReturnScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Choice of seasons", Build, Play: ChooseSeason),
        new("Orders of the day", Build, Play: SeeOrders),
        new("Day's work done", Build, Play: ServeAll),
        new("Nobody waits", Build, Play: SeeNothingLeft),
        new("Seasons at the board", Build, Play: ChooseAtBoard),
    ];

    public static Node Build()
    {
        return new("Game", Layout.Fill()) { new WholeGame() };
    }

    public static void ChooseSeason(HeadlessHost host)
    {
        while (!ApplicationLoader.initialized || LoadingScreenPlayerID.instance is not null) host.Frames();
        host.Wait(2);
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
        foreach (var order in orders.CurrentGoals) order.Completed = true;
        orders.UpdateGoals(true);
        host.Wait(1);
    }

    public static void SeeNothingLeft(HeadlessHost host)
    {
        ServeAll(host);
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

    /// <summary>It comes with scenes of its own, which the next exhibit takes away.</summary>
    sealed class WholeGame : Component
    {
        protected override void Created() => new GameSetup { Level = GameSetup.FirstLevelOf(season: 2) }.Launch(Stage);

        protected override void Destroyed()
        {
            Stage.Scenes.Add("Nothing", static () => new("Nothing"));
            Stage.Scenes.Load("Nothing");
        }
    }
}
