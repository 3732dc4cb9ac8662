/*
 * Compares the six ways of showing a duration and how they take their units from the current
 * language. The constructor loads three small languages whose patterns differ visibly, and English
 * is in force until a test selects another. Durations of zero or less must look the same in every
 * form.
 */
using Kestova.Game.Content;

namespace Kestova.Game.Tests;

public sealed class TimeFormatTests : GameFixture
{
    public TimeFormatTests() => MergeLocalization.Init(new(new Dictionary<string, IReadOnlyDictionary<string, string>>
    {
        ["en"] = Units("{0}d", "{0}h", "{0}m", "{0}s"),
        ["de"] = Units("{0} Tg.", "{0} Std.", "{0} Min.", "{0} Sek."),
        ["fr"] = Units("{0} j", "{0} h {5}", "{0} min {", "{0} s"),
    }));

    /// <summary>
    /// The form without zeros stops at the first zero after its leading unit: 1 day and 30 minutes
    /// is "1d", and 2 hours and 9 seconds is "2h". FormatTriple starts at days, but moves to hours,
    /// minutes and seconds below one minute. The clock counts all minutes, so 1 day, 2 hours and 3
    /// minutes is 26 * 60 + 3 = 1563.
    /// </summary>
    [Theory]
    [InlineData("1.02:03:00", "1d 2h", "1d 2h", "1d 2h 3m", "1d 2h 3m", "1d 2h", "1563:00")]
    [InlineData("1.00:30:00", "1d 0h", "1d 0h", "1d 0h 30m", "1d", "1d", "1470:00")]
    [InlineData("02:03:04", "2h 3m", "2h 3m", "0d 2h 3m", "2h 3m 4s", "2h 3m", "123:04")]
    [InlineData("02:00:00", "2h 0m", "2h 0m", "0d 2h 0m", "2h", "2h 0m", "120:00")]
    [InlineData("02:00:09", "2h 0m", "2h 0m", "0d 2h 0m", "2h", "2h 0m", "120:09")]
    [InlineData("00:04:09", "4m 9s", "4m 9s", "0d 0h 4m", "4m 9s", "0h 4m", "04:09")]
    [InlineData("00:01:00", "1m 0s", "1m 0s", "0d 0h 1m", "1m", "0h 1m", "01:00")]
    [InlineData("00:00:50", "0m 50s", "50s", "0h 0m 50s", "50s", "50s", "00:50")]
    [InlineData("00:00:00", "0m 0s", "0s", "0h 0m 0s", "0s", "0s", "0")]
    [InlineData("-00:00:05", "0m 0s", "0s", "0h 0m 0s", "0s", "0s", "0")]
    public void EachFormPicksItsUnits(
        string duration,
        string twoUnits,
        string oneAtLast,
        string threeUnits,
        string threeWithoutZeros,
        string twoWithZeros,
        string clock)
    {
        var time = TimeSpan.Parse(duration, null);
        Assert.Equal(
            [twoUnits, oneAtLast, threeUnits, threeWithoutZeros, twoWithZeros, clock],
            [
                time.FormatDouble(),
                time.FormatDoubleToSingleSec(),
                time.FormatTriple(),
                time.FormatDynamicFromTripleExcludeZero(),
                time.FormatDynamicFromDoubleIncludeZero(),
                time.EndlessEnergyTopFormat(),
            ]);
    }

    [Fact]
    public void FollowsTheLanguage()
    {
        var time = TimeSpan.FromHours(2);
        Assert.Equal("2h", time.FormatDynamicFromTripleExcludeZero());
        MergeLocalization.SelectLocale("de");
        Assert.Equal("2 Std.", time.FormatDynamicFromTripleExcludeZero());
        // Selecting a language also stores it in the profile.
        Assert.Equal("de", ProfileStorage.languageCode);
    }

    /// <summary>Newer texts may come from the network.</summary>
    [Fact]
    public void ShowsOtherBracesOfAUnitAsTheyAre()
    {
        MergeLocalization.SelectLocale("fr");
        // Just {0} is filled in. string.Format would throw on the "{5}" and on the single brace,
        // so such a text could break each timer on the screen.
        Assert.Equal("2 h {5} 3 min {", new TimeSpan(2, 3, 0).FormatDouble());
    }

    static Dictionary<string, string> Units(string day, string hour, string minute, string second) =>
        new() { ["ui_time_day"] = day, ["ui_time_hour"] = hour, ["ui_time_minute"] = minute, ["ui_time_second"] = second };
}
