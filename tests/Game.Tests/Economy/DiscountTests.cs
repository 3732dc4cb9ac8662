/*
 * Checks the series of gem discounts handed out by DiscountManager. Begin sets the player's level
 * and sends the configuration, and Use makes one purchase and reports the percentage it was given.
 * Progress through the series and its pause are stored, so tests restart the game between
 * purchases and must call Begin again after each restart.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class DiscountTests() : ContentFixture(keepsData: true)
{
    const string Placement = "buy_energy";

    [Fact]
    public void FollowEachOtherAndComeBackAfterAPauseAlsoOverARestart()
    {
        Begin();
        // Three discounts are allowed but only two values are given, so the last value is
        // repeated: 30, 20, 20. The fourth purchase falls into the two-hour pause.
        Assert.Equal([30, 20, 20, 0], [Use(), Use(), Use(), Use()]);

        Restart(TimeSpan.FromHours(1.5));
        Begin();
        Assert.Equal(0, Use());
        // 1.5 hours passed during the restart, and 1805 seconds more take the total just over the
        // two hours.
        Host.Wait(1805);
        Assert.Equal([30, 20], [Use(), Use()]);

        Restart();
        Begin();
        // One of the three discounts was left before the restart, so the series goes on there and
        // does not start over.
        Assert.Equal([20, 0], [Use(), Use()]);
        Restart(TimeSpan.FromHours(2));
        Begin();
        Host.Frames(2);
        Assert.Equal(30, Use());
    }

    [Theory]
    [InlineData(Placement, 3, "0.25", 25, 0.75f)]
    [InlineData(Placement, 5, "0.25", 25, 0.75f)]
    [InlineData(Placement, 2, "0.25", 0, 0)]
    [InlineData(Placement, 6, "0.25", 0, 0)]
    [InlineData("unbubble_item", 3, "0.25", 0, 0)]
    [InlineData("somewhere", 3, "0.25", 0, 0)]
    [InlineData(Placement, 3, "0", 0, 0)]
    [InlineData(Placement, 3, "", 0, 0)]
    [InlineData(Placement, 3, "many", 0, 0)]
    public void HoldAtTheirPlacesAndLevelsOnly(string placement, int level, string values, int percent, float multiplier)
    {
        // The level range includes both ends, so levels 3 and 5 get the discount while 2 and 6 do
        // not. A value of 0.25 becomes 25 percent and a price multiplier of 0.75.
        Begin(level, values, lastLevel: 5);
        Assert.Equal(new(percent > 0, percent, multiplier), DiscountManager.GetDiscountForPlace(placement));
        // An unreadable list is logged as an error; an empty list or a zero value quietly gives no
        // discount.
        Assert.Equal(values == "many", Errors.Any(static error => error.Contains("gems_discounts_values_config", StringComparison.Ordinal)));
    }

    void Begin(int level = 3, string values = "0.3,0.2", int lastLevel = -1)
    {
        DiscountManager.Init(() => level);
        Remote.Send(
            ("gems_discounts_enabled", "true"), ("gems_discounts_level_start", "3"), ("gems_discounts_level_end", $"{lastLevel}"),
            ("gems_discounts_count", "3"), ("gems_discounts_cooldown", "2"),
            ("gems_discounts_values_config", $$"""{"values":[{{values}}]}"""), ("gems_discounts_placements", """{"buy_energy":1,"unbubble_item":0}"""));
    }

    /// <summary>Makes a purchase and returns the discount that was applied.</summary>
    static int Use()
    {
        // The discount must be read before paying, because the purchase moves the series on to its
        // next value.
        var discount = DiscountManager.GetDiscountForPlace(Placement);
        CurrencyManager.instance.gemsSystem.SpendGems(new DiscountCost(discount.hasDiscount, 1), null, "", default);
        return discount.discountTitle;
    }
}
