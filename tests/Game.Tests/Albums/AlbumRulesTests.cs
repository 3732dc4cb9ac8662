/*
 * Checks the album rules at three depths. Some tests call the drop, recharge and progress-bar
 * functions directly with small hand-made inputs. Others use LoadRules to get a controller without
 * the scene, and the calendar test runs the game through Start. Saved data outlives Restart, but
 * the controller does not, so a test calls Start or LoadRules again before it goes on. Where drops
 * are random, a fixed seed makes the counts repeatable.
 */
using System.Globalization;
using Kestova.Game.Albums;
using Kestova.Game.Content;

namespace Kestova.Game.Tests.Albums;

public sealed class AlbumRulesTests : AlbumsFixture
{
    /// <summary>
    /// The cases below fit this reading of a row: the rolls from which it applies, the fewest and
    /// the most duplicates in a row, and a count of missing photos that brings it in early.
    /// </summary>
    static readonly AlbumChestsConfig table = new("", [new(0, 0, 0, 12), new(10, 0, 2, 6), new(20, 1, 3, 3)], []);

    /// <summary>
    /// With 25 rolls the last row applies: a run of 0 is below its 1 and gives an owned photo, 2
    /// lies between 1 and 3 and leaves the draw open, 3 reaches the limit and forces a new one. The
    /// last two cases have a single roll, yet 5 missing photos already reach the second row (6) and
    /// 2 reach the third (3).
    /// </summary>
    [Theory]
    [InlineData(9, 0, 12, AlbumChestDropType.DropsNew)]
    [InlineData(10, 1, 12, AlbumChestDropType.DropBetweenAll)]
    [InlineData(25, 0, 12, AlbumChestDropType.DropsOwned)]
    [InlineData(25, 2, 12, AlbumChestDropType.DropBetweenAll)]
    [InlineData(25, 3, 12, AlbumChestDropType.DropsNew)]
    [InlineData(1, 0, 5, AlbumChestDropType.DropBetweenAll)]
    [InlineData(1, 0, 2, AlbumChestDropType.DropsOwned)]
    public void ChoosesTheDropByRollsRunAndMissingPhotos(int rolls, int inRow, int missing, AlbumChestDropType expected) =>
        Assert.Equal(expected, PhotoDropSystem.GetDropType(table, new() { rollsCount = rolls, duplicatesInRow = inRow }, missing));

    [Fact]
    public void DropsFollowTheWeights()
    {
        Stage.RandomSource = new(7);
        var album = new AlbumStateContainer { photosData = [new() { photoID = "a" }, new() { photoID = "b" }, new() { photoID = "c" }] };
        // "gone" is not in the album, so its weight of 50 must not count. The rest add up to 4,
        // which makes about 8000 × 1/4 = 2000 draws for "a" and 8000 × 2/4 = 4000 for "c". If
        // "gone" counted, "a" would get only about 150.
        var weighted = table with { photoChances = [new("a", 1), new("b", 1), new("c", 2), new("gone", 50)] };
        var counts = Enumerable.Range(0, 8000).CountBy(_ => PhotoDropSystem.GetPhoto(album, new(), weighted).photoID).ToDictionary();
        Assert.InRange(counts["a"], 1850, 2150);
        Assert.InRange(counts["c"], 3850, 4150);
        // This table has no weights at all, and the draw then falls back to the first photo.
        Assert.Equal("a", PhotoDropSystem.GetPhoto(album, new(), table).photoID);
    }

    [Fact]
    public void ARunOfDuplicatesIsBoundedUntilTheAlbumIsFull()
    {
        LoadRules();
        Stage.RandomSource = new(3);
        var opening = Albums.OpenChests(80);
        var (seen, run) = (new HashSet<string>(), 0);
        // TakeWhile is lazy and looks at the set before each photo, so the loop ends once the 18th
        // different photo is in. Later photos can only be duplicates and would break the limit of
        // 3.
        foreach (var id in opening.PhotoIDs.TakeWhile(_ => seen.Count < 18)) Assert.InRange(run = seen.Add(id) ? 0 : run + 1, 0, 3);
        // 80 chests give 18 new photos and 80 − 18 = 62 duplicates.
        Assert.Equal((18, 62, 62), (opening.NewPhotoIDs.Count, opening.NewDuplicateCount, Albums.Duplicates));
        Assert.Equal("manual", Assert.Single(ReportsOf("album_complete"))["completion_way"]);
        Assert.Equal(62, ReportsOf("album_photo_claimed").Count(static report => report["duplicate"] is "True"));
    }

    /// <summary>
    /// The exact time of day counts as already past: collecting at 10:00:00 waits a full day, while
    /// 09:00 waits one hour.
    /// </summary>
    [Theory]
    [InlineData("09:00:00", "2026-03-01 10:00")]
    [InlineData("10:00:00", "2026-03-02 10:00")]
    [InlineData("11:00:00", "2026-03-02 10:00")]
    public void RechargesAtTheNextSuchTimeOfDay(string collected, string expected) => Assert.Equal(
        DateTime.Parse(expected, CultureInfo.InvariantCulture),
        AlbumRewardsProgressCalculator.CalculateTargetTime(TimeSpan.FromHours(10), DateTime.Parse($"2026-03-01 {collected}", CultureInfo.InvariantCulture)));

