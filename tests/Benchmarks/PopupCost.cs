using System.Diagnostics;
using System.Globalization;
using Kestova.Engine;
using Kestova.Game.Progress;
using Kestova.SimulatedPlayer;
using SDL;

namespace Kestova.Benchmarks;

/// <summary>
/// The longest frame while each screen opens for the first time, with building, painting and showing it. It is time on the wall
/// clock, since pictures are painted on several cores, so it needs a quiet machine.
/// </summary>
sealed class PopupCost(HeadlessHost host, WindowScreen screen)
{
    public const string Option = "--popups", OneTour = "--open-popups";

    const int Runs = 3;

    const double Limit = 100;

    /// <summary>Long enough for a popup to be built and to grow to its size.</summary>
    const double OpeningSeconds = 0.7;

    readonly Stopwatch frame = new();
    double longest;

    /// <summary>The fastest run of each screen counts, since a busy machine only ever adds time.</summary>
    public static IEnumerable<Comparison> Measure() =>
        from line in Enumerable.Range(0, Runs).SelectMany(static _ => Subprocess.Lines([OneTour]))
        let parts = line.Split('\t')
        group double.Parse(parts[1], CultureInfo.InvariantCulture) by parts[0] into times
        orderby times.Min() descending
        select new Comparison($"Opening: {times.Key}", times.Min(), Limit, "ms", 1);

    public static void Play()
    {
        SystemMemory.ConfigureAllocator();
        SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        using var screen = WindowScreen.Open("Popups", 720, 1280);
        using var game = LateGame.Start();
        var tour = new ScreenTour(game.Host) { Opener = new PopupCost(game.Host, screen).Open };
        tour.Run();
        game.Host.GoToBoard();
        game.Host.Settle();
        tour.Opener("Level end", () => game.Host.Stage.Root.GetBelow<LevelEndFeature>()!.CompleteLevel(doubleReward: false));
    }

    void Open(string name, Action open)
    {
        // The player has been looking at what lies below.
        screen.Show(host.Stage.Draw);
        screen.Show(host.Stage.Draw);

        longest = 0;
        frame.Restart();
        var drawing = host.Stage.Routines.Start(ShowFrames());
        open();
        host.Wait(OpeningSeconds);
        drawing.Stop();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{longest}"));
    }

    IEnumerator<Wait> ShowFrames()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            screen.Show(host.Stage.Draw);
            longest = Math.Max(longest, frame.Elapsed.TotalMilliseconds);
            frame.Restart();
        }
    }
}
