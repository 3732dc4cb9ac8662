/*
 * Checks how the stored number of the next level is reconciled with the levels marked as
 * completed. The constructor starts the game, each test sets the marks and
 * ProfileStorage.numLevels, and SeasonsProgressionGuard then mends one from the other or reloads
 * the game. The rule behind the numbers is that the next level is the count of completed levels
 * plus one.
 */
using Kestova.Game.Config;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class SeasonsProgressionGuardTests : GameFixture
{
    public SeasonsProgressionGuardTests()
    {
        StartGame();
    }

    /// <summary>
    /// Read afresh at each use, so after a reload it gives the config of the pack that is then in
    /// place.
    /// </summary>
    static Seasons Seasons => ResourcesPack.instance.seasonsConfig.config;

    /// <summary>
    /// Three completed levels make 4 the next one. Stored numbers of -1, 2 and int.MaxValue give
    /// way to 4, while 40 is kept although it lies beyond the marks.
    /// </summary>
    [Theory]
    [InlineData(-1, 4)]
    [InlineData(2, 4)]
    [InlineData(4, 4)]
    [InlineData(40, 40)]
    [InlineData(int.MaxValue, 4)]
    public void ALevelThatCantBeIsCountedAgain(int stored, int expected)
    {
        AllowFaults("The stored level can't be");
        foreach (var level in Seasons.seasonsList[0].seasonEpisodes!.episodes.SelectMany(static episode => episode.levels).Take(3)) level.Completed = true;
        ProfileStorage.numLevels = stored;

        SeasonsProgressionGuard.MendLevel(Seasons);

        Assert.Equal(expected, ProfileStorage.numLevels);
    }

    /// <summary>
    /// The second of four marks is missing. A stored 5 equals 4 + 1 and so vouches for all four
    /// levels, which restores the mark; a stored 6 doesn't fit and leaves the gap.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void ALostMarkBetweenCompletedLevelsIsSetAgain(int stored, bool isMended)
    {
        AllowFaults("The marks of completed levels are damaged");
        Level[] levels = [.. Seasons.seasonsList[0].seasonEpisodes!.episodes.SelectMany(static episode => episode.levels).Take(4)];
        foreach (var level in levels) level.Completed = level != levels[1];
        ProfileStorage.numLevels = stored;

        SeasonsProgressionGuard.MendLevel(Seasons);

        Assert.Equal(isMended, levels[1].Completed);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void AProfileIsAheadWhenLevelsAreMissing(int next, bool isAhead)
    {
        foreach (var level in Seasons.seasonsList[0].seasonEpisodes!.episodes.SelectMany(static episode => episode.levels).Take(3)) level.Completed = true;
        ProfileStorage.numLevels = next;
        Assert.Equal(isAhead, SeasonsProgressionGuard.IsProfileAheadOfConfig(Seasons));
        Assert.StartsWith($"Overfilled levels detected: profile={next}, completed+1=4, total=", SeasonsProgressionGuard.BuildMismatchMessage(Seasons));
    }

    [Fact]
    public void APlayerWhoIsAheadOfAllContentPlaysOnAfterOneRestart()
    {
        ExpectFaults("Overfilled levels");
        ProfileStorage.numLevels = 40;
        // Without a network the first answer only brings the alert back, hence two alerts in the
        // same scene. The second answer comes with a network and loads a new scene.
        Stage.Web.Reachability = Reachability.None;
        var (first, alerts) = (Stage.Scenes.Current!, 0);
        Assert.True(SeasonsProgressionGuard.IsReloadWorthwhile(Seasons));
        EngineEventsHelper.StartRoutine(SeasonsProgressionGuard.BlockAndReload(Seasons, () =>
        {
            alerts++;
            return UIAssetDeliveryAlert.Show(first);
        }));
        Answer();
        Assert.Equal((first, 2), (Stage.Scenes.Current, alerts));
        Stage.Web.Reachability = Reachability.LocalNetwork;
        Answer();

        Assert.NotSame(first, Stage.Scenes.Current);
        Assert.Equal((2, 40), (alerts, ProfileStorage.numLevels));
        Assert.True(SeasonsProgressionGuard.IsProfileAheadOfConfig(Seasons));
        // The reload has changed nothing for level 40, so the profile is still ahead but another
        // reload isn't worthwhile. A new number, 41, makes it worthwhile again.
        Assert.False(SeasonsProgressionGuard.IsReloadWorthwhile(Seasons));

        ProfileStorage.numLevels = 41;
        Assert.True(SeasonsProgressionGuard.IsReloadWorthwhile(Seasons));

        // Clicks the alert of the first scene, then waits long enough for the next alert or the
        // reload.
        void Answer()
        {
            Host.Frames(2);
            first.Find("Connection alert")!.GetBelow<Button>()!.Click();
            Host.Wait(3);
        }
    }
}
