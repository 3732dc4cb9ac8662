/*
 * Checks how schedule JSON turns into entries and when they can be played. Parse wraps entry
 * snippets in an active schedule with two-hour occurrences, and the tests query the entries at
 * chosen moments and player levels. Faulty input is tested on its own, because GameFixture fails a
 * test on logged errors that it hasn't announced through ExpectFaults.
 */
using System.Globalization;
using Kestova.Game.Events;

namespace Kestova.Game.Tests.Events;

public sealed class ScheduleTests : GameFixture
{
    // The third of March 2025 is a Monday.
    const string Common = """
        "id": "a", "levelFrom": 5, "levelTo": 9, "startDateUTC": "2025-03-03T09:00:00Z",
        "distributionStartUTC": "2025-03-03T00:00:00", "distributionEndUTC": "2125-01-01T00:00:00Z"
        """;

    const string Once = """ "type": "OneTime" """;
    const string EveryThirdDay = """ "type": "Daily", "recurrenceEvery": 3 """;
    const string EveryOtherWeekend = """ "type": "Weekly", "recurrenceEvery": 2, "daysOfWeek": ["saturday", 0] """;

    /// <summary>
    /// Both ends count: 09:00 to 11:00 and levels 5 to 9. Every third day means the 3rd, 6th and
    /// 9th, and 2028-03-02 is day 1095, or 3 × 365. For the weekly entry the week begins on Monday,
    /// so Sunday the 23rd still belongs to the third week, which is on, while the 15th falls in the
    /// second, which is off.
    /// </summary>
    [Theory]
    [InlineData(Once, "2025-03-03 11:00", 5, "2025-03-03 09:00")]
    [InlineData(Once, "2025-03-03 11:01", 5, null)]
    [InlineData(Once, "2025-03-03 10:00", 4, null)]
    [InlineData(Once, "2025-03-03 10:00", 10, null)]
    [InlineData(EveryThirdDay, "2025-03-03 08:00", 9, null)]
    [InlineData(EveryThirdDay, "2025-03-06 09:00", 9, "2025-03-06 09:00")]
    [InlineData(EveryThirdDay, "2025-03-06 11:00", 9, "2025-03-06 09:00")]
    [InlineData(EveryThirdDay, "2025-03-07 10:00", 9, null)]
    [InlineData(EveryThirdDay, "2028-03-02 10:00", 9, "2028-03-02 09:00")]
    [InlineData(EveryOtherWeekend, "2025-03-07 10:00", 5, null)]
    [InlineData(EveryOtherWeekend, "2025-03-08 10:00", 5, "2025-03-08 09:00")]
    [InlineData(EveryOtherWeekend, "2025-03-15 10:00", 5, null)]
    [InlineData(EveryOtherWeekend, "2025-03-23 10:00", 5, "2025-03-23 09:00")]
    public void An_entry_is_available_during_its_occurrences(string kind, string moment, int level, string? start)
    {
        var entry = Assert.Single(Parse($"{{ {Common}, {kind} }}").entries);
        Assert.Equal(start is not null, entry.IsAvailable(Date(moment), level));
        if (start is null) return;
        Assert.True(entry.TryGetAvailableTimeData(Date(moment), out var from, out var to));
        Assert.Equal((Date(start), Date(start).AddHours(2)), (from, to));
    }

    [Fact]
    public void Between_occurrences_a_daily_entry_names_the_next()
    {
        // The method returns false here but still fills its first out value: 3 March plus two
        // steps of three days.
        Assert.False(
            Parse($"{{ {Common}, {EveryThirdDay} }}").entries[0].TryGetAvailableTimeData(Date("2025-03-07 10:00"), out var next, out _));
        Assert.Equal(Date("2025-03-09 09:00"), next);
    }

    /// <summary>
    /// A missing recurrenceEvery counts as 0. The bad entry stands first, so the good one behind it
    /// shows that parsing goes on.
    /// </summary>
    [Theory]
    [InlineData(""" "type": "Monthly" """, "Unexpected Type Monthly")]
    [InlineData(""" "type": "Daily" """, "can't recur every 0 days")]
    [InlineData(""" "type": "Weekly" """, "Problem with DaysOfWeek array.")]
    public void An_unusable_entry_is_left_out(string kind, string report)
    {
        ExpectFaults(report);
        Assert.IsType<OneTimeEntry>(Assert.Single(Parse($"{{ {Common}, {kind} }}, {{ {Common}, {Once} }}").entries));
    }

    /// <summary>
    /// Unlike an unusable entry, a value of the wrong type discards the whole schedule. The config
    /// is still an object that can be read.
    /// </summary>
    [Theory]
    [InlineData("", "Wrong json: ")]
    [InlineData("""{ "isActive": true }""", "Problem with entries array.")]
    [InlineData("""{ "isActive": "yes", "entries": [] }""", "Error parsing entry: ")]
    [InlineData("""{ "entries": [{ "type": "OneTime", "startDateUTC": "2025-03-03", "levelFrom": "low" }] }""", "Error parsing entry: ")]
    public void A_malformed_schedule_is_empty(string json, string report)
    {
        ExpectFaults(report);
        Assert.False(ScheduleConfigParser.TryParse(json, out var config));
        Assert.Equal((false, 0), (config.isActive, config.entries.Count));
    }

    [Fact]
    public void Misspelt_members_of_a_remote_schedule_are_named()
    {
        var schedule = $$"""{ "isActiv": true, "durationH": 2, "entries": [{ {{Common}}, {{EveryThirdDay}}, "lvlTo": 9 }] }""";
        LoadGame(new() { Values = { [DailyChallengeSchedule.DC_SCHEDULE] = schedule } });
        new ScheduleInitializer().Init(DailyChallengeSchedule.DC_SCHEDULE);
        // One warning gathers the names from the root and from the entry.
        Assert.Contains(Warnings, static line => line.EndsWith(": isActiv, lvlTo", StringComparison.Ordinal));
    }

    static ScheduleConfig Parse(string entries)
    {
        Assert.True(ScheduleConfigParser.TryParse($$"""{ "isActive": true, "durationH": 2, "entries": [{{entries}}] }""", out var config));
        return config;
    }

    /// <summary>
    /// The result has no time zone, which doesn't matter since DateTime equality compares only the
    /// ticks.
    /// </summary>
    static DateTime Date(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);
}