    /// <summary>
    /// The first milestone ends at 0.19 and each later one adds 0.27, so 0.19 + 3 × 0.27 = 1. Eight
    /// photos are 3/5 of the way from 5 to 10: 0.19 + 0.6 × 0.27 = 0.352. Counts past the last
    /// milestone stay at 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0.19)]
    [InlineData(8, 0.352)]
    [InlineData(25, 1)]
    public void TheBarGivesEachMilestoneTheSameRoom(int photos, double fill) =>
        Assert.Equal(fill, AlbumRewardsBlock.GetFill([new(5, 1, 1), new(10, 1, 1), new(15, 1, 1), new(20, 1, 1)], photos), 0.001);

    [Fact]
    public void TheCalendarBringsEveryAlbumAndKeepsThoseWithPhotos()
    {
        var met = new List<AlbumID>();
        for (var season = 0; season < 7; season++)
        {
            Start();
            met.Add(Active.Data.id);
            if (season == 0) Albums.OpenChests(2);
            // The active album comes first, followed by the first one, which stays because it has
            // photos. In seasons 0 and 6 the two are the same album and it is listed once. Albums
            // left without photos drop out when their season ends.
            Assert.Equal(season is 0 or 6 ? [met[0]] : [met[^1], met[0]], Albums.Albums.Select(static album => album.Data.id));
            foreach (var photo in Active.Data.Photos.Select(photo => Active.Data.GetResourcesByID(photo.id)))
            {
                Assert.True(Stage.Pictures.Has(photo.picture) && MergeLocalization.ContainsLocalizationKey(photo.name), photo.picture);
            }

            if (season < 6) Restart(TimeSpan.FromDays(61));
        }

        // Seven seasons bring six different albums, so the last season repeats the first album,
        // with its two photos still there.
        Assert.Equal((6, 2), (met.Distinct().Count(), Active.State.AmountReadyForClaimAndClaimedPhotos));
    }

    [Fact]
    public void AlbumsThatCannotBeReadDoNotStopTheOthers()
    {
        // One fault is expected for each bad appointment: "soon" is no time, "seventh" is no album
        // id, and album_2 loses its resources through the change to the balances below.
        ExpectFaults("season of album 'album_1'", "Can't convert album id : seventh", "AlbumViewResources with album_2 not found");
        var start = Stage.Clock.UtcNow.AddHours(1).ToString("s");
        object[] appointments = [Season("album_1", "soon"), Season("seventh", start), Season("album_2", start), Season("3", start)];
        LoadRules(
            Player with { Values = new() { ["albums_schedule"] = new { level_from = 9, appointments } } },
            static balances => balances.resources.RemoveAt(1));
        // The readable season starts in an hour. Until then a chest yields the placeholder id and
        // counts as a duplicate.
        Assert.Equal([AlbumChest.FAKE_PHOTO_ID, AlbumChest.FAKE_PHOTO_ID], Albums.OpenChests(2).PhotoIDs);
        Assert.Equal(2, Albums.Duplicates);

        Host.StayAway(TimeSpan.FromHours(2));
        var photo = Assert.Single(Albums.OpenChests(1).NewPhotoIDs);
        Assert.Equal("album_3", Assert.Single(ReportsOf("album_start"))["album_id"]);

        // The season runs from hour 1 for half a day, to hour 13. The first absence ends at hour
        // 2, inside it, and this one at hour 14, after it.
        Host.StayAway(TimeSpan.FromHours(12));
        Albums.TriggerHandler();
        Assert.Null(Albums.ActiveAlbum);
        Assert.True(Albums.HasUnclaimedRewards());
        // The list of photos has a comma before each id, even the first.
        Assert.Equal($",{photo}", Assert.Single(ReportsOf("album_complete"))["photo_collected"]);

        static object Season(string id, string startTime) => new { fomo_album_id = id, startTime, duration = 0.5 };
    }

    [Fact]
    public void AChangedBalanceCostsNoPhoto()
    {
        LoadRules();
        Albums.OpenChests(80);
        Restart();
        LoadRules(change: static balances =>
        {
            balances.photoSetsConfigs[0].photoSets.RemoveAt(1);
            balances.progressRewardsConfigs[0].progressRewards.Add(new(0, 1, 5));
        });
        // Without the second set 9 of the 18 photos remain. The added milestone needs 0 photos, so
        // it is available at once, at index 4 behind the existing ones.
        Assert.Equal((9, AlbumRewardState.Available), (Active.State.photosData.Count, Active.State.rewardsProgressData[4].state));
        Albums.OpenChests(5);

        Restart();
        LoadRules();
        // Playing and saving with the smaller balance must not erase the photos of the removed
        // set: all 18 count again once the set is back.
        Assert.Equal((18, false), (Active.State.AmountReadyForClaimAndClaimedPhotos, Active.State.HasMilestoneToClaim));
    }
}
