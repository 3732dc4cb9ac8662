/*
 * Checks how seasons sent as remote config are merged into the content pack. A text is put
 * together from the constants below and sent with Remote.Send; the tests then read the pack's
 * seasons list and the logged errors. Seasons are matched by their order number: a known one has
 * its episodes replaced, a new one is added. An import that fails leaves what was there before, so
 * several tests first establish a good state and then send a broken one.
 */
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class RemoteSeasonsTests : ContentFixture
{
    /// <summary>
    /// One level with one goal. The second target has an empty code and must be dropped on import,
    /// which leaves only the three vg2.
    /// </summary>
    const string Spring = """
        {
          "title": "spring", "bgArtSprite": "hill.png", "wallpaperArtSprite": "wall.png",
          "levels": [{
            "id": "s1", "levelNum": 30, "rewardExp": 7, "rewardItems": [{ "s": "gems", "x": 5 }], "jigsaw": [4, 2],
            "goals": [{
              "id": "9/1/1", "targets": [{ "s": "vg2", "x": 3 }, { "s": "", "x": 1 }],
              "rewardItems": [{ "s": "coins", "x": 9 }], "rewardsExp": 2, "npc": "cook"
            }]
          }]
        }
        """;

    /// <summary>
    /// A field of a single cell; its boxed item also has to become known to the pack as an item of
    /// its own.
    /// </summary>
    const string Field = """
        {
          "size": { "x": 1, "y": 1 },
          "fieldGroup": { "data": { "type": 2, "subtype": 8 } },
          "tiles": [{ "itemTileData": { "itemCode": "gch1", "isBoxed": true } }]
        }
        """;

    /// <summary>
    /// Mixes usable entries with an unknown code, an empty one and a null element; the import keeps
    /// vg2 and vg1 and goes on.
    /// </summary>
    const string Challenges = """
        {
          "mainPools": [{ "elements": [{ "items": [{ "itemCode": "vg2", "amount": 1, "eCost": 4 }, { "itemCode": "no" }] }, null] }],
          "rewards1": ["vg1", "", "no"]
        }
        """;

    Seasons Seasons => Pack.seasonsConfig.config;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASentSeasonStaysOneHoweverOftenItIsSent(bool isCompressed)
    {
        // Level and goal ids are changed so that the two seasons share none.
        var farEpisode = Spring.Replace("s1", "s6").Replace("9/1/1", "9/6/1");
        var text = $$"""
              {"seasons":[
                {"order":1,"episodes":[{{Spring}}]},
                {"order":6,"title":"far","carouselArtSprite":"far.png","episodes":[{{farEpisode}}],"field":{{Field}},"challenges":{{Challenges}}},
                {"order":0}]}
            """;
        // Sending twice shows that an import replaces and does not append. The text may be
        // compressed or plain, and the plain one keeps its surrounding line breaks and spaces.
        for (var i = 0; i < 2; i++) Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, isCompressed ? StringCompression.Compress(text.Trim()) : text));

        // Season 1 was sent without a title and keeps the name it had. Season 6 comes second in
        // the list, so the order number is not an index.
        Assert.Equal(["season_walled_garden", "far"], Seasons.seasonsList.Select(static season => season.seasonName));
        Assert.All(Seasons.seasonsList, static season =>
        {
            var level = Assert.Single(Assert.Single(season.seasonEpisodes!.episodes).levels);
            Assert.Equal((30, 7, "gems"), (level.levelNum, level.rewardsExp, level.rewardsData[0].s));
            Assert.Equal([4, 2], level.PuzzlePieces);
            var goal = Assert.Single(level.goals);
            Assert.Equal((2, "coins", "cook"), (goal.rewardsExp, Assert.Single(goal.rewardsData).s, goal.clientImage?.Name));
            Assert.Equal(("vg2", 3), (goal.goalTarget[0].item!.GetItemCode(), Assert.Single(goal.goalTarget).targetAmount));
        });

        var far = Seasons.seasonsList[1];
        Assert.True(far.Valid);
        Assert.True(Pack.HasItemObjectWithItemCodeWithExtraParams("Boxed gch1"));
        var challenges = far.challengesConfig!;
        // The id is built from the season's order, 6. Of the three entries in rewards1 only vg1 is
        // a known code, hence a count of 1.
        Assert.Equal(
            ("ChallengeSeason6", "vegetable", 1),
            (challenges.challengeID, challenges.mainPools[0].elements[0].items[0].chainName, challenges.rewards1.Count));
        // The entry with order 0 is refused by itself; the two seasons sent with it are still
        // imported.
        Assert.Contains("[ResourcesPack] Remote season order 0 is invalid.", Errors);
        Assert.Contains("[ResourcesPack] Challenges item code 'no' not found.", Errors);
        Assert.Equal(
            [("hill.png", 20), ("far.png", 90), ("hill.png", 20)],
            Pack.GetDynamicSeasonSprites().Select(static sprite => (sprite.mainSpriteName, sprite.levelToLoadFrom)));
    }

    [Theory]
    [InlineData("[{ \"s\": \"vg2\", \"x\": 1 }]", "[{ \"s\": \"vg77\", \"x\": 1 }]", "Invalid item vg77 in goal 9/1/2")]
    [InlineData("[]", "[{ \"s\": \"vg2\", \"x\": 1 }]", "Rewards; episode summer level s2: Rewards null or empty")]
    [InlineData("[{ \"s\": \"no_ads\", \"x\": 1 }]", "[{ \"s\": \"vg2\", \"x\": 1 }]", "Rewards; episode summer level s2: Item no_ads not supported")]
    public void EpisodesThatFailHalfWayLeaveTheOldOnes(string rewards, string targets, string reason)
    {
        // Puts season 2 in place first, so that the broken text below has remote episodes to fail
        // against as well as those that season 1 already has.
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, $$"""
            {"seasons":[{"order":2,"title":"far","episodes":[{{Spring}}],"field":{{Field}},"challenges":{{Challenges}}}]}
            """));
        // Each case spoils one thing: an unknown item in a target, an empty reward list, or a
        // reward of a kind that levels don't support.
        var broken = $$"""
            {
              "title": "summer",
              "levels": [{
                "id": "s2", "rewardItems": {{rewards}},
                "goals": [{ "id": "9/1/2", "targets": {{targets}}, "npc": "cook" }]
              }]
            }
            """;
        // Own ids keep this episode from clashing with the one in season 1, so that it fails for
        // the intended reason.
        var brokenFar = broken.Replace("s2", "s3").Replace("9/1/2", "9/2/2");
        // In season 1 a good episode stands before the broken one. It must not be taken over
        // alone: a season's episodes are replaced together or not at all.
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, $$"""
            {"seasons":[
              {"order":1,"episodes":[{{Spring}},{{broken}}]},
              {"order":2,"title":"far","episodes":[{{brokenFar}}],"field":{{Field}},"challenges":{{Challenges}}}]}
            """));

        Assert.Equal("episode_old_gate", Seasons.seasonsList[0].seasonEpisodes!.episodes[0].episodeTitle);
        var kept = Assert.Single(Seasons.seasonsList[1].seasonEpisodes!.episodes);
        // Season 2 keeps the episode from the first message, with its rewards intact.
        Assert.Equal(("spring", "gems"), (kept.episodeTitle, kept.levels[0].rewardsData[0].s));
        Assert.Contains($"[ResourcesPack] Season 1 episodes import failed: {reason}", Errors);
    }

    [Fact]
    public void ASeasonWaitsUntilTheItemsOfItsFieldAreKnown()
    {
        var text = $$"""{"seasons":[{"order":2,"title":"far","episodes":[{{Spring}}],"field":{{Field}},"challenges":{} }]}""";
        // The field now names an item that the pack doesn't have, so the whole season is left out
        // with one error, and the list keeps its single season.
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, text.Replace("gch1", "beehive")));
        Assert.Single(Seasons.seasonsList);
        Assert.Equal("[ResourcesPack] Season 2 is left out: its field has 'beehive', which is no item.", Assert.Single(Errors));

        // The earlier refusal leaves nothing behind that blocks the season: the same text with a
        // known item is accepted.
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, text));
        Assert.True(Seasons.seasonsList[1].Valid);
    }

    /// <summary>
    /// The texts with an error count of 1 range from unreadable ones to a target amount of 0 or a
    /// level without goals; each logs a single error. A known season sent without episodes, an
    /// empty list and an empty object are no errors: they just change nothing.
    /// </summary>
    [Theory]
    [InlineData("{ torn", 1)]
    [InlineData("neither JSON nor compressed", 1)]
    [InlineData("""{"seasons":[{"order":1,"episodes":[{"title":"summer","levels":[{"id":"s2","goals":[{"id":"9/1/2","npc":"cook"}]}]}]}]}""", 1)]
    [InlineData("""{"seasons":[{"order":1,"episodes":[{"title":"summer","levels":[{"id":"s2","goals":[{"id":"9/1/2","npc":"cook","targets":[{"s":"vg2","x":0}]}]}]}]}]}""", 1)]
    [InlineData("""{"seasons":[{"order":1,"episodes":[{"title":"summer","levels":[{"id":"s2","goals":[]}]}]}]}""", 1)]
    [InlineData("""{"seasons":[{"order":2,"episodes":[{"title":"summer","levels":[{"id":"1_1","goals":[{"id":"9/1/2","npc":"cook","targets":[{"s":"vg2","x":1}]}]}]}]}]}""", 1)]
    [InlineData("""{"seasons":[{"order":1,"field":{"size":{"x":7,"y":9},"fieldGroup":{"data":{"type":2}},"tiles":[null]}}]}""", 1)]
    [InlineData("""{"seasons":[{"order":1,"field":{"size":{"x":1,"y":1},"fieldGroup":{"data":{"type":2,"subtype":1}},"tiles":[null]}}]}""", 1)]
    [InlineData("""{"seasons":[{"order":2,"field":{"size":{"x":1,"y":1},"fieldGroup":{"data":{"type":2}},"tiles":[null]}}]}""", 1)]
    [InlineData("""{"seasons":[{"order":2,"title":"far","episodes":[{"title":"summer","levels":[{"id":"s2","goals":[{"id":"9/2/1","npc":"cook","targets":[{"s":"vg2","x":1}]}]}]}],"field":{"size":{"x":1,"y":1},"fieldGroup":{"data":{"type":2,"subtype":1}},"tiles":[null]}}]}""", 1)]
    [InlineData("""{"seasons":[{"order":1,"challenges":{}}]}""", 0)]
    [InlineData("""{"seasons":[]}""", 0)]
    [InlineData("{}", 0)]
    public void WhatHoldsNoSeasonsChangesNothing(string text, int errors)
    {
        var before = Seasons.seasonsList[0].seasonEpisodes;
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, text));
        // Compares the reference, so even rebuilding equal episodes would fail.
        Assert.Same(before, Seasons.seasonsList[0].seasonEpisodes);
        Assert.Equal(errors, Errors.Count());
    }
}
