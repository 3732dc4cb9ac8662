/*
 * Checks the prices and rules of bubbles and speed-ups against values sent with Remote.Send and
 * against imported balances. The tests change the configs in Pack and read them back through the
 * calls that give out costs.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

/// <summary>What bubbles and speed-ups cost, and when.</summary>
public sealed class BubbleAndSpeedUpTests : ContentFixture
{
    [Fact]
    public void BubblesFollowTheSentValues()
    {
        Pack.bubblesConfig.Init();
        Remote.Send(
            ("bubbled_drops_price_multiplier", "150"),
            ("bubbled_drops_frequency_multiplier", "50"),
            ("bubbled_drops_limit_exceptions", """["vg5"]"""),
            ("bubbled_drops_expiration_item", """{"chain":"None","level":3}"""),
            ("bubbled_drops_for_RV_enabled", "true"),
            ("bubbled_drops_for_RV_price_threshold", "12"));

        var rule = Pack.bubblesConfig.GetConfig("vg4")!;
        Assert.Equal((12, 0.04f, true), (rule.DCost.cost, rule.Chance, rule.limitApplies));
        Assert.False(Pack.bubblesConfig.GetConfig("vg5")!.limitApplies);
        Assert.Null(Pack.bubblesConfig.GetConfig("vg1"));
        // The threshold itself still qualifies: 12 does, 13 doesn't.
        Assert.Equal((true, false), (Pack.bubblesConfig.NeedToShowBubbledDropsForRV(12), Pack.bubblesConfig.NeedToShowBubbledDropsForRV(13)));
        // The sent level counts from 1 and the order from 0, so level 3 is order 2.
        Assert.Equal(("coins", 2), (Pack.bubblesConfig.DropItemID!.GetChainName(), Pack.bubblesConfig.DropItemID.order));
        Assert.True(Pack.bubblesConfig.GiveRewardsForField(FieldGroup.CreateCommon()));

        Pack.bubblesConfig.OverrideConfig("vg4", new(Item("vg4"), price: 2, chance: 1));
        // An override goes through the multiplier too: 2 at 150 percent is 3.
        Assert.Equal(3, Pack.bubblesConfig.GetConfig("vg4")!.DCost.cost);
        Pack.bubblesConfig.RemoveConfig();
        // Removing the override brings back the very same rule object.
        Assert.Same(rule, Pack.bubblesConfig.GetConfig("vg4"));

        // An empty object means no item to drop, which is a valid setting and logs no error.
        Remote.Send(("bubbled_drops_expiration_item", "{}"));
        Assert.False(Pack.bubblesConfig.GiveRewardsForField(FieldGroup.CreateCommon()));
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("", 60, 2.5, 3)]
    [InlineData("""{"valueType":"time","amount":60}""", 60, 9, 0)]
    [InlineData("""{"valueType":"time","amount":60}""", 61, 9, 9)]
    [InlineData("""{"valueType":"gems","amount":1}""", 600, 0.4, 0)]
    [InlineData("""{"valueType":"gems","amount":2}""", 600, 2.5, 3)]
    public void ShortWaitsOrSmallPricesMayBeFree(string rule, float timeLeft, float price, int cost)
    {
        Remote.Send(("container_speedup_free_config", rule));
        // A limit includes its own value: 60 seconds are free, 61 cost the full 9. Without a rule
        // that applies, a price of 2.5 becomes 3.
        Assert.Equal(cost, Pack.speedUpCostsConfig.GetSpeedUpCost(timeLeft, price));
    }

    [Fact]
    public void ABalanceChangesPricesOnlyWhenItKnowsAllItsItems()
    {
        ExpectFaults("Item not found for code: nothing");
        var costs = Pack.speedUpCostsConfig;
        // Items are addressed by their index in the chain, so 3 is "fr4".
        Assert.Equal((15, 9999), (costs.currentConfig.GetCostData(3, "fridge").containerSpeedUpCost, costs.currentConfig.GetCostData(0, "fridge").unlockCost));

        Assert.True(costs.Import(
            Pack,
            new Dictionary<string, ItemsSpeedupConfig> { ["fr4"] = new() { containerSpeedUpCost = 4 }, ["vg1"] = new() { unlockCost = 5 } },
            out _));
        // "fr4" is known and stands before the unknown code, yet its cost must stay 4: a failed
        // import changes nothing.
        Assert.False(costs.Import(
            Pack,
            new Dictionary<string, ItemsSpeedupConfig> { ["fr4"] = new() { containerSpeedUpCost = 1 }, ["nothing"] = new() },
            out var error));
        Assert.Equal("[ItemsSpeedUpCostsConfigObject] Item not found for code: nothing", error);
        Assert.Equal((4, 5), (costs.currentConfig.GetCostData(3, "fridge").containerSpeedUpCost, costs.currentConfig.GetCostData(0, "vegetable").unlockCost));

        costs.Reset();
        Assert.Equal(15, costs.currentConfig.GetCostData(3, "fridge").containerSpeedUpCost);
    }
}
