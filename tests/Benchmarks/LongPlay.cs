using Kestova.Engine;
using Kestova.Game.Core;
using Kestova.Newcomer;

namespace Kestova.Benchmarks;

/// <summary>
/// Measures memory growth: the newcomer bot plays the late game for an hour in a real window, with mouse and sound. Waits for energy
/// are skipped and don't count.
/// </summary>
static class LongPlay
{
    public const string FastHour = "--play-fast", RealHour = "--play-real";

    const string Title = "An hour of play";

    /// <summary>How long a move takes, and how many frames of that the mouse needs.</summary>
    const double MoveSeconds = 2, MouseFrames = 5.5;

    public static IEnumerable<Comparison> Measure(string option)
    {
        var empty = Subprocess.Run([StartCost.EmptyWindow])[1];
        if (LateGame.Measure(option, patienceMinutes: 120) is not [var usual, var most])
        {
            throw new InvalidOperationException("The game wasn't played to the end of the hour.");
        }

        yield return new("Memory after an hour of play", usual, empty, "MB", 2.6);
        yield return new("Its peak in that hour", most, empty, "MB", 3.2);
    }

    /// <summary>Says the usual memory in the last ten minutes, and the most of the whole hour.</summary>
    /// <param name="frame">The seconds that pass in the game with each frame.</param>
    public static void Play(string data, double frame)
    {
        var (time, memory) = (new SteppedTime(LateGame.Return), new List<double>());
        using var host = LateGame.Open(Title, data, time);
        var stage = host.Stage;
        using var mouse = new Mouse(stage, Title);
        var player = new Newcomer.Newcomer(stage, mouse) { Hesitation = MoveSeconds - MouseFrames * frame, Bored = StayAway };
        stage.Routines.Start(player.Play(static () => false));
        stage.Routines.Start(Watch());
        host.Run();

        // A player who gained no level in an hour was stuck, and the run measured an idle game. The save counts from 0.
        if (ProfileStorage.PlayerLevel < LateGame.PlayerLevel) throw new InvalidOperationException($"The newcomer is stuck {mouse.Doing}.");
        Subprocess.Say(Report.Median(memory[(50 * 60)..]), memory.Max());

        IEnumerator<Wait> Watch()
        {
            for (var played = 0d; played < 60 * 60; played += frame)
            {
                if (played >= memory.Count) memory.Add(Environment.WorkingSet / 1e6);
                time.Advance(TimeSpan.FromSeconds(frame));
                yield return Wait.NextFrame;
            }

            host.Quit();
        }

        void StayAway(TimeSpan span)
        {
            stage.Application.Pause(true);
            time.Advance(span);
            stage.Application.Pause(false);
        }
    }
}
