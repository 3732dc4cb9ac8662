/*
 * Checks how seasons find the player's place, when a season counts as playable, and whether the
 * shipped content is complete. Build turns a short text into seasons, and Levels lists the levels
 * of the valid ones in playing order. Most checks rest on one rule: a season that isn't valid
 * stays in the list but adds nothing to the level count.
 */
using Kestova.Game.Board;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class SeasonsTests : ContentFixture
{
    protected override bool HasShippedSeasons => true;

    /// <summary>Seasons are written as the levels of their episodes; one in brackets can't be played.</summary>
    [Theory]
    [InlineData("2,1 2", 0, 0, "0.0", "0.1", 0, 5)]
    [InlineData("2,1 2", 2, 0, "0.1", "1.0", 1, 5)]
    [InlineData("2,1 2", 3, 1, "1.0", null, 2, 5)]
    [InlineData("2,1 2", 5, 1, "1.0", null, 3, 5)]
    [InlineData("2 (9) 1,1", 2, 2, "2.0", "2.1", 1, 4)]
    [InlineData("1 (1)", 1, 1, "0.0", null, 1, 1)]
    [InlineData("1,0,2", 1, 0, "0.0", "0.2", 2, 3)]
    [InlineData("0,1", 0, 0, null, "0.1", 1, 1)]
    public void LevelsTellWhereThePlayerStands(string shape, int completed, int season, string? episode, string? next, int episodeIndex, int levels)
    {
        // In "2,1 2" two completed levels finish episode 0.0, so 0.1 is current, 1.0 is next and
        // the episode index is 1. With all five completed the player stays in 1.0, nothing is next
        // and the index equals the 3 episodes. In "2 (9) 1,1" the nine levels in brackets are
        // skipped, which leaves 2 + 1 + 1 = 4.
        var seasons = Build(shape);
        foreach (var level in Levels(seasons).Take(completed)) level.Completed = true;
        ProfileStorage.numLevels = completed + 1;

        Assert.Same(seasons.seasonsList[season], seasons.CurrentSeason);
        Assert.Equal((episode, next), (seasons.CurrentEpisode?.episodeTitle, seasons.nextEpisode?.episodeTitle));
        Assert.Equal((episodeIndex, levels), (seasons.CurrentEpisodeIdx, seasons.LastLevelIdx));
        Assert.Equal(seasons.seasonsList[0].seasonEpisodes!.episodes.TrueForAll(static one => one.Completed), seasons.SeasonOneCompleted());
    }

    /// <summary>
    /// Each case leaves out one part and expects an invalid season; the first leaves out nothing. A
    /// new condition for Valid needs its own case here.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false, "name")]
    [InlineData(false, "episodes")]
    [InlineData(false, "field")]
    [InlineData(false, "challenges")]
    [InlineData(false, "enabled")]
    public void ASeasonNeedsAllItsPartsToBePlayed(bool isValid, string missing = "")
    {
        var season = Season.CreateFromRemote(missing == "name" ? "" : "spring", "", 1);
        if (missing != "episodes") season.SetupEmptySeasonEpisodes();
        if (missing != "field") season.ImportFieldRemote(new());
        if (missing != "challenges") season.ImportChallengesConfig(new());
        season.enabled = missing != "enabled";
        Assert.Equal(isValid, season.Valid);
    }

    /// <summary>
    /// The bracketed season keeps its place but not its four levels, so the third season goes on
    /// with level 4 after 2 + 1 = 3. The first number of a wallpaper is the count of levels before
    /// its episode: 0, 2 and 3.
    /// </summary>
    [Fact]
    public void ACopyCountsItsLevelsThroughThePlayableSeasons()
    {
        var builtIn = Build("2,1 (4) 2");
        foreach (var season in builtIn.seasonsList) season.KeepImports();
        var copy = builtIn.Clone();
        Assert.Equal([1, 2, 3, 4, 5], Levels(copy).Select(static level => level.levelNum));
        Assert.Equal(
            [(0, 1, "0.0"), (2, 2, "0.1"), (3, 3, "2.0")],
            copy.GetWallpaperData().Select(static one => (one.FinishLevel, one.EpisodeNumber, one.NameLocKey)));
        Assert.Equal(["Cloning invalid season 1"], Warnings);
    }

    /// <summary>
    /// Content errors surface here: level numbers must run from 1 without gaps, the ids of levels
    /// and goals share one set without repeats, and every level needs a reward.
    /// </summary>
    [Fact]
    public void TheGamesOwnSeasonsCanBePlayed()
    {
        var seasons = Pack.seasonsConfig.config;
        Assert.Empty(Errors.Concat(Warnings));
        Assert.All(seasons.seasonsList, static season => Assert.True(season.Valid));
        Assert.Equal(Enumerable.Range(1, seasons.LastLevelIdx), Levels(seasons).Select(static level => level.levelNum));
        Assert.Distinct(Levels(seasons).SelectMany(static level => level.goals.Select(static goal => goal.id).Append(level.id)));
        Assert.All(Levels(seasons), static level => Assert.NotEmpty(level.rewardsData));
        // The levels of an episode must hand out the pieces 1 to 36 exactly once between them.
        // Sorting makes their order irrelevant, while a missing or doubled piece breaks the
        // equality.
        Assert.All(seasons.seasonsList.SelectMany(static season => season.seasonEpisodes!.episodes), static episode =>
            Assert.Equal(Enumerable.Range(1, 36), episode.levels.SelectMany(static level => level.PuzzlePieces).Order()));
        Assert.All(seasons.seasonsList, static season =>
        {
            // Pools are told apart by the number of items in their first element: at least four
            // with one item and three with two are required.
            var challenges = season.challengesConfig!;
            Assert.True(challenges.mainPools.Count(static pool => pool.elements[0].items.Count == 1) >= 4);
            Assert.True(challenges.mainPools.Count(static pool => pool.elements[0].items.Count == 2) >= 3);
            Assert.True(challenges is { clients.Count: >= 5, rewardsPattern.Count: > 0, rewards1.Count: > 0, rewards2.Count: > 0 });
        });
    }

    /// <summary>
    /// Leaves out invalid seasons, so Take(completed) never spends a mark on a level in brackets.
    /// </summary>
    static IEnumerable<Level> Levels(Seasons seasons) =>
        seasons.seasonsList
            .Where(static season => season.Valid)
            .SelectMany(static season => season.seasonEpisodes!.episodes)
            .SelectMany(static episode => episode.levels);

    /// <summary>
    /// Spaces part seasons and commas part episodes; each number is a count of levels, and 0 gives
    /// an episode without any. Names count from 0 and orders from 1. A season in brackets gets no
    /// challenges config, and that alone makes it invalid.
    /// </summary>
    Seasons Build(string shape)
    {
        var seasons = new Seasons();
        foreach (var (number, text) in shape.Split(' ').Index())
        {
            var season = Season.CreateFromRemote($"{number}", "", number + 1);
            EpisodeConfig[] episodes = [.. text.Trim('(', ')').Split(',').Select((count, episode) => new EpisodeConfig
            {
                title = $"{number}.{episode}",
                levels = [.. Enumerable.Range(0, int.Parse(count)).Select(level => new LevelConfig { id = $"{number}.{episode}.{level}", goals = [] })],
            })];
            Assert.True(season.ImportRemoteEpisodes(episodes, Pack, out _));
            season.ImportFieldRemote(new() { fieldGroup = FieldGroup.CreateSeasons(number) });
            if (!text.StartsWith('(')) season.ImportChallengesConfig(new());
            seasons.AddSeason(season);
        }

        return seasons;
    }
}
