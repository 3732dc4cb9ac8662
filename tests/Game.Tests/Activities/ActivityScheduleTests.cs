/*
 * Tests which activity the schedule offers at a given level, hour and date, and how it copes with
 * damaged saves or plans that name missing things. Each test changes Values or the clock, starts
 * the game with Play, and mostly compares the fixture's Shown text. Values and the clock must be
 * set before Play or PlayAgain, because the plan is judged when the game starts.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Kestova.Game.Activities;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Tests;

public sealed class ActivityScheduleTests : JobsFixture
{
    /// <summary>
    /// The clock starts six hours into the plan's day. So 15.9 hours later is hour 21.9, when
    /// today's job is still offered, 16.1 is hour 22.1, when it no longer is, and 18 is hour 24,
    /// when the next day's job begins.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "sj_nests Locked")]
    [InlineData(6, 15.9, "sj_nests NotStarted")]
    [InlineData(6, 16.1, "sj_nests StartsSoon")]
    [InlineData(6, 18, "sj_nests NotStarted")]
    public void TheLevelAndTheHourDecideWhatIsOffered(int level, double hoursLater, string shown)
    {
        Host.Time.Advance(TimeSpan.FromHours(hoursLater));
        Play(level);
        Assert.Equal(shown, Shown);
    }

    [Fact]
    public void AnotherTimeZoneChangesNothing()
    {
        Play();
        var before = Assert.Single(Activities.Shown);
        Restart();
        // The offset moves local time but not the instant, so an id or a remaining time taken from
        // local time would differ.
        Host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(13), "East", "East");
        Play();
        var after = Assert.Single(Activities.Shown);
        Assert.Equal((before.UniqueId, before.InProgressTime), (after.UniqueId, after.InProgressTime));
    }

    [Fact]
    public void TheFirstJobComesAtAnyHourAndHoldsBackTheOthers()
    {
        Values["ftue_registry"] = """{"ftueList":["FirstV2","CompleteLevelV2","Sidejob"]}""";
        // This is hour 23 of the day, too late for an ordinary job. Two more hours away lead into
        // the next day, where the first job must still stand alone.
        Host.Time.Advance(TimeSpan.FromHours(17));
        Play(tutorials: true);
        PlayAgain(hoursAway: 2);
        Assert.Equal("sj_first NotStarted", Shown);

        Host.StartJob();
        MakeOrder();
        Host.HandOverJob();
        PlayAgain();
        Assert.Equal("sj_nests NotStarted", Shown);
    }

    [Theory]
    [InlineData("sj_nests")]
    [InlineData("sj_first")]
    public void AVariantThatIsGoneBlocksNoLaterJob(string gone)
    {
        // Only the sj_first case lists the Sidejob tutorial, which brings the first job. Without
        // it the planned sj_nests comes.
        Values["ftue_registry"] = $$"""{"ftueList":["FirstV2","CompleteLevelV2"{{(gone is "sj_first" ? ",\"Sidejob\"" : "")}}]}""";
        Values["ftue_activities_config"] = """[{"activityType":"sidejob","variantId":"sj_first"}]""";
        Play(tutorials: true);
        Assert.Equal($"{gone} NotStarted", Shown);

        // Takes the goals away from the variant that was just offered and plans sj_wax after it,
        // so the stored job can't be restored and must give way.
        Values["activities_artefacts_override_config"] = $$"""[{"variant_id":"{{gone}}","goals_id":"none"}]""";
        Values["sj_goals_config"] = "{}";
        Values["activities_schedule"] = Jobs.Daily(("sidejob", gone), ("sidejob", "sj_wax"));
        ExpectFaults($"Activity not found: sidejob / {gone}", "Failed to import SJ goals");
        PlayAgain();
        Assert.Equal("sj_wax NotStarted", Shown);

        // After 31 days the instance stored under id 0 must be gone too, not merely skipped.
        PlayAgain(hoursAway: 31 * 24);
        Assert.Null(ActivityInstance.Load("0"));
    }

    [Fact]
    public void AnUnknownIdInThePlanIsReported()
    {
        // The misspelt id is deliberate: it must raise one warning while the valid entry beside it
        // is still offered.
        Values["activities_schedule"] = Jobs.Daily(("sidjob", "sj_wax"), ("sidejob", "sj_nests"));
        Play();
        Assert.Equal("sj_nests NotStarted", Shown);
        Assert.Contains("'sidjob'", Assert.Single(Warnings, static line => line.Contains("never comes", StringComparison.Ordinal)));
    }

    [Fact]
    public void AJobIsReplayedAsOftenAsTheConditionsAllow()
    {
        Values["activities_pool"] = """
            {"conditions":[{"activity_id":"sidejob","level_to":-1,"plays_per_duration":2,"start_threshold":20,"time_to_claim_rewards":-1,
              "durationH":[{"key":"default","value":20},{"key":"sidejobEggHunt","value":48}]}]}
            """;
        Play();
        Assert.Equal(TimeSpan.FromHours(48), Activities.Shown[0].duration);
        // With two plays allowed, finishing the first offers the job again and finishing the
        // second leaves only StartsSoon. The reports below therefore hold two attempts.
        foreach (var expected in (Status[])[Status.NotStarted, Status.StartsSoon])
        {
            Activities.FinishActivity(Activities.Shown[0]);
            Assert.Equal(expected, Assert.Single(Activities.Shown).status);
        }

        Assert.Equal([(1, 1), (2, 2)], ReportsOf("activity_distribute").Select(static data => ((int)data["activity_atmpt"], (int)data["play_per_duration"])));
    }

    [Fact]
    public void ADamagedListOfInstancesIsRepaired()
    {
        const string List = "ActivityInstancesManager.activityList";
        Play();
        // The list repeats 0 and names 5, which was never handed out here. A day later the repeat
        // and the 5 are gone, and the new instance gets 6, one above the highest id listed.
        DataStorage.SetString(List, "0,0,5,", false);
        PlayAgain(hoursAway: 24);
        Assert.Equal("0,6,", DataStorage.GetString(List, false, ""));
    }

    [Theory]
    [InlineData("dayIndex", "-1")]
    [InlineData("triggerTime", "\"x\"")]
    [InlineData("triggerTime", "\"9999-12-31T23:00:00\"")]
    public void AJobWithADamagedDayIsntHandedOutAgain(string member, string damage)
    {
        // Allowed rather than expected, because only some of the damaged values fail to parse.
        AllowFaults("Can't parse triggerTime");
        Play();
        Host.StartJob();
        MakeOrder();
        Host.HandOverJob();
        Restart();
        // The save is damaged between Restart and Play, so that the next start reads it. The
        // finished job must still count for today, hence StartsSoon.
        var save = JsonNode.Parse(Stage.Settings.GetString("ProfileStorage_activity_save_key0"))!;
        save[member] = JsonNode.Parse(damage);
        Stage.Settings.SetString("ProfileStorage_activity_save_key0", save.ToJsonString());

        Play();

        Assert.Equal("sj_nests StartsSoon", Shown);
    }

    /// <summary>
    /// The Easter cases are the Easter Sundays of their years, one of them the latest possible, so
    /// the plan has to follow the moving feast.
    /// </summary>
    [Theory]
    [InlineData("2026-12-27", "sj_winter")]
    [InlineData("2026-12-31", "sj_winter")]
    [InlineData("2031-02-14", "sj_hearts")]
    [InlineData("2028-03-19", "sj_clover")]
    [InlineData("2027-03-28", "sj_easter")]
    [InlineData("2038-04-25", "sj_easter")]
    [InlineData("2036-07-07", "sj_post")]
    public void TheBuiltInPlanBringsHolidayJobsInTheirSeason(string date, string variant)
    {
        Host.Time.SetWallClock(DateTimeOffset.Parse($"{date}T12:00Z", CultureInfo.InvariantCulture));
        // Without this entry the game falls back on its built-in plan, which may show other
        // activities too, so the job is picked by its ID.
        Values.Remove("activities_schedule");
        Play();
        var job = Assert.Single(Activities.Shown, static job => job.ID == "sidejob");
        Assert.Equal((variant, Status.NotStarted), (job.Variant, job.status));
    }
}
