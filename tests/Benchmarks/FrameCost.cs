using System.Diagnostics;
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.SimulatedPlayer;
using SkiaSharp;

namespace Kestova.Benchmarks;

/// <summary>
/// Measures a full board with every item moving, drawn by the engine and replayed as bare draw calls. The difference is the cost of the
/// scene tree, tweens and layout.
/// </summary>
static class FrameCost
{
    const int Frames = 60, Rounds = 7;

    public static IEnumerable<Comparison> Measure()
    {
        using var host = new WindowHost("Frames", new(720, 1280));
        var stage = host.Stage;
        Action<Action<SKCanvas>> show = host.Screen.Show;
        new GameSetup().Launch(stage);
        while (GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) stage.Frame(show);
        for (var opening = Stopwatch.StartNew(); opening.Elapsed.TotalSeconds < 2;) stage.Frame(show);
        stage.Root.GetBelow<GameBoard>()!.ClearSuggestedMerge();
        foreach (var item in stage.Root.GetBelow<GameState>()!.fieldItems) item.Node.MoveBy(new(0, 12), 0.6f).Loop(backAndForth: true);

        var recorded = new SKPicture[Frames];
        for (var i = 0; i < Frames; i++)
        {
            stage.Frame(show);
            recorded[i] = Record(stage);
        }

        var (ours, bare) = (new List<double>(), new List<double>());
        var allocated = long.MaxValue;
        for (var round = 0; round < Rounds; round++)
        {
            bare.Add(Time(i => show(canvas =>
            {
                canvas.ResetMatrix();
                canvas.DrawPicture(recorded[i]);
            })));
            var before = GC.GetAllocatedBytesForCurrentThread();
            ours.Add(Time(_ => stage.Frame(show)));

            // One of the rounds may hold a save.
            allocated = Math.Min(allocated, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        // What is measured takes a little memory itself: a delegate for each round.
        if (allocated > 1000) throw new InvalidOperationException($"The engine took {allocated / Frames} bytes of memory a frame; it must take none.");
        yield return new("A frame of the board, 63 items moving", ours.Min(), bare.Min(), "ms", 1.3);
    }

    /// <summary>The processor time of all threads for one frame, which other programs on the machine hardly change.</summary>
    public static double Time(Action<int> frame)
    {
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Frames; i++) frame(i);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
    }

    static SKPicture Record(Stage stage)
    {
        using var recorder = new SKPictureRecorder();
        stage.Draw(recorder.BeginRecording(new(0, 0, stage.Screen.Size.X, stage.Screen.Size.Y)));
        return recorder.EndRecording();
    }
}
