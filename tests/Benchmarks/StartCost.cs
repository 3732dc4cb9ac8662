using System.Diagnostics;
using System.Globalization;
using Kestova.Engine;
using Kestova.Game;
using Kestova.Game.App;
using Kestova.Game.Ui;
using Kestova.Services;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Benchmarks;

/// <summary>How long it takes from the start of a program to its first picture, and how much memory it holds by then.</summary>
static unsafe class StartCost
{
    public const string EmptyWindow = "--empty-window", BoardScene = "--board", WholeGame = "--game";

    const int Runs = 7;

    public static IEnumerable<Comparison> Measure()
    {
        var (ours, bare) = (new List<(double Seconds, double Megabytes)>(), new List<(double Seconds, double Megabytes)>());
        for (var run = 0; run < Runs; run++)
        {
            bare.Add(Run(EmptyWindow));
            ours.Add(Run(BoardScene));
        }

        yield return new("From the start to the board's first frame", Median(ours, static one => one.Seconds), Median(bare, static one => one.Seconds), "s", 3);
        yield return new("Memory with the board shown", Median(ours, static one => one.Megabytes), Median(bare, static one => one.Megabytes), "MB", 2);
    }

    public static void ShowEmptyWindow()
    {
        using var screen = WindowScreen.Open(OpenWindow());
        screen.Show(static canvas => canvas.Clear(SKColors.SkyBlue));
        Say();
    }

    public static SDL_Window* OpenWindow()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        return SDL_CreateWindow("Empty", 720, 1280, SDL_WindowFlags.SDL_WINDOW_OPENGL);
    }

    public static void ShowBoard()
    {
        using var host = new WindowHost("Board", new(720, 1280));
        host.Stage.Root.Add(new Node("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), Gallery.BoardScene.Build() });
        host.Run(frames: 1);
        Say();
    }

    /// <summary>Plays a new player who taps on the first button that there is until it answers.</summary>
    public static void ShowGame()
    {
        using var host = new WindowHost("Game", new(720, 1280));
        CobbleFord.Start(host.Stage, new LocalCloudPlatform());
        host.Stage.Routines.Start(Tap());
        host.Run();

        IEnumerator<Wait> Tap()
        {
            var hasAnswer = false;
            Button.AnyClicked += _ => hasAnswer = true;
            while (!hasAnswer)
            {
                yield return Wait.EndOfFrame;
                if (!ApplicationLoader.initialized) continue;
                var button = host.Stage.Scenes.Current!.AllBelow<Button>().First(static button => button.IsReady);
                host.Stage.Input.Report(new(InputKind.Move, host.Stage.Screen.FromWorld(button.Node.WorldCenter)));
                host.Stage.Input.Report(new(InputKind.Press));
                host.Stage.Input.Report(new(InputKind.Release));
            }

            Say();
            host.Quit();
        }
    }

    static void Say()
    {
        using var program = Process.GetCurrentProcess();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{(DateTime.Now - program.StartTime).TotalSeconds} {program.WorkingSet64 / 1e6}"));
    }

    static (double Seconds, double Megabytes) Run(string what)
    {
        using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, what) { RedirectStandardOutput = true })!;
        var answer = program.StandardOutput.ReadToEnd().Split(' ');
        program.WaitForExit();
        if (program.ExitCode != 0) throw new InvalidOperationException($"The program for {what} ended with {program.ExitCode}.");
        return (double.Parse(answer[0], CultureInfo.InvariantCulture), double.Parse(answer[1], CultureInfo.InvariantCulture));
    }

    static double Median(List<(double, double)> runs, Func<(double Seconds, double Megabytes), double> what) => Report.Median(runs.Select(what));
}
