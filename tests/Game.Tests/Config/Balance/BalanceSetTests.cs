using Kestova.Game.Config;

namespace Kestova.Game.Tests;

public sealed class BalanceSetTests : ContentFixture
{
    /// <summary>
    /// Collects the events and parameters of one test case, as xUnit builds a new instance of the
    /// class for each row.
    /// </summary>
    readonly AnalyticsReader analytics = new();

    public BalanceSetTests() => AnalyticsHub.Connect(analytics);

    /// <summary>The groups are written as + for one that can be applied, and - for one that can't.</summary>
    [Theory]
    [InlineData("", "B", "++", "B", true, false)]
    [InlineData("", "B", "+-", "partial(B)", true, false)]
    [InlineData("B", "B", "++", "B", false, false)]
    [InlineData("partial(B)", "B", "-+", "partial(B)", false, false)]
    [InlineData("A", "B", "++", "B", true, true)]
    [InlineData("A", "partial(B)", "+-", "partial(B)", true, true)]
    [InlineData("A", "B", "--", "built-in", true, true)]
    [InlineData("A", "", "++", "A", false, false)]
    public void WhatABalanceSetBecameIsStoredAndReportedOnce(string before, string name, string groups, string stored, bool isReported, bool isChange)
    {
        // Has to be stored before TryApply, which compares its outcome with this name: B after B
        // reports nothing, B after A is reported and logged.
        DataStorage.SetString(BalanceSetManager.BALANCE_SET_CACHE_KEY, before, false);
        Remote.Send((BalanceSetManager.BALANCE_SET_KEY, name));
        // One group that can't be applied turns B into partial(B), and none that can gives
        // built-in. A name sent as partial(B) isn't wrapped a second time.
        new BalanceSetManager([.. groups.Select(static sign => new Group(sign == '+'))]).TryApply();

        Assert.Equal(stored, BalanceSetManager.cachedBalanceSet);
        Assert.Equal(isReported ? ["balance_set_applied"] : [], analytics.Events);
        Assert.Equal(isReported ? stored : null, analytics.Parameters.GetValueOrDefault("test_group_balance"));
        // An empty name before means that no set was known yet, so the first one is reported but
        // doesn't count as a change.
        Assert.Equal(isChange, Errors.Contains($"[Configs] Balance set has changed from {before} to {stored}"));
    }

    [Fact]
    public void ABrokenVariantIsLeftOutAndTheOthersGoOn()
    {
        var artefacts = Pack.artefactsConfig;
        var manager = new BalanceSetManager(Pack);
        Remote.Send(
            (BalanceSetManager.BALANCE_SET_KEY, "B"),
            ("activities_scores_config", """{"low":[1,2],"high":[8,9]}"""),
            ("sj_goals_config", """{"many":[{"s":"vg2","x":40}],"none":[]}"""),
            ("merge_treasures_pools_config", """{"small":[{"reward":{"s":"coins","x":5},"levelFrom":1,"levelTo":-1}]}"""),
            ("activities_replacement_rewards_config", """{"replacement_rewards":{"rich":{"winRewards":[[[{"s":"gems","x":5}]]],"loseRewards":[[]]}}}"""),
            ("activities_artefacts_override_config", """
                [
                  { "variant_id": "fair", "score_balance_id": "low", "rewards_id": "rich", "goals_id": "many" },
                  { "variant_id": "feast", "score_balance_id": "missing", "goals_id": "many" },
                  { "variant_id": "hunt", "rewards_id": "missing" },
                  { "variant_id": "race", "score_balance_id": "high", "goals_id": "none" }
                ]
                """));

        // The second run must end like the first, so applying again neither adds to the caches nor
        // to the failed variants.
        for (var run = 0; run < 2; run++)
        {
            manager.TryApply();
            Assert.Equal("B", BalanceSetManager.cachedBalanceSet);
            // The race variant keeps its scores although its goals are refused later, while feast
            // fails at its scores and never gets as far as its goals.
            Assert.Equal(["fair", "race"], artefacts.scoresByVariantCache.Keys.Order());
            Assert.Equal(["fair"], artefacts.sjGoalsByVariantCache.Keys);
            Assert.Equal(("rich", ""), (artefacts.rewardsBalance.GetRewardsID("fair"), artefacts.rewardsBalance.GetRewardsID("hunt")));
            // The set still counts as B and not as partial(B), since a failed variant doesn't fail
            // its group.
            Assert.Equal(["feast", "hunt", "race"], artefacts.failedVariants.Order());
        }

        // A variant named twice does fail the group. The first fair is in force by then, the
        // second stops the run, and race is never reached. Its scores from the earlier runs are
        // gone too, so old overrides are cleared before new ones are read.
        Remote.Send((
            "activities_artefacts_override_config",
            """[{"variant_id":"fair","score_balance_id":"high"},{"variant_id":"fair"},{"variant_id":"race","score_balance_id":"low"}]"""));
        manager.TryApply();
        Assert.Equal("partial(B)", BalanceSetManager.cachedBalanceSet);
        Assert.Equal(["fair"], artefacts.scoresByVariantCache.Keys.Order());
        Assert.Equal(["fair"], artefacts.failedVariants);
        Assert.Contains("[Configs] ConfigGroupsActivityArtefacts: Variant ID duplicated: fair", Errors);
    }

    [Fact]
    public void AnItemsBalanceIsAppliedWholeOrNotAtAll()
    {
        ExpectFaults("bubbles_balance_adjustment_config is null or invalid");
        var group = new ConfigGroupItemsBalances(Pack);
        Remote.Send(
            ("chains_balance_adjustment_config", """{"a":{"vegetable":{"type":"vegetable","items":["vg2","vg1"]}}}"""),
            (
                "gameplay_items_balance_adjustment_config",
                """{"a":{"x":{"id":"vg1","itemType":"simple","sellPrice":8,"startEpisode":-1,"fieldGroup":{"type":"common"}}}}"""),
            ("gameplay_items_balance", """{"chains_balance_id":"a","items_balance_id":"a"}"""));
        Assert.True(group.TryApply(out _));
        // The sent chain is vg2, vg1, which puts vg1 at place 1, and its price comes from the
        // items record.
        Assert.Equal((8, 1), (Item("vg1").currentItemData.coinsCost, Item("vg1").currentItemData.Order));

        // Chains and items are as valid as before, but no bubbles document was ever sent, so the
        // third part fails.
        Remote.Send(("gameplay_items_balance", """{"chains_balance_id":"a","items_balance_id":"a","bubbles_balance_id":"b"}"""));
        Assert.False(group.TryApply(out var error));
        Assert.Equal("Failed to import bubbles balance; id: b; Error: bubbles_balance_adjustment_config is null or invalid", error);
        // Price and place are back at their built-in values, so a failure in one part also takes
        // back the parts that could be applied.
        Assert.Equal((0, 0), (Item("vg1").currentItemData.coinsCost, Item("vg1").currentItemData.Order));
    }

    sealed class Group(bool canBeApplied) : IConfigGroup
    {
        public bool TryApply(out string errorMessage)
        {
            errorMessage = canBeApplied ? "" : "broken";
            return canBeApplied;
        }
    }
}
