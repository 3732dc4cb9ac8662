/*
 * Puts each configurator through the same course: refuse a record when there is no document, when
 * the ID is unknown and when the record is bad, then take a good one and reset it. The cases table
 * holds what differs between configurators, keyed by the remote config they read, and the single
 * theory runs once for each key. A case sums up the state its configurator changes as a short
 * string, which is compared with the built-in one after each step. A new configurator is covered
 * by adding an entry to the table.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class ConfiguratorTests : ContentFixture
{
    /// <summary>
    /// The variant that the activity configurators write to. State looks it up again in their
    /// caches, and the sj_goals_config refusal spells it out.
    /// </summary>
    const string Variant = "fair";

    /// <summary>
    /// Holds functions and not finished cases, because the table is static while Pack and Season
    /// belong to one running test. States are kept short but derived: 50:3 is a level at 50 exp
    /// with two vg2 and one gem, and in 2;2;1011 the single 0 among four cells is the hole, while
    /// the cell with an empty text counts as 1. Refusals count differently too: the rewards message
    /// has level 1 and index 1 for the second entries, whereas reputation calls its second entry
    /// level 2.
    /// </summary>
    static readonly Dictionary<string, Func<ConfiguratorTests, Case>> cases = new()
    {
        ["activities_replacement_rewards_config"] = test => new(
            new ConfiguratorActivityRewards(test.Pack, Variant),
            """{"winRewards":[[[{"s":"coins","x":5}]]],"loseRewards":[]}""",
            """{"winRewards":[[[{"s":"coins","x":5}],[{"s":"coins","x":5},{"s":"vg1","x":0}]]]}""",
            "Failed to import rewards for ID: bad. Error: Reward in balance bad at episode 0, level 1 and index 1 failed check",
            () => test.Pack.artefactsConfig.rewardsBalance.GetRewardsID(Variant),
            "good",
            Document: """{"replacement_rewards":{0}}""",
            NoDocument: "{0} is null or rewards is null",
            NoRecord: "none not found in {0}"),
        ["merge_treasures_tasks_config"] = test => new(
            new ConfiguratorMergeTreasuresTasks(test.Pack.artefactsConfig.rewardsBalance, Variant),
            """{"tasks":[{"score":10,"pool":"small"}],"grandPrizeRandomChestId":"golden"}""",
            """{"tasks":[],"grandPrizeRandomChestId":"wooden"}""",
            "Random chest not found in pool: wooden",
            () => test.Pack.artefactsConfig.rewardsBalance.GetRewardsID(Variant),
            "good",
            NoRecord: "Can't find merge treasures task ID: none in config"),
        ["activities_scores_config"] = test => new(
            new ConfiguratorActivityScores(test.Pack.artefactsConfig, Variant),
            "[3,5]",
            "null",
            "Not found bad in activities_scores_config",
            () => string.Join(' ', test.Pack.artefactsConfig.scoresByVariantCache.GetValueOrDefault(Variant, [])),
            "3 5"),
        ["activities_fields_config"] = test => new(
            new ConfiguratorActivityField(test.Pack, Variant),
            """{"fieldGroup":{"type":"sidejobs","subtype":"sidejobWax"},"cellsData":[["vg1","Locked egen1"],["hole",""]]}""",
            """{"fieldGroup":{"type":"sidejobs","subtype":"sidejobWax"},"cellsData":[["hole"]]}""",
            "Validation failed: Non-Hole Cell. Fix attempt failed: Non-Hole Cell",
            () => test.Pack.artefactsConfig.levelsByVariantCache.GetValueOrDefault(Variant)?.GetLayout().ToString() ?? "",
            "2;2;1011"),
        ["sj_goals_config"] = test => new(
            new ConfiguratorSideJobGoals(test.Pack.artefactsConfig, Variant),
            """[{"s":"vg2","x":4}]""",
            """[{"s":"vg2","x":4},{"s":"vg3","x":0}]""",
            "Wrong item code or incorrect amount of SJ goals for variant: fair",
            () => string.Join(' ', test.Pack.artefactsConfig.sjGoalsByVariantCache.GetValueOrDefault(Variant, [])),
            "vg2"),
        ["reputation_rewards_override_config"] = static _ => new(
            new ConfiguratorReputationRewards(),
            """[{"targetExp":50,"rewardItems":[{"s":"vg2","x":2},{"s":"gems","x":1}]}]""",
            """[{"targetExp":50},{"targetExp":60,"rewardItems":[{"s":"no","x":1}]}]""",
            "Item no at level 2 is not valid",
            static () => string.Join(' ', CurrencyManager.instance.expSystem.currentConfig.rewards
                .Select(static level => $"{level.targetExp}:{level.GetRewardsCount()}")),
            "50:3",
            NoRecord: "Config with ID none not found in {0}"),
        ["episodes_config"] = test => new(
            new ConfiguratorEpisodes(test.Season),
            """[{"title":"episode_herb_beds","levels":[{"id":"1_3","exp":77,"items":[{"s":"gems","x":1}],"goals":[{"id":"1/3/1","exp":1,"targets":[{"s":"vg1","x":1}],"items":[{"s":"coins","x":1}]}]}]}]""",
            """[{"title":"episode_herb_beds","levels":[{"id":"1_3","items":[],"goals":[]}]}]""",
            "Failed to import episodes bad: Rewards; episode episode_herb_beds level 1_3: Rewards null or empty",
            () => string.Join(' ', test.Season.seasonEpisodes!.episodes
                .SelectMany(static episode => episode.levels)
                .Select(static level => $"{level.id}:{level.rewardsExp}:{level.goals[0].clientImage?.Name}")),
            "1_3:77:girl",
            NoDocument: "Config is null for {0}.",
            NoRecord: "Config none not found in {0}."),
        ["seasons_fields_config"] = test => new(
            new ConfiguratorFieldInitial(test.Pack, test.Season),
            """{"fieldGroup":{"type":"seasons","subtype":"0"},"cellsData":[["vg1"]]}""",
            """{"fieldGroup":{"type":"seasons","subtype":"3"},"cellsData":[["vg1"]]}""",
            "newField.fieldGroup.Subtype is 3, expected 0",
            () => test.Season.Field!.GetLayout().ToString(),
            "1;1;1",
            NoDocument: "configPool {0} is null or invalid"),
        ["episodes_keyart_config"] = test => new(
            new ConfiguratorEpisodeKeyart(test.Season),
            """[{"background":"a","collection_preview":"b"},{"background":"c"},{"background":"d"}]""",
            """[{"background":"a"}]""",
            "keyarts.Length (1) != seasonEpisodes.episodes.Count (3)",
            () => string.Join(' ', test.Season.seasonEpisodes!.episodes.Select(static episode => episode.keyart?.fileName)),
            "a c d",
            NoDocument: "configPool {0} is null or invalid"),
        ["seasons_sneak_peek_config"] = test => new(
            new ConfiguratorEpisodePuzzle(test.Season),
            "[[[1],[2]],[[3],[4]],[[5]]]",
            "[[[1],[2]],[[3],[4]],[]]",
            "episode_summer_house has 1 levels, but puzzle pieces for 0",
            () => string.Join(' ', test.Season.seasonEpisodes!.episodes
                .SelectMany(static episode => episode.levels)
                .SelectMany(static level => level.PuzzlePieces)),
            "1 2 3 4 5",
            NoDocument: "configPool {0} is null or invalid"),
        ["chains_balance_adjustment_config"] = test => new(
            new ConfiguratorChainObject(test.Pack),
            """{"vegetable":{"type":"vegetable","items":["vg2","vg1"]}}""",
            """{"vegetable":{"type":"vegetable","items":["vg1","dr1"]}}""",
            "Item dr1 is referenced by multiple chains.",
            () => $"{test.Item("vg1").currentItemData.Order} {test.Item("vg2").currentItemData.Order}",
            "1 0"),
        ["gameplay_items_balance_adjustment_config"] = test => new(
            new ConfiguratorItemObject(test.Pack),
            """{"x":{"id":"vg1","itemType":"simple","sellPrice":8,"startEpisode":-1,"fieldGroup":{"type":"common"}}}""",
            """{"x":{"id":"vg1","itemType":"simple","sellPrice":8},"y":{"id":"vg2","itemType":"boxed"}}""",
            "Failed to import config for y: Item type boxed not supported for item vg2",
            () => $"{test.Item("vg1").currentItemData.coinsCost}",
            "8"),
        ["bubbles_balance_adjustment_config"] = test => new(
            new ConfiguratorBubbles(test.Pack),
            """{"vg1":{"chance":0.5,"price":3}}""",
            """{"vg1":{"chance":1},"no":{"chance":1}}""",
            "Item not found for code: no",
            () => $"{test.Pack.bubblesConfig.GetConfig("vg1")?.Chance}",
            "0.5"),
        ["speed_ups_balance_adjustment_config"] = test => new(
            new ConfiguratorSpeedups(test.Pack),
            """{"fr4":{"cntr_cost":71}}""",
            "{}",
            "Provided configuration is null or empty",
            () => $"{test.Pack.speedUpCostsConfig.currentConfig.GetCostData(3, "fridge").containerSpeedUpCost}",
            "71"),
    };

    /// <summary>
    /// The rows carry just the key, since a case can't be built before there is a test instance to
    /// give it.
    /// </summary>
    public static TheoryData<string> Keys => [.. cases.Keys];

    /// <summary>
    /// Looked up on each use, so that State reads the season as it stands after an import or a
    /// reset. The expected texts rest on the sample season, with its three episodes of two, two and
    /// one levels.
    /// </summary>
    Season Season => Pack.seasonsConfig.config.seasonsList[0];

    [Theory]
    [MemberData(nameof(Keys))]
    public void ARecordIsAppliedWholeOrRefusedAndCanBeTakenAway(string key)
    {
        // One list serves all the keys. The text about empty rewards, for example, belongs to the
        // bad record of episodes_config.
        AllowFaults("[Configurator", "[Season]", "Rewards null or empty", "Unknown field type");
        // The pool is static and would outlive a test, so each case starts with a new one.
        ResourcesPack.randomChestsPoolConfig = new();
        // The good record of merge_treasures_tasks_config names the golden chest, and the bad one
        // is refused because wooden isn't in this pool.
        Remote.Send(("random_chests_pool", """{"records":{"golden":{}}}"""));
        // The same good record draws on the pool small, which has to be known before the import.
        // An empty pool is enough for that.
        Assert.True(Pack.artefactsConfig.rewardsBalance.SetRemoteMTRewardsPool("small", [], out _));

        var one = cases[key](this);
        // Taken after the shared preparations and before the first import, as it is the measure
        // for each refusal and for the reset.
        var builtIn = one.State();
        // Must come before the Send below, while the key has no document at all. That makes even a
        // good ID fail, with the message about the document.
        Refuse("good", string.Format(one.NoDocument, key));
        // Uses Replace because string.Format would trip over the braces of the JSON. With the
        // default Document the two records are the whole text, while the rewards case wraps them
        // in replacement_rewards.
        Remote.Send((key, one.Document.Replace("{0}", $$"""{"good":{{one.Good}},"bad":{{one.Bad}}}""")));
        Refuse("none", string.Format(one.NoRecord, key));
        // Good and bad records travel in one document, so a bad neighbour must not keep the good
        // one from being imported afterwards.
        Refuse("bad", one.Refusal);

        // The reason is passed on as the assertion's message, so a failing import says why.
        Assert.True(one.Configurator.ImportConfig("good", out var error), error);
        Assert.Equal(one.Changed, one.State());
        one.Configurator.ResetConfig();
        // Resetting has to bring back the built-in state, not merely empty what was imported.
        Assert.Equal(builtIn, one.State());

        // Asks for a refusal with exactly this reason and no trace left behind.
        void Refuse(string id, string reason)
        {
            Assert.False(one.Configurator.ImportConfig(id, out var error));
            Assert.Equal(reason, error);
            // Several bad records start with a valid part, such as vg1 ahead of the unknown item
            // no in the bubbles. This catches a configurator that writes while it is still
            // checking.
            Assert.Equal(builtIn, one.State());
        }
    }

    /// <param name="Good">A record that is taken.</param>
    /// <param name="Bad">One that is refused, with the reason that follows.</param>
    /// <param name="State">What the configurator changes, in short.</param>
    sealed record Case(
        IConfigurator Configurator,
        string Good,
        string Bad,
        string Refusal,
        Func<string> State,
        string Changed,
        string Document = "{0}",
        string NoDocument = "{0} is null or invalid",
        string NoRecord = "Not found none in {0}");
}
