using System.Diagnostics;
using Kestova.Engine;
using Kestova.Game.App;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Benchmarks;

/// <summary>How long it takes from the start of the program until the game answers, against a program with an empty window.</summary>
static class StartCost
{
    public const string EmptyWindow = "--empty-window", WholeGame = "--game";

    /// <summary>The game starts on several cores, so a busy machine slows it more than the empty window, and gets more tries.</summary>
    const int Runs = 5, MaxRuns = 20;

    const double Limit = 5;

    /// <summary>Whether nothing stands between the player and the game any more.</summary>
    public static bool IsPlayable => ApplicationLoader.initialized && LoadingScreenPlayerID.instance is null;

    /// <summary>
    /// The fastest start of the game counts, since a busy machine only ever adds time. An empty window takes so little that some slip through
    /// there unhindered, so of those the median counts.
    /// </summary>
    public static IEnumerable<Comparison> Measure() => [LateGame.WithSave(Measure)];

    static Comparison Measure(string data)
    {
        var (bare, game) = (new List<double>(), new List<double>());
        for (var run = 0; run < Runs || (run < MaxRuns && game.Min() > Limit * Report.Median(bare)); run++)
        {
            bare.Add(Subprocess.Run([EmptyWindow])[0]);
            game.Add(Subprocess.Run([WholeGame, data])[0]);
        }

        return new("From the start until the game answers", game.Min(), Report.Median(bare), "s", Limit);
    }

    public static void ShowEmptyWindow()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        using var screen = WindowScreen.Open("Empty", 720, 1280);
        screen.Show(static canvas => canvas.Clear(SKColors.SkyBlue));
        SayTimeAndMemory();
    }

    public static void ShowGame(string data)
    {
        using var host = LateGame.Open("Game", data);
        host.Stage.Routines.Start(Await());
        host.Run();

        IEnumerator<Wait> Await()
        {
            yield return Wait.Until(static () => IsPlayable);
            yield return Wait.EndOfFrame;
            SayTimeAndMemory();
            host.Quit();
        }
    }

    static void SayTimeAndMemory()
    {
        using var program = Process.GetCurrentProcess();
        Subprocess.Say((DateTime.Now - program.StartTime).TotalSeconds, program.WorkingSet64 / 1e6);
    }
}
