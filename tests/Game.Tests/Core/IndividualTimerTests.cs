/*
 * Checks a timer that calls at its first start and then once the next four in the morning has
 * passed, even if the game was closed meanwhile. Start creates it under the name "daily": one
 * callback puts the remaining time into left, the other counts calls. Its record lies in
 * ProfileStorage, so a restart followed by Start goes on from there. Tests shift the wall clock to
 * choose the hour.
 */
namespace Kestova.Game.Tests;

/// <summary>Every test begins at ten in the morning.</summary>
public sealed class IndividualTimerTests : GameFixture
{
    static readonly DateTimeOffset Morning = new(2026, 6, 1, 10, 0, 0, TimeSpan.Zero);

    int calls;
    TimeSpan left;

    public IndividualTimerTests() : base(keepsData: true) => Host.Time.SetWallClock(Morning);

    /// <summary>
    /// At ten, 18 hours remain until four the next day. At four exactly, the moment counts as
    /// passed and a full day remains.
    /// </summary>
    [Theory]
    [InlineData(10, 18)]
    [InlineData(3, 1)]
    [InlineData(4, 24)]
    public void CallsAtTheFirstStartAndWaitsForFour(int hour, int hoursLeft)
    {
        Host.Time.SetWallClock(Morning.AddHours(hour - 10));
        Start();
        Assert.Equal((1, TimeSpan.FromHours(hoursLeft)), (calls, left));
    }

    /// <summary>Hours that the player is away, and hours by which the clock is wrong when the game starts again.</summary>
    [Theory]
    [InlineData(17, 0, 1, 1)]
    [InlineData(19, 0, 2, 23)]
    [InlineData(100, 0, 2, 14)]
    [InlineData(0, 24, 2, 18)]
    [InlineData(0, -240, 1, 18)]
    public void CallsOnceAfterEachFourThatHasPassed(int away, int wrong, int expectedCalls, int hoursLeft)
    {
        Start();
        // After 17 hours it is three, so no call is due. After 100 hours four fours have passed,
        // yet they bring one call together. A clock set back ten days brings none, and the wait is
        // 18 hours again, not ten days more.
        Restart(TimeSpan.FromHours(away + wrong));
        Start();
        Assert.Equal((expectedCalls, TimeSpan.FromHours(hoursLeft)), (calls, Rounded(left)));

        // Moves the clock to the next four. Pausing and resuming makes the timer look at it again.
        Host.Time.SetWallClock(Host.Time.GetUtcNow().AddHours(hoursLeft));
        Stage.Application.Pause(true);
        Stage.Application.Pause(false);
        Assert.Equal(expectedCalls + 1, calls);
    }

    [Fact]
    public void GoesOnWhenTheTimeIsUpWhileTheGameRuns()
    {
        // Starts three seconds before four. After 1.1 seconds two are left, and three more seconds
        // go past the hour.
        Host.Time.SetWallClock(Morning.AddHours(-6).AddSeconds(-3));
        Start();
        // The timer must go on while game time stands still.
        Stage.Clock.Scale = 0;
        Host.Wait(1.1);
        Assert.Equal((1, TimeSpan.FromSeconds(2)), (calls, left));
        Host.Wait(3);
        Assert.Equal((2, 24), (calls, Rounded(left).TotalHours));
    }

    [Theory]
    [InlineData("{\"secondsPassed\":")]
    [InlineData("{\"secondsPassed\":0,\"timeInvariant\":\"early\"}")]
    public void ADamagedRecordCountsAsNone(string record)
    {
        // With an unreadable record the timer behaves as at a first start: one call and 18 hours
        // left, but with an error reported.
        ProfileStorage.SetIndividualTimer("daily", record);
        Start();
        Assert.Equal((1, 18), (calls, left.TotalHours));
        Assert.NotEmpty(Errors);
    }

    [Fact]
    public void IsStoredInOneForm()
    {
        Start();
        // The stored time is the next four o'clock, month first.
        Assert.Equal("""{"secondsPassed":0,"timeInvariant":"06/02/2026 04:00:00"}""", ProfileStorage.GetIndividualTimer("daily"));
    }

    /// <summary>
    /// 130 seconds are two rounds of 60 and 10 more, so 50 remain. Time below zero is added to the
    /// round: -10 leaves 70.
    /// </summary>
    [Theory]
    [InlineData(130, 50)]
    [InlineData(0, 60)]
    [InlineData(-10, 70)]
    public void TimersCountInRounds(double passed, double left) =>
        Assert.Equal(left, new Timer(default) { secondsPassed = passed }.GetSecondsToTheEndOfTimer(60));

    static TimeSpan Rounded(TimeSpan time) => TimeSpan.FromMinutes(Math.Round(time.TotalMinutes));

    void Start() => new IndividualTimer().Init("daily", time => left = time, () => calls++);
}
