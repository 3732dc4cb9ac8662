using System.Diagnostics;
using System.Globalization;
using Kestova.Engine;
using Kestova.Game;
using Kestova.Game.App;
using Kestova.Game.Ui;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Benchmarks;

/// <summary>How long it takes from the start of a program to its first picture, and how much memory it holds by then.</summary>
static class StartCost
{
    public const string EmptyWindow = "--empty-window", BoardScene = "--board", WholeGame = "--game";

    const int Runs = 7;

    public static IEnumerable<Comparison> Measure()
    {
        var (bare, board, game) = (new List<double[]>(), new List<double[]>(), new List<double[]>());
        for (var run = 0; run < Runs; run++)
        {
            bare.Add(Run(EmptyWindow));
            board.Add(Run(BoardScene));
            game.Add(Run(WholeGame));
        }

        yield return new("From the start to the board's first frame", Median(board, 0), Median(bare, 0), "s", 3);
        yield return new("From the start to a game that can be played", Median(game, 0), Median(bare, 0), "s", 5);
        yield return new("Memory with the board shown", Median(board, 1), Median(bare, 1), "MB", 2);
    }

    public static void ShowEmptyWindow()
    {
        using var screen = OpenWindow();
        screen.Show(static canvas => canvas.Clear(SKColors.SkyBlue));
        Say();
    }

    public static WindowScreen OpenWindow()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        return WindowScreen.Open("Empty", 720, 1280);
    }

    public static void ShowBoard()
    {
        using var host = new WindowHost("Board", new(720, 1280));
        host.Stage.Routines.Start(Build());
        host.Run(frames: 1);
        Say();

        // As the game builds its scenes: in a frame, when the window is open.
        IEnumerator<Wait> Build()
        {
            yield return Wait.NextFrame;
            host.Stage.Root.Add(new Node("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), Gallery.BoardScene.Build() });
        }
    }

    /// <summary>Ends when nothing stands between the player and the game any more.</summary>
    public static void ShowGame()
    {
        using var host = new WindowHost("Game", new(720, 1280));
        CobbleFord.Start(host.Stage, new());
        host.Stage.Routines.Start(Await());
        host.Run();

        IEnumerator<Wait> Await()
        {
            yield return Wait.Until(static () => ApplicationLoader.initialized && LoadingScreenPlayerID.instance is null);
            yield return Wait.EndOfFrame;
            Say();
            host.Quit();
        }
    }

    /// <summary>Runs this program anew, to do one thing and say its numbers.</summary>
    public static double[] Run(string what)
    {
        using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, what) { RedirectStandardOutput = true })!;
        var answer = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        if (program.ExitCode != 0) throw new InvalidOperationException($"The program for {what} ended with {program.ExitCode}.");
        return [.. answer.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(static number => double.Parse(number, CultureInfo.InvariantCulture))];
    }

    public static void Say(double number) => Console.WriteLine(number.ToString(CultureInfo.InvariantCulture));

    static void Say()
    {
        using var program = Process.GetCurrentProcess();
        Say((DateTime.Now - program.StartTime).TotalSeconds);
        Say(program.WorkingSet64 / 1e6);
    }

    static double Median(List<double[]> runs, int what) => Report.Median(runs.Select(run => run[what]));
}
