/*
 * Samples the processor time of the real game in a process of its own, while it is left alone in
 * several states and while an item is dragged. Measure starts that process through LateGame and
 * turns its figures into comparisons. Play runs inside it and starts Sample as a routine of the
 * game's own frames. Sample leads the game through the village, lost focus, minimising and the
 * board, and its helpers fill the shared lists, which go back through Subprocess.Say.
 */
using System.Diagnostics;
using System.Numerics;
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using SDL;
using static SDL.SDL3;

namespace Kestova.Benchmarks;

/// <summary>
/// The processor time of the real game when it is left alone, against the same game while an item is dragged. Input and focus come
/// as events of the window system, so that no window manager is needed.
/// </summary>
sealed class IdleCost(Stage stage)
{
    public const string Option = "--idle";

    const int Rounds = 3;
    const double SampleSeconds = 2, SettleSeconds = 3, AbandonedSeconds = 31;

    /// <summary>
    /// Loads are in percent of a core, minimised counts frames and firstTouch is in milliseconds.
    /// Of the idle loads and the touch the smallest sample is reported, of dragging the median, of
    /// minimised the largest.
    /// </summary>
    readonly List<double> dragging = [], board = [], village = [], abandoned = [], unfocused = [], minimised = [], firstTouch = [];

    public static IEnumerable<Comparison> Measure()
    {
        // Matches exactly seven figures, by position, so the order here must be that of
        // Subprocess.Say in Sample.
        if (LateGame.Measure(Option) is not [var dragging, var board, var village, var abandoned, var unfocused, var minimised, var firstTouch])
        {
            throw new InvalidOperationException("The idle game wasn't measured to the end.");
        }

        // The drag is the yardstick for the loads: if it takes 60 percent of a core, the board may
        // take 20.
        yield return new("The board left alone, against a drag", board, dragging, "%", 1 / 3d);
        yield return new("The village left alone", village, dragging, "%", 1 / 3d);
        yield return new("The village left alone for half a minute", abandoned, dragging, "%", 0.13);
        yield return new("The village without focus", unfocused, dragging, "%", 0.1);
        // A limit of 0 allows not a single frame.
        yield return new("Frames while minimised, against a second's", minimised, 60, "", 0);
        yield return new("The first touch, against a frame", firstTouch, 1000 / 60d, "ms", 1);
    }

    public static void Play(string data)
    {
        using var host = LateGame.Open("Idle", data);
        // The routine has to be started before Run, whose frames carry it on until it calls Quit.
        host.Stage.Routines.Start(new IdleCost(host.Stage).Sample(host.Quit));
        host.Run();
    }

    IEnumerator<Wait> Sample(Action quit)
    {
        yield return Wait.Until(static () => StartCost.IsPlayable);
        yield return Wait.For(ClosePopups());
        for (var round = 0; round < Rounds; round++) yield return Wait.For(SampleLoad(village));
        // No input may be sent from here until the abandoned samples are taken, or the game no
        // longer counts as left alone.
        yield return Wait.RealSeconds(AbandonedSeconds);
        for (var round = 0; round < Rounds; round++) yield return Wait.For(SampleLoad(abandoned));

        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST);
        for (var round = 0; round < Rounds; round++)
        {
            // From the second round on, this also lets the effects of the last touch fade before
            // the load is sampled.
            yield return Wait.RealSeconds(SettleSeconds);
            yield return Wait.For(SampleLoad(unfocused));
            yield return Wait.For(SampleFirstTouch());
        }

        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
        yield return Wait.For(SampleMinimised());

        var play = PositionOf(stage.Root.Find("Play")!);
        SendButton(play, isDown: true);
        SendButton(play, isDown: false);
        yield return Wait.Until(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);
        yield return Wait.For(ClosePopups());
        for (var round = 0; round < Rounds; round++)
        {
            yield return Wait.For(SampleDrag());
            // The dropped item may still be moving, which would count towards the idle board.
            yield return Wait.RealSeconds(SettleSeconds);
            yield return Wait.For(SampleLoad(board));
        }

