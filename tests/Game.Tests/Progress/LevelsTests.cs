/*
 * Checks what completing a level sets in motion: the order of levels, episodes and seasons, the
 * rewards, the orders that shops look ahead to, and the rating prompt. Where a test needs its own
 * content it sends that first, then calls Enter and Begin, completes levels through
 * Game.CompleteLevel and compares events, profile and storage. The reward test works on the
 * current level instead and sets the rewards on it directly.
 */
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class LevelsTests : BoardFixture
{
    /// <summary>
    /// Season 1 holds episode a with levels 1 and 2 and episode b with level 3; season 2 holds
    /// episode c with level 4. Four completions therefore cross both an episode and a season
    /// boundary.
    /// </summary>
    const string Sent = """
        {"seasons":[
          {"order":1,"episodes":[
            {"title":"a","levels":[
              {"id":"1","levelNum":1,"goals":[{"id":"goal 1","targets":[{"s":"vg2","x":1}],"npc":"cook"}]},
              {"id":"2","levelNum":2,"goals":[{"id":"goal 2","targets":[{"s":"vg2","x":1}],"npc":"cook"}]}]},
            {"title":"b","levels":[
              {"id":"3","levelNum":3,"goals":[{"id":"goal 3","targets":[{"s":"vg2","x":1}],"npc":"cook"}]}]}]},
          {"order":2,"title":"next","episodes":[
            {"title":"c","levels":[
              {"id":"4","levelNum":4,"goals":[{"id":"goal 4","targets":[{"s":"vg2","x":1}],"npc":"cook"}]}]}],
           "field":{"size":{"x":1,"y":1},"fieldGroup":{"data":{"type":2,"subtype":1}},"tiles":[{}]},"challenges":{}}]}
        """;

    [Fact]
    public void LevelsEpisodesAndSeasonsFollowEachOther()
    {
        ExpectFaults("no level that could be completed");
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, Sent));
        Enter();
        Begin("vg1");
        List<string> told = [];
        // The number told is that of the level that comes next, so the first completion tells 2
        // and the last tells 5, though no level 5 exists.
        Game.CompleteLevelEvent += number => told.Add($"{number}");
        Game.CompleteSeasonEvent += isOver => told.Add(isOver ? "season over" : "season goes on");
        List<string?> presented = [];
        while (GameState.progressionConfig.CurrentEpisode?.CurrentLevel is not null) presented.Add(Game.CompleteLevel(doubleReward: false)?.episodeTitle);

        Assert.False(GameState.HasNextLevel());
        // CompleteLevel returns the episode after the one just played in: levels 1 and 2 give b,
        // level 3 gives c, and level 4 gives null because nothing follows.
        Assert.Equal(["b", "b", "c", null], presented);
        Assert.Equal(["2", "season goes on", "3", "season goes on", "4", "season over", "5"], told);
        Assert.Equal(5, ProfileStorage.numLevels);
        // One completion too many returns null and must not raise the stored level number.
        Assert.Null(Game.CompleteLevel(doubleReward: false));
        Assert.Equal(5, ProfileStorage.numLevels);
        Assert.Equal("1:True;2:True;3:True;4:True;", GameState.GetProgressionSnapshot());
    }

    [Theory]
    [InlineData(false, 50, 1)]
    [InlineData(true, 100, 2)]
    public void OnlyExperienceAndItemsAreDoubled(bool isDoubled, int experience, int items)
    {
        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        Begin("vg1 vg1");
        Assert.True(Drop(new(0, 0), new(1, 0)));
        var level = GameState.CurrentLevel!;
        Assert.Equal(1, Game.mergeCounter.Get(level));
        level.rewardsExp = 50;
        // The three rewards take different paths: coins go to the balance, endless energy starts
        // its system, and vg1 lands in the rewards box. Doubling puts two items in the box but
        // still pays 100 coins.
        level.rewardsItems = [new("coins", 100), new("endless_energy", 60), new("vg1", 1)];
        var coins = CurrencyManager.instance.coinsSystem.balance;

        Game.CompleteLevel(isDoubled);
        Assert.Equal(
            (coins + 100, experience, items),
            (CurrencyManager.instance.coinsSystem.balance, ProfileStorage.earnedExp, RewardsBox.GetMainFieldRewards().items.Count));
        Assert.True(level.Completed);
        Assert.Contains("level_complete", reports.Events);
        Assert.Equal("2", reports.Parameters["level"]);
        Assert.True(CurrencyManager.instance.endlessEnergySystem.isActive);
    }

    [Theory]
    [InlineData(0, "goal 2", 0, "goal 2")]
    [InlineData(1, "goal 3", 1, "goal 2")]
    [InlineData(2, null, 0, "goal 3")]
    [InlineData(3, null, 0, null)]
    public void ShopsKnowTheNextOrders(int completed, string? inSeason, int held, string? inEpisode)
    {
        // Goal 3 is changed to want vg1, the item on the board, so the held amount turns 1 as soon
        // as goal 3 is the next order.
        Remote.Send((SeasonsRemoteConfig.CONFIG_KEY, Sent
            .Replace("""goal 3","targets":[{"s":"vg2""", """goal 3","targets":[{"s":"vg1""")));
        Enter();
        Begin("vg1");
        for (var i = 0; i < completed; i++) Game.CompleteLevel(doubleReward: false);
        // After one completion the current level 2 is the last of its episode: the flash sale
        // looks on to goal 3 in the next episode, while GetNextLevelGoals stays with goal 2. At
        // level 3 the season has no later level, so the flash sale gets null.
        var next = Game.GetNextLevelGoalsProgressFlashSale(checkRewardBox: true);
        Assert.Equal((inSeason, held), (next?[0].id, next?[0].goalTarget[0].currentAmount ?? 0));
        Assert.Equal(inEpisode, GameState.GetNextLevelGoals().FirstOrDefault()?.id);
    }

    [Theory]
    [InlineData("5;12;;30", 12, 1, 0)]
    [InlineData("5;12;;30", 1, 0, 0)]
    [InlineData("5;x", 5, 0, 1)]
    public void ReviewsAreAskedForAfterChosenLevels(string levels, int level, int asked, int errors)
    {
        // An empty entry in the list is passed over, but an unreadable one voids the list: with
        // 5;x not even level 5 brings the prompt, and one error is logged.
        Remote.Send(("rate_us_config", levels), ("rate_us", "0"));
        GameState.RateUsDialogCheckForShow(level);
        Assert.Equal((asked, errors), (DataStorage.GetString("RateUsDialog.data", true, "").Length > 0 ? 1 : 0, Errors.Count()));
    }
}
