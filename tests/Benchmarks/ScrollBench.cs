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
    readonly int tab;
    double board = double.MaxValue;

    /// <param name="tab">The one in the village that has the list.</param>
    public ScrollBench(GameSetup setup, int tab)
    {
        (show, this.tab) = (host.Screen.Show, tab);
        setup.Launch(Stage);
        Until(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);
        Scene = Stage.Root.GetBelow<MainScene>()!.parts;
        MeasureBoard();
    }

    public Stage Stage => host.Stage;

    public MainSceneParts Scene { get; }

    /// <param name="open">Opens the list's page in the tab.</param>
    public Comparison Measure(string what, Func<ScrollableDynamicList> open)
    {
        var cost = Scroll(open());
        for (var retry = 0; retry < Retries && cost > Limit * board; retry++)
        {
            Scene.Navigation.Play();
            Until(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);
            MeasureBoard();
            cost = Math.Min(cost, Scroll(open()));
        }

        return new(what, cost, board, "ms", Limit);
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

    /// <summary>Measures the board with every item on the move, and goes on to the tab.</summary>
    void MeasureBoard()
    {
        Settle();
        Scene.Board.ClearSuggestedMerge();
        var motions = Scene.GameState.fieldItems.Select(static item => item.Node.MoveBy(new(0, 12), 0.6f).Loop(backAndForth: true)).ToList();
        board = Math.Min(board, Fastest(static () => { }));
        motions.ForEach(static motion => motion.Stop());
        Scene.Navigation.OpenTab(tab);
        Until(() => GameScreensTranslator.IsInVillage && Scene.Menu.Tabs.Position == tab);
    }

    /// <summary>Scrolls the list from end to end and back, again and again.</summary>
    double Scroll(ScrollableDynamicList list)
    {
        Settle();
        if (!list.IsRunning) throw new InvalidOperationException("The list isn't shown.");
        var rows = list.ScrollRect.Content;
        var (scrolled, range, direction) = (0f, rows.Height - rows.Parent!.Height, rows.Layout.AnchorMin.Y == 0 ? -1 : 1);
        return Fastest(() =>
        {
            scrolled = (scrolled + Speed) % (2 * range);
            rows.Y = direction * Math.Min(scrolled, 2 * range - scrolled);
        });
    }

    double Fastest(Action step) => Enumerable.Range(0, Rounds).Min(_ => FrameCost.Time(_ =>
    {
        step();
        Stage.Frame(show);
    }));
}
