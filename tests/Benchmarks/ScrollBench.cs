using System.Diagnostics;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;
using SkiaSharp;

namespace Kestova.Benchmarks;

/// <summary>The game in a window, in which a scrolling list is compared with the board with every item on the move.</summary>
sealed class ScrollBench : IDisposable
{
    const int Rounds = 7;
    const double Limit = 1.5;

    /// <summary>The machine may have become busier since the board was measured.</summary>
    const int Retries = 3;

    /// <summary>In canvas units a frame: a brisk flick.</summary>
    const float Speed = 40;

    readonly WindowHost host = new("Scrolling", new(720, 1280));
    readonly Action<Action<SKCanvas>> show;
    readonly double board;

    /// <summary>Measures the board, and goes on to a tab of the village.</summary>
    public ScrollBench(GameSetup setup, int tab)
    {
        show = host.Screen.Show;
        setup.Launch(Stage);
        Until(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);
        Settle();
        Scene = Stage.Root.GetBelow<MainScene>()!.parts;
        Scene.Board.ClearSuggestedMerge();
        var motions = Scene.GameState.fieldItems.Select(static item => item.Node.MoveBy(new(0, 12), 0.6f).Loop(backAndForth: true)).ToList();
        board = Fastest(static () => { });
        motions.ForEach(static motion => motion.Stop());

        Scene.Navigation.OpenTab(tab);
        Until(() => Scene.Menu.Tabs.Place == tab);
    }

    public Stage Stage => host.Stage;

    public MainSceneParts Scene { get; }

    /// <summary>Scrolls the list from end to end and back, again and again.</summary>
    public Comparison Measure(string what, ScrollableDynamicList list)
    {
        Settle();
        var rows = list.ScrollRect.Content;
        var (scrolled, range, direction) = (0f, rows.Height - rows.Parent!.Height, rows.Layout.AnchorMin.Y == 0 ? -1 : 1);
        var cost = Fastest(Step);
        for (var retry = 0; retry < Retries && cost > Limit * board; retry++) cost = Math.Min(cost, Fastest(Step));
        return new(what, cost, board, "ms", Limit);

        void Step()
        {
            scrolled = (scrolled + Speed) % (2 * range);
            rows.Y = direction * Math.Min(scrolled, 2 * range - scrolled);
        }
    }

    public void Until(Func<bool> isDone)
    {
        for (var waiting = Stopwatch.StartNew(); !isDone(); Stage.Frame(show))
        {
            if (waiting.Elapsed.TotalSeconds > 60) throw new TimeoutException("The game doesn't get to the list.");
        }
    }

    public void Settle()
    {
        var end = Stage.Clock.RealTime + 2;
        Until(() => Stage.Clock.RealTime > end);
    }

    public void Dispose() => host.Dispose();

    double Fastest(Action step) => Enumerable.Range(0, Rounds).Min(_ => FrameCost.Time(_ =>
    {
        step();
        Stage.Frame(show);
    }));
}