        // A busy machine lets the drag draw fewer frames, and so makes it look cheaper than it is.
        Subprocess.Say(Report.Median(dragging), board.Min(), village.Min(), abandoned.Min(), unfocused.Min(), minimised.Max(), firstTouch.Min());
        quit();
    }

    /// <summary>Ends when no popup has been open for a while.</summary>
    static IEnumerator<Wait> ClosePopups()
    {
        yield return Wait.RealSeconds(SettleSeconds);
        while (OpenedPopupTracker.anyPopupsOpened)
        {
            // The key goes down and up again, so that the next round is a new press and not a held
            // key.
            foreach (var type in (SDL_EventType[])[SDL_EventType.SDL_EVENT_KEY_DOWN, SDL_EventType.SDL_EVENT_KEY_UP])
            {
                Send(new SDL_Event { key = new() { type = type, key = SDL_Keycode.SDLK_ESCAPE, down = type is SDL_EventType.SDL_EVENT_KEY_DOWN } });
            }

            yield return Wait.RealSeconds(SettleSeconds);
        }
    }

    /// <summary>In percent of one core.</summary>
    static IEnumerator<Wait> SampleLoad(List<double> samples, Action<double>? eachFrame = null)
    {
        var (watch, before) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
        while (watch.Elapsed.TotalSeconds < SampleSeconds)
        {
            eachFrame?.Invoke(watch.Elapsed.TotalSeconds);
            yield return Wait.NextFrame;
        }

        // Dividing two time spans gives a plain number: 0.5 s of processor time in 2 s is 25. All
        // threads count, so it can exceed 100.
        samples.Add(100 * (Environment.CpuUsage.TotalTime - before) / watch.Elapsed);
    }

    IEnumerator<Wait> SampleDrag()
    {
        var item = stage.Root.GetBelow<GameState>()!.fieldItems.First(static item => item is { interactable: true } and not ItemContainer);
        var start = PositionOf(item.Node);
        SendButton(start, isDown: true);
        // The pointer swings 150 to either side, once in about 1.3 seconds, so the item keeps
        // moving for the whole sample.
        yield return Wait.For(SampleLoad(dragging, seconds => SendMove(start + new Vector2(150 * MathF.Sin(5 * (float)seconds), 30))));
        // This is checked before the button is released, while the drag must still be on. A press
        // that picked up nothing would give a yardstick that is too low.
        if (stage.Root.GetBelow<GameBoard>()!.draggedItem is null) throw new InvalidOperationException("No item was dragged.");
        SendButton(start, isDown: false);
    }

    /// <summary>Presses the sky shortly after a frame, when the next idle frame is farthest away.</summary>
    IEnumerator<Wait> SampleFirstTouch()
    {
        var (sky, watch) = (new Vector2(360, 300), new Stopwatch());
        yield return Wait.EndOfFrame;
        // The press comes from the thread pool, not from a frame, so it can arrive while the game
        // waits between two. The 20 ms are longer than one frame at 60 a second.
        Task.Delay(20).ContinueWith(_ =>
        {
            watch.Start();
            SendButton(sky, isDown: true);
        }, TaskScheduler.Default);
        // The time runs until a frame has taken in the press, not just until the event is queued.
        yield return Wait.Until(() => stage.Pointer.IsDown);
        firstTouch.Add(watch.Elapsed.TotalMilliseconds);
        SendButton(sky, isDown: false);
    }

    IEnumerator<Wait> SampleMinimised()
    {
        Send(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
        // The restoring event can't come from this routine, which goes on only with frames, and
        // those should stop while the window is minimised.
        var restored = Task.Delay(1000).ContinueWith(static _ => Send(SDL_EventType.SDL_EVENT_WINDOW_RESTORED), TaskScheduler.Default);
        var frames = 0;
        do
        {
            yield return Wait.NextFrame;
            // Frames before the pause takes hold, or after it ends, don't count.
            if (stage.Application.IsPaused) frames++;
        }
        while (!restored.IsCompleted || stage.Application.IsPaused);
        minimised.Add(frames);
    }

    /// <summary>As the window system counts, from the upper left corner.</summary>
    Vector2 PositionOf(Node node)
    {
        var position = stage.Screen.FromWorld(node.WorldCenter);
        // The screen's y counts from the bottom, so it is turned over, and pixels become window
        // units: at a height of 1280 and a density of 2, a y of 300 becomes 490.
        return new Vector2(position.X + stage.Screen.Margin, stage.Screen.Size.Y - position.Y) / stage.Screen.Density;
    }

    static void SendMove(Vector2 position) =>
        Send(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = position.X, y = position.Y } });

    static void SendButton(Vector2 position, bool isDown)
    {
        var type = isDown ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        Send(new SDL_Event { button = new() { type = type, button = SDL_BUTTON_LEFT, down = isDown, x = position.X, y = position.Y } });
    }

    static void Send(SDL_EventType type) => Send(new SDL_Event { type = (uint)type });

    /// <summary>
    /// SDL copies the event into its queue, so the pointer to the parameter only has to hold during
    /// the call. Pushing is allowed from any thread, which the delayed tasks rely on.
    /// </summary>
    static unsafe void Send(SDL_Event e) => SDL_PushEvent(&e);
}
