/*
 * Checks that TimerWatch reports to its listeners once a second, keeps reporting the end after it
 * has passed, and falls silent when stopped.
 */
namespace Kestova.Game.Tests;

public sealed class TimerWatchTests : GameFixture
{
    [Fact]
    public void TellsTheTimeLeftAndThenTheEndEverySecond()
    {
        var countdown = new Countdown(Stage.Clock.UtcNow.AddSeconds(2.5));
        var watch = new TimerWatch();
        watch.AddTimerWatch(countdown);
        watch.StartTimer();
        watch.StartTimer();
        // The countdown must go on although the game's clock stands still. The second StartTimer
        // must not double the ticks.
        Stage.Clock.Scale = 0;
        // Four ticks fit into 4.1 seconds, with a little to spare.
        Host.Wait(4.1);
        Assert.Equal(["2.5", "2.5", "1.5", "0.5", "-0.5", "end", "-1.5", "end"], countdown.Told);

        watch.StopTimer();
        Host.Wait(2);
        Assert.Equal(8, countdown.Told.Count);
        Assert.False(watch.timerIsActive);
    }

    sealed class Countdown(DateTime end) : ITimerWatch
    {
        public List<string> Told { get; } = [];

        public DateTime GetEndTime() => end;

        public string GetID() => "";

        public void TimerUpdated(TimeSpan time) => Told.Add($"{time.TotalSeconds:0.#}");

        public void TimerEnd() => Told.Add("end");
    }
}
