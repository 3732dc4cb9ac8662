/*
 * Checks the values that the local server works out from the date, and the calendar of repeating
 * rounds.
 */
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class LocalRemoteConfigurationTests : ValuesFixture
{
    [Fact]
    public void FeatureFilesOverrideDatedValues()
    {
        Server.AddDatedValue("year", static now => $"{now.Year}");
        Server.AddDatedValue("sale", static _ => "by the calendar");
        // The file names a key that also has a dated value, and wins. "year" is in no file and
        // stays calculated.
        System.IO.File.WriteAllText(Path.Combine(ServerFolder, "shop.values.json"), """{"sale":"by hand"}""");
        var values = LoadNimbra();
        Assert.Equal((Stage.Clock.UtcNow.Year, "by hand"), (values.GetLong("year", 0), values.GetString("sale", "")));
    }

    [Theory]
    [InlineData(-0.5, -1)]
    [InlineData(0, 0)]
    [InlineData(6.9, 0)]
    [InlineData(3654, 522)]
    public void ACalendarHasRoundsAroundAnyDay(double days, int latest)
    {
        var first = new DateTime(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);
        // Around gives the latest round that has begun and its two neighbours. Day 6.9 still
        // belongs to round 0, though that ended on day 2; day 3654 = 7 × 522 begins round 522;
        // half a day before the first start the latest is -1.
        var rounds = new RepeatingCalendar(first, TimeSpan.FromDays(7), TimeSpan.FromDays(2)).Around(first.AddDays(days)).ToArray();
        Assert.Equal([latest - 1, latest, latest + 1], rounds.Select(static round => round.Number));
        Assert.Equal((first.AddDays(7 * latest), first.AddDays(7 * latest + 2)), (rounds[1].Start, rounds[1].End));
    }
}
