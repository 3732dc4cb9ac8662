/*
 * Compares the processor time of a frame in three states of one running game: the board with its
 * field items moving, the album page and the collections page, both scrolling. Measure launches
 * the game, unlocks the contents, times the board as the baseline and then opens the tab with the
 * two pages. Its local functions share the stage, the way to show a frame and that baseline, so
 * the board has to come first.
 */
using System.Diagnostics;
using Kestova.Engine;
using Kestova.Game.Albums;
using Kestova.Game.App;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;
using SkiaSharp;

namespace Kestova.Benchmarks;

/// <summary>A frame of the full album and of the collections while they scroll, against one of the board with every item on the move.</summary>
static class ScrollCost
{
    public const string Option = "--scroll";

    const int Frames = 120, Rounds = 5;
    const double Limit = 1.5;

    /// <summary>In canvas units a frame: a screen in about a second and a half.</summary>
    const float Speed = 24;

    public static IEnumerable<Comparison> Measure()
    {
        using var host = new WindowHost("Scrolling", new(720, 1280));
        var stage = host.Stage;
        Action<Action<SKCanvas>> show = host.Screen.Show;
        new GameSetup { Level = 14, Albums = true }.Launch(stage);
        while (!ModalWindowsPriorityManager.AppStartTriggerReceived) stage.Frame(show);
        var scene = stage.Root.GetBelow<MainScene>()!.parts;
        // Has to come before Settle, which then hides the popups that are open after the
        // unlocking.
        FindEverything(scene);
        Settle();

        scene.Navigation.Play();
        Settle();
        if (GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) throw new InvalidOperationException("The board didn't open.");
        scene.Board.ClearSuggestedMerge();
        var moves = scene.GameState.fieldItems.Select(static item => item.Node.MoveBy(new(0, 12), 0.6f).Loop(backAndForth: true)).ToList();
        // The step is empty because the looping motions already change the picture; they are
        // stopped afterwards so that they don't add to the cost of the pages.
        var board = Time(static () => { });
        moves.ForEach(static move => move.Stop());

        scene.Navigation.OpenTab(CollectionsFeature.TabId);
        Settle();
        // The array is filled before the method returns, while the host is still open. A lazy
        // query would scroll only after the window was disposed.
        return [Scroll("A frame of the album, scrolling", CollectionsUpperTabType.Albums), Scroll("A frame of the collections, scrolling", CollectionsUpperTabType.Items)];

        Comparison Scroll(string what, CollectionsUpperTabType page)
        {
            scene.Get<CollectionsFeature>().Tab.SetTab(page);
            Settle();
            var rows = stage.Root.AllBelow<ListPage>().Single(static list => list.IsRunning).List.ScrollRect.Content;
            var (way, travelled) = (rows.Height - rows.Parent!.Height, 0f);
            // Moves the rows to and fro without a jump. With a way of 100, a travelled distance of
            // 24 gives 24, 120 gives 80, and 200 gives 0 again.
            return new(what, Time(() => rows.Y = way - MathF.Abs((travelled += Speed) % (2 * way) - way)), board, "ms", Limit);
        }

        void Settle()
        {
            // Lasts at least three seconds on the wall clock, and longer while a popup is still
            // open.
            for (var waiting = Stopwatch.StartNew(); waiting.Elapsed.TotalSeconds < 3 || OpenedPopupTracker.anyPopupsOpened;)
            {
                foreach (var popup in stage.Root.AllBelow<FramedPopup>()) popup.TryHide();
                stage.Root.GetBelow<AlbumChestOpenScreen>()?.TryHide();
                stage.Frame(show);
            }
        }

        // The processor time of all threads, so that the painting of photos in the background counts.
        double Time(Action step) => Enumerable.Range(0, Rounds).Min(_ =>
        {
            var before = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < Frames; i++)
            {
                step();
                stage.Frame(show);
            }

            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
        });
    }

    static void FindEverything(MainSceneParts scene)
    {
        var albums = scene.Get<AlbumsInitializer>().Albums;
        albums.ActiveAlbum!.State.photosData.ForEach(static photo => photo.state = PhotoState.Claimed);
        var collections = scene.Get<CollectionsFeature>().Collections;
        foreach (var entry in collections.GetItems()) collections.ChangeItemStateToOpen(entry.claimChainName, entry.Order);
    }
}
