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

        Assert.InRange(Clock.UnscaledTime, 0.1, 0.5);
        Assert.Equal(5, (Clock.UtcNow - before).TotalHours, 1e-3);
    }

    [Fact]
    public void TimersAndTimeOutsFollowTheSteppedClock()
    {
        var ticks = 0;
        var timer = Clock.Source.CreateTimer(_ => ticks++, null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
        using var timeOut = new CancellationTokenSource(TimeSpan.FromHours(1), Clock.Source);
        var delay = Task.Delay(TimeSpan.FromSeconds(2), Clock.Source, CancellationToken.None);

        host.Wait(1.5);
        host.Time.SetWallClock(host.Time.GetUtcNow().AddDays(1));
        Assert.Equal((1, false), (ticks, delay.IsCompleted));
        host.Wait(1);
        Assert.Equal((2, true, false), (ticks, delay.IsCompleted, timeOut.IsCancellationRequested));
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

        Assert.Equal(new DateTime(2020, 1, 2, 5, 0, 0), Clock.Now, TimeSpan.FromSeconds(1));
        Assert.Equal(61 / 60.0, Clock.RealTime, 1e-3);
    }
}
