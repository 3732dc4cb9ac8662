/*
 * Checks the clock's different times against a time source that the tests step by hand, 60 frames
 * a second. Frames move the running time and the wall clock together, while SetWallClock moves
 * only the latter. That lets a test tell apart what should follow the player's clock and what
 * should not.
 */
namespace Kestova.Engine.Tests;

public sealed class ClockTests : IDisposable
{
    readonly HeadlessHost host = new();

    Clock Clock => host.Stage.Clock;

    public void Dispose() => host.Dispose();

    [Fact]
    public void GameTimeFollowsItsScaleAndTheOthersDoNot()
    {
        host.Wait(1);
        Clock.Scale = 0.5f;
        host.Wait(1);
        Clock.Scale = 0;
        host.Wait(1);

        // The three seconds count 1, 0.5 and 0 in game time, but 60 frames each.
        Assert.Equal(1.5, Clock.Time, 1e-3);
        Assert.Equal(3, Clock.UnscaledTime, 1e-3);
        Assert.Equal(3, Clock.RealTime, 1e-3);
        Assert.Equal(180, Clock.Frame);
        Assert.Equal(0, Clock.Delta);
        Assert.Equal(1 / 60f, Clock.UnscaledDelta, 1e-5f);
    }

    [Fact]
    public void ALongBreakCountsAsOneShortFrameExceptOnTheWallClock()
    {
        var before = Clock.UtcNow;

        host.Time.Advance(TimeSpan.FromHours(5));
        host.Frames();

        // The frame is cut to a fraction of a second, so that the game doesn't leap by five hours.
        Assert.InRange(Clock.UnscaledTime, 0.1, 0.5);
        Assert.Equal(5, (Clock.UtcNow - before).TotalHours, 1e-3);
    }

    /// <summary>
    /// The machine slept, the program was stopped, the clock was set back; and two gaps without a pause: a hitch, and a night under an
    /// ad, which has paused the game already.
    /// </summary>
    [Theory]
    [InlineData(0, 36_000, false, "True 12:00:01, False 22:00:01")]
    [InlineData(36_000, 36_000, false, "True 12:00:01, False 22:00:01")]
    [InlineData(0, -3600, false, "True 12:00:01, False 11:00:01")]
    [InlineData(3, 3, false, "")]
    [InlineData(0, 36_000, true, "False 22:00:01")]
    public void AJumpOfTheWallClockIsAPauseAndAResume(int running, int wall, bool isPaused, string expected)
    {
        var told = new List<string>();
        host.Wait(1);
        host.Stage.Application.Pause(isPaused);
        // Subscribing after the first Pause keeps the test's own call out of the list. That is why
        // a game already paused tells only the resume.
        host.Stage.Application.Paused += paused => told.Add($"{paused} {Clock.Now:HH:mm:ss}");
        var time = host.Time.GetUtcNow();
        host.Time.Advance(TimeSpan.FromSeconds(running));
        // The wall clock is set from the time read before the advance, so the two numbers don't
        // add up. Ten hours after 12:00:01 is 22:00:01, and the pause still reports the moment
        // before the jump.
        host.Time.SetWallClock(time.AddSeconds(wall));
        host.Frames(2);
        host.Stage.Application.Pause(false);
        host.Frames(2);
        Assert.Equal(expected, string.Join(", ", told));
    }

    [Fact]
    public void TimersAndTimeOutsFollowTheSteppedClock()
    {
        var ticks = 0;
        var timer = host.Time.CreateTimer(_ => ticks++, null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
        using var timeOut = new CancellationTokenSource(TimeSpan.FromHours(1), host.Time);
        var delay = Task.Delay(TimeSpan.FromSeconds(2), host.Time, CancellationToken.None);

        host.Wait(1.5);
        // A day on the wall clock must not set off any of the three.
        host.Time.SetWallClock(host.Time.GetUtcNow().AddDays(1));
        Assert.Equal((1, false), (ticks, delay.IsCompleted));
        host.Wait(1);
        Assert.Equal((2, true, false), (ticks, delay.IsCompleted, timeOut.IsCancellationRequested));
        // One long frame spans 3600 periods of the timer, yet it ticks only once.
        host.Frame(TimeSpan.FromHours(1));
        Assert.Equal((3, true), (ticks, timeOut.IsCancellationRequested));
        timer.Dispose();
        host.Wait(2);
        Assert.Equal(3, ticks);
    }

    [Fact]
    public void ThePlayersClockMayBeSetBackAndStandInAnotherZone()
    {
        host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), null, null);
        host.Wait(1);
        host.Time.SetWallClock(new(2020, 1, 1, 20, 0, 0, TimeSpan.Zero));
        host.Frames();

        // 20:00 in UTC is 5:00 on the next day, nine hours further east. The running time counts
        // just the 61 frames.
        Assert.Equal(new DateTime(2020, 1, 2, 5, 0, 0), Clock.Now, TimeSpan.FromSeconds(1));
        Assert.Equal(61 / 60.0, Clock.RealTime, 1e-3);
    }
}
