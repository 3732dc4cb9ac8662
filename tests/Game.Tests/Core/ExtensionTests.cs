/*
 * Fixes the results of small helpers for numbers, lists, dates, texts, item packs and hashes. The
 * tests are independent of each other, and most compare one call with a known value.
 * ContentFixture is the base because the counting of items needs real ones, which Item finds by
 * code. Where a helper falls back to a default, the number of Errors is checked too.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class ExtensionTests : ContentFixture
{
    /// <summary>
    /// A half goes towards the larger number, also below zero: -2.5 becomes -2. Math.Round would by
    /// default take 2.5 to 2.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(1.5f, 2)]
    [InlineData(2.5f, 3)]
    [InlineData(-0.5f, 0)]
    [InlineData(-2.5f, -2)]
    [InlineData(2.4f, 2)]
    [InlineData(2.6f, 3)]
    [InlineData(-7, -7)]
    public void HalvesAreRoundedUp(float value, int expected) => Assert.Equal(expected, value.RoundToInt());

    [Theory]
    [InlineData(1, 20, 0)]
    [InlineData(5, 9, 1)]
    [InlineData(-1, 1, 1)]
    public void APlaceOutsideOfAListGivesItsNearerEnd(int index, int expected, int reports)
    {
        // The second argument stands in below the list and the third beyond its end: index -1
        // gives 1 and index 5 gives 9. An empty or null list gives the second whatever the index.
        // Each fallback is reported unless reportError is false.
        int[] list = [10, 20, 30];
        Assert.Equal(expected, list.GetByIndexOrDefault(index, 1, 9));
        Assert.Equal(1, Array.Empty<int>().GetByIndexOrDefault(index, 1, 9));
        Assert.Equal(1, ((int[]?)null).GetByIndexOrDefault(index, 1, reportError: false));
        Assert.Equal(reports + 1, Errors.Count());
    }

    [Fact]
    public void AShuffleKeepsEverythingAndDrawsOnlyWhatItNeeds()
    {
        var numbers = Enumerable.Range(0, 50).ToList();
        numbers.Shuffle();
        Assert.NotEqual(Enumerable.Range(0, 50), numbers);
        Assert.Equal(Enumerable.Range(0, 50), numbers.Order());

        // A list of one item must draw no random number, so the next value equals the first of a
        // fresh source with the same seed.
        Stage.RandomSource = new(5);
        new List<int> { 7 }.Shuffle();
        Assert.Equal(new RandomSource(5).Value, Stage.RandomSource.Value);
    }

    [Fact]
    public void DatesBecomeNumbersAndComeBack()
    {
        Host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(3), null, null);
        // In a zone three hours ahead, this is 1.999 seconds after the Unix epoch. Fractions of a
        // second are cut off, which gives 1. With utc set, the date is taken as it stands: 3 *
        // 3600 + 1 = 10801.
        var date = new DateTime(1970, 1, 1, 3, 0, 1, 999, DateTimeKind.Unspecified);
        Assert.Equal((1, 1999, 10801), (date.TotalSeconds(utc: false), date.TotalMilliseconds(utc: false), date.TotalSeconds(utc: true)));
        // The earliest date can't go back another three hours, so it gives the seconds of year 1
        // without the shift.
        Assert.Equal(-62135596800, default(DateTime).TotalSeconds(utc: false));

        Assert.Equal(date.AddTicks(-date.Ticks % TimeSpan.TicksPerSecond), DateTimeExtensions.UnixTimeStampSecondsToDateTimeLocal(1));
        Assert.Equal(date, DateTimeExtensions.UnixTimeStampMillisecondsToDateTime(1999));
        Assert.Equal(DateTimeKind.Utc, DateTimeExtensions.UnixTimeStampSecondsToDateTimeUTC(1).Kind);
        // Too large a number ends at MaxValue without a report. The conversion from a timestamp
        // below reports one, and gives MaxValue even for a number far below zero.
        Assert.Equal(DateTime.MaxValue, TimeExtensions.FromSeconds(1e18));
        Assert.Empty(Errors);
        Assert.Equal(DateTime.MaxValue, DateTimeExtensions.UnixTimeStampSecondsToDateTimeLocal(-1e18));
        Assert.Single(Errors);
        Assert.Equal(new(2026, 1, 5, 10, 0, 0), TimeExtensions.SafeParse("01/05/2026 10:03:12").CuttingToHour());
        Assert.Throws<FormatException>(static () => TimeExtensions.SafeParse("soon"));
    }

    /// <summary>
    /// RemoveEmptyEntries alone would leave no piece of an empty text. Here null and empty still
    /// give one, so callers may read index 0.
    /// </summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData(null, 1)]
    [InlineData("a?b", 2)]
    public void ASplitTextHasAFirstPiece(string? text, int pieces) => Assert.Equal(pieces, text.SafeSplit(['?'], StringSplitOptions.RemoveEmptyEntries).Length);

    [Fact]
    public void ItemsAreCountedInTheOrderOfTheirFirstAppearance()
    {
        // The vg3 at the end joins the first one, so it counts two and keeps its place before vg1.
        ItemObject[] items = [Item("vg3"), Item("vg1"), Item("vg3")];
        Assert.Equal([("vg3", 2), ("vg1", 1)], items.Select(static item => item.currentItemData).ConvertToItemPack().Select(static pack => (pack.s, pack.x)));

        var rows = items.ConvertToChestClaimData();
        Assert.Equal([("vg3", 2), ("vg1", 1)], rows.Select(static row => (row.referenceItem!.itemCode, row.amount)));
        Assert.All(rows, static row => Assert.Equal(RewardType.Item, row.kind));
    }

    /// <summary>
    /// A letter is the code and the digit its amount. Just the first pack of a repeated code goes,
    /// so three packs of A leave two.
    /// </summary>
    [Theory]
    [InlineData("A1 A2 B3", "A2 B3")]
    [InlineData("A1 A2 A3", "A2 A3")]
    [InlineData("A1 B2 A3 B4", "A3 B4")]
    public void OneOfSeveralPacksWithACodeGoes(string packs, string left)
    {
        var list = packs.Split(' ').Select(static pack => new ItemPack(pack[..1], pack[1] - '0')).ToList();
        Assert.Equal(left, string.Join(' ', list.RemoveDuplicatedTypes().Select(static pack => $"{pack.s}{pack.x}")));
    }

    /// <summary>
    /// Unlike string.GetHashCode, these values must be the same in each process. The hash starts at
    /// 23, and each character multiplies it by 31 and adds its code: "abc" goes 810, 25208, 781547.
    /// Longer texts such as "fridge" overflow and wrap around.
    /// </summary>
    [Theory]
    [InlineData("", 23)]
    [InlineData("abc", 781547)]
    [InlineData("fridge", 1966430428)]
    public void HashesOfTextsNeverChange(string text, int hash) => Assert.Equal(hash, HashCodeUtil.GetStableStringHash(text));

    [Theory]
    [InlineData(0)]
    [InlineData(-176426893, 1, 2)]
    public void HashesOfNumbersNeverChange(int hash, params int[] numbers) => Assert.Equal(hash, HashCodeUtil.GetHashCode(numbers));
}
