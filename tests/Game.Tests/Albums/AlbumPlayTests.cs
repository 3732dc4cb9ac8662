/*
 * Plays photo albums from the announcement on the home tab to the last milestone, and across
 * restarts, kills and the change of seasons. Start brings the game up, Announce fires the trigger
 * that can open the announcement, and WaitForPhotos waits for a chest's photos. Granting a chest
 * rolls its photos at once, while the screen that shows them may wait its turn, so the tests
 * compare Rolls with what is on screen. State carries over a restart through the albums'
 * SaveSystem, and Active has to be read again afterwards because another album may be running.
 */
using Kestova.Game.Albums;
using Kestova.Game.Economy;
using Kestova.Game.Offers;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Tests.Albums;

public sealed class AlbumPlayTests : AlbumsFixture
{
    static readonly ItemPack[] twoChests = [new(ItemPack.ALBUM_CHEST, 2)];

    /// <summary>
    /// Counts the chests rolled in the running album, whether or not their photos were shown yet; a
    /// new album starts its own count.
    /// </summary>
    int Rolls => Active.State.chestsData.Sum(static chest => chest.rollsCount);

    Node Page => Stage.Root.GetBelow<AlbumsView>()!.Node;

    [Fact]
    public void AnAlbumFromItsFirstChestToItsLastMilestone()
    {
        Start();
        Host.ClosePopups();
        Announce();
        Host.Tap("Collect");
        WaitForPhotos();
        Host.Tap(ChestScreen!.Node.AllBelow<Label>().Single(static label => label.Text == "Album").Node);
        Host.FastForward(TimeSpan.FromSeconds(3));

        // The list has scrolled to the new photo.
        var energy = ProfileStorage.numEnergy;
        // Single also checks that just one photo is ready to be claimed and that it is within
        // view.
        Host.Tap(Page.ReadyButtons(ButtonRole.Continue).Single().Node);
        Assert.Equal(1, Active.State.AmountCollectedPhotos);
        Assert.True(ProfileStorage.numEnergy > energy);

        // Enough chests to complete the album and leave duplicates over. All photos are claimed
        // next, so that only milestones remain.
        Albums.OpenChests(80);
        foreach (var photo in Active.Data.Photos) Albums.ClaimPhotoReward(Active, photo.id, Page);
        var list = Page.Get<AlbumsView>()!.List;
        // Back to the top, where the circles of the milestones can be tapped.
        list.ScrollTo(list.Elements[0], 0);
        // Read again after the photo rewards, so that the sum below holds the milestones alone.
        energy = ProfileStorage.numEnergy;
        for (var day = 0; day < 4; day++)
        {
            Host.FastForward(TimeSpan.FromSeconds(2));
            // Each of the four milestones can be claimed once a day on three days; on the fourth
            // day nothing is left.
            Assert.Equal(day < 3 ? 4 : 0, Page.ReadyButtons(ButtonRole.Continue).Count());
            // Copied first, because each tap changes which buttons are ready.
            foreach (var circle in Page.ReadyButtons(ButtonRole.Continue).ToList()) Host.Tap(circle.Node);
            Assert.False(Active.State.HasMilestoneToClaim);
            Host.StayAway(TimeSpan.FromDays(1));
        }

        Assert.Equal(3 * (10 + 20 + 30 + 50), ProfileStorage.numEnergy - energy);

        // Duplicates buy a chest only while it can hold a photo that is missing.
        Assert.True(Albums.Duplicates >= Albums.ExchangePrice);
        Assert.False(Albums.HasUnclaimedRewards() || Page.Find("Exchange")!.Active);
        Assert.Null(Albums.Exchange());
        // Takes one photo away by hand, so that a chest could bring something missing and the
        // exchange opens.
        Active.State.photosData[^1].state = PhotoState.Closed;
        Albums.SaveSystem.Save();

        var (duplicates, rolls) = (Albums.Duplicates, Rolls);
        Host.Tap(Page.Find("Exchange")!);
        Host.Wait(1);
        Host.Tap(Stage.Root.Find("Trade button")!);
        WaitForPhotos();
        // The exchange costs its price and rolls one chest with one photo. If that is the missing
        // photo, the album is complete and the duplicates only fall by the price; otherwise the
        // photo is itself a duplicate and adds one.
        Assert.Equal((duplicates - Albums.ExchangePrice + (Active.State.IsComplete ? 0 : 1), rolls + 1), (Albums.Duplicates, Rolls));
        Assert.Equal("Exchange", ReportsOf("album_photo_claimed")[^1]["source_type"]);

        Host.ClosePopups();
        Parts.Tabs.SetTab(TabIds.Home);
        Announce();
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }

    [Fact]
    public void AKilledGameKeepsEachChestAndClaimOnce()
    {
        Start();
        Host.ClosePopups();
        Announce();
        // An announcement that was not answered comes back after a restart, with its chest still
        // to be collected.
        Restart();
        Start();
        Announce();
        Host.Tap("Collect");
        Host.Wait(1);
        Kill();
        Announce();
        // The chest was rolled before the kill, so it counts once and the announcement does not
        // return.
        Assert.Equal((1, false), (Rolls, OpenedPopupTracker.anyPopupsOpened));

        RewardDistributor.Grant(twoChests, RewardOrigin.Unknown);
        // Three chests do not give enough duplicates for an exchange, so the count of rolls stays
        // as it is.
        Assert.Null(Albums.Exchange());
        foreach (var photo in Active.Data.Photos) Albums.ClaimPhotoReward(Active, photo.id, Parts.Popups);
        Albums.ClaimReward(Active, 0, Parts.Popups);
        var energy = ProfileStorage.numEnergy;
        Kill();
        // The same claims again after the kill. They were saved the first time, so the energy must
        // not rise.
        foreach (var photo in Active.Data.Photos) Albums.ClaimPhotoReward(Active, photo.id, Parts.Popups);
        Albums.ClaimReward(Active, 0, Parts.Popups);
        Assert.Equal((3, 3, energy), (Rolls, Active.State.AmountCollectedPhotos, ProfileStorage.numEnergy));

        void Kill()
        {
            // Lets the game run on briefly before the kill; whatever is to survive has to be saved
            // by then.
            Host.Frames();
            Restart(isKilled: true);
            Start();
        }
    }

    [Fact]
    public void AnAlbumThatEndsUnderItsAnnouncementHangsNothing()
    {
        Start();
        Host.ClosePopups();
        Announce();
        // Kept because Active will be another album once this one has ended.
        var first = Active;
        // One minute past the end, so the album runs out while its announcement is still open.
        Host.StayAway(first.State.endTime - Stage.Clock.UtcNow + TimeSpan.FromMinutes(1));
        Host.FastForward(TimeSpan.FromSeconds(3));
        // A window left registered here would block all later ones.
        Assert.Null(ModalWindowsPriorityManager.CurrentWindow);

        Announce();
        // Closing the announcement with Escape still hands over its chest, hence the roll in the
        // new album.
        Host.PressKey(Key.Escape);
        WaitForPhotos();
        Assert.Equal((false, 1), (first.IsActive, Rolls));
    }

    [Fact]
    public void ACompleteAlbumReturnsOnlyWhenAllAreCompleteAndNotAsANewOne()
    {
        Start();
        var (running, unfinished) = (Active.Data.id, AlbumID.album_1);
        // All albums but one are complete, including the running one.
        foreach (var id in Enum.GetValues<AlbumID>().Except([AlbumID.Unknown, unfinished])) Complete(id);
        // A day later the season is still on, so the running album stays although it is complete.
        StartAgain(days: 1);
        Assert.Equal(running, Active.Data.id);

        // After 61 days the season is over, and the only unfinished album is preferred to the
        // complete ones.
        StartAgain(days: 61);
        Assert.Equal(unfinished, Active.Data.id);

        Complete(unfinished);
        StartAgain(days: 61);
        // With all complete an old album has to return, though not the one that has just ended. It
        // is not new to the player, so no announcement opens.
        Assert.NotEqual(unfinished, Active.Data.id);
        Host.ClosePopups();
        Announce();
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }

    [Fact]
    public void TheSeasonsAfterAnAlbumThatWasPassedOverBringNewOnes()
    {
        Start();
        var (first, met) = (Active.Data.id, new List<(AlbumID Album, int Chests)>());
        // The album that would be next is already complete and is passed over; the seasons after
        // it must not fall back to albums the player has met.
        Complete(first + 1);
        for (var season = 0; season < 3; season++)
        {
            StartAgain(days: 61);
            Host.ClosePopups();
            Announce();
            Host.PressKey(Key.Escape);
            Host.Wait(1);
            met.Add((Active.Data.id, Rolls));
        }

        // Each season brings a different album with the one chest from its announcement. The
        // complete album, first + 1, does not appear.
        Assert.Equal([(first - 1, 1), (first + 2, 1), (first + 3, 1)], met);
    }

    [Fact]
    public void ChestsInAnotherChestWaitForIt()
    {
        Start();
        Host.ClosePopups();
        // Two album chests come by each of three ways: inside another chest, as a plain grant and
        // as a late purchase. All six are rolled at once, before any photo is shown.
        Parts.ChestScreen.Give(ChestClaimType.IAP, twoChests, RewardOrigin.Unknown);
        RewardDistributor.Grant(twoChests, RewardOrigin.Unknown);
        IAPDebtClaimManager.Claim(new() { albumsProducts = [.. twoChests] }, isLate: true);
        Assert.Equal("Purchase", ReportsOf("album_photo_claimed")[^1]["source_type"]);
        IAPDebtClaimManager.TryShow(null);
        Assert.Equal(6, Rolls);
        while (Parts.ChestScreen.IsShown)
        {
            // The photos must not cover the other chest, so this is checked at each step until
            // that chest can be closed.
            Assert.Null(ChestScreen);
            Host.FastForward(TimeSpan.FromSeconds(1 / 3d));
            Parts.ChestScreen.TryHide();
        }

        // One screen for each of the three grants. Showing them rolls nothing more, so the count
        // is still six afterwards.
        for (var chests = 0; chests < 3; chests++)
        {
            WaitForPhotos();
            Host.Tap("Continue");
        }

        Assert.Equal(6, Rolls);
    }

    [Fact]
    public void TheChestsOfAGiftOpenOneAfterTheOther()
    {
        Start();
        Host.ClosePopups();
        // The gift mixes coins, album chests and a chest of another kind. The photos come first,
        // and the other chest opens only after "Continue".
        RewardDistributor.GrantWithFlight([new(ItemPack.COINS, 5), .. twoChests, new("random_chest_picnic", 1)], RewardOrigin.Unknown, Parts.Popups);
        WaitForPhotos();
        Assert.False(Parts.ChestScreen.IsShown);
        Host.Tap("Continue");
        Host.Wait(1);
        Assert.True(Parts.ChestScreen.IsShown);
    }

    [Fact]
    public void AChestThatWaitsForThePhotosDoesNotOpenWhileTheGameEnds()
    {
        Start();
        Host.ClosePopups();
        RewardDistributor.Grant(twoChests, RewardOrigin.Unknown);
        WaitForPhotos();
        // Given while the photos are on screen, so this chest is still waiting when the restart
        // ends the game. The wait must end without opening a screen that is being torn down, which
        // would leave an entry in Errors.
        Parts.ChestScreen.Give(ChestClaimType.IAP, [new(ItemPack.COINS, 5)], RewardOrigin.Unknown);
        Restart();
        Start();
        Host.ClosePopups();
        Assert.Empty(Errors);
    }

    [Fact]
    public void AnOrdersChestLeadsFromTheBoardToTheAlbum()
    {
        Start(Player with { OnBoard = true });
        Host.ClosePopups();
        var rolls = Rolls;
        var order = GameState.CurrentEpisode!.CurrentLevel!.goals.Single(static goal => goal.rewardsAlbums.Count > 0);
        Parts.GameState.GetRewardsAfterCompleteGoal(order, givingStars: false);
        WaitForPhotos();
        Assert.Equal((rolls + 1, "OrderCompleted"), (Rolls, ReportsOf("album_photo_claimed")[^1]["source_type"]));

        Host.Tap(ChestScreen!.Node.AllBelow<Label>().Single(static label => label.Text == "Album").Node);
        Host.FastForward(TimeSpan.FromSeconds(4));
        // The label on the photo screen leads all the way from the board to the album page, with
        // no popup left over it.
        Assert.Equal((GameScreen.mainMenu, true, false), (GameScreensTranslator.CurrentGameScreen, Page.IsLive, OpenedPopupTracker.anyPopupsOpened));

        RewardDistributor.Grant([new(ItemPack.ALBUM_CHEST, 1)], new(EnumCurrencySourceType.FortuneWheel, EnumCurrencySource.FortuneWheel));
        // A source without a name of its own in the reports, here the fortune wheel, is reported
        // as "Other".
        Assert.Equal("Other", ReportsOf("album_photo_claimed")[^1]["source_type"]);
    }

    [Fact]
    public void TheLastOrdersChestLeavesTheLevelToBeFinished()
    {
        Start(Player with { OnBoard = true });
        Host.ClosePopups();
        var level = GameState.CurrentLevel!;
        // Completed before the reward is granted, so the level is ready to end while the photos
        // are still to be shown.
        level.goals.ForEach(static goal => goal.Completed = true);
        Parts.GameState.GetRewardsAfterCompleteGoal(level.goals.Single(static goal => goal.rewardsAlbums.Count > 0), givingStars: false);
        // Asked for before the photos have appeared, so both screens want to open. The player then
        // leaves for the album, and the goals popup must neither follow nor be lost for good.
        Parts.Gameplay.orders.ShowGoalsPopup();
        WaitForPhotos();
        Host.Tap(ChestScreen!.Node.AllBelow<Label>().Single(static label => label.Text == "Album").Node);
        Host.FastForward(TimeSpan.FromSeconds(4));
        Assert.Equal((true, false), (Page.IsLive, OpenedPopupTracker.anyPopupsOpened));

        Parts.Tabs.SetTab(TabIds.Home);
        Host.FastForward(TimeSpan.FromSeconds(2));
        // Takes the chest from the announcement on the home tab, which would otherwise stand in
        // the way of the board.
        Host.Tap("Collect");
        WaitForPhotos();
        Host.GoToBoard();
        Parts.Gameplay.orders.ShowGoalsPopup();
        Host.FastForward(TimeSpan.FromSeconds(3));
        Host.Tap(Parts.Gameplay.orders.Popup.Node.ReadyButtons(ButtonRole.Continue).Single().Node);
        Host.FastForward(TimeSpan.FromSeconds(3));
        Assert.True(level.Completed);
    }

    [Theory]
    [InlineData("album_chest_basic coins", "coins")]
    [InlineData("album_chest_basic", "")]
    public void ABalanceCanPutChestsIntoAnOrder(string codes, string others)
    {
        Start();
        var season = GameState.currentSeason;
        var episode = season.EpisodeList[0];
        // "album_chest_basic coins" becomes two packs of 2 each. The import has to move the chests
        // to rewardsAlbums and leave the coins in rewardsData; with chests alone rewardsData stays
        // empty.
        ItemPack[] rewards = [.. codes.Split(' ').Select(static code => new ItemPack(code, 2))];
        // The ids are those of an existing level and order, so the import has something to match.
        var order = new GoalConfig { id = episode.levels[0].goals[0].id, rewardItems = rewards };
        var level = new LevelConfig { id = episode.levels[0].id, rewardItems = [new(ItemPack.COINS, 1)], goals = [order] };

        Assert.True(season.ImportEpisodes([new() { title = episode.episodeTitle, levels = [level] }], out var error), error);

        var goal = season.EpisodeList[0].levels[0].goals[0];
        Assert.Equal((2, others), (goal.rewardsAlbums.Single().x, string.Join(' ', goal.rewardsData.Select(static pack => pack.s))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOffersChestsAreOpenedOnce(bool isKilledAtOnce)
    {
        Start();
        Host.ClosePopups();
        var debts = new OfferDebts(Parts.ChestScreen);
        debts.Add(new(), JsonUtil.Deserialize<Slot>("""{"id":"photos","items":[{"id":"item_album_chest_basic","value":2}]}""", default)!);
        // Hands out the chests that Add has recorded as owed. The debt has to be settled along
        // with it, or the next start would pay it again.
        debts.DistributeSavedDebt();
        Host.Frames();
        if (isKilledAtOnce)
        {
            Restart(isKilled: true);
            Start();
            Host.FastForward(TimeSpan.FromSeconds(2));
            // A new instance after the kill finds only what was saved. Two rolls in total mean
            // that the chests were neither lost nor given twice.
            new OfferDebts(Parts.ChestScreen).DistributeSavedDebt();
        }

        Host.Frames(3);
        Assert.Equal(2, Rolls);
    }

    [Fact]
    public void ChestsWonByAMergeWaitForItsTrigger()
    {
        Start();
        Host.ClosePopups();
        var isSeen = false;
        Parts.Get<AlbumsInitializer>().GetChestRewardsAndPrepareScreen(2, SenderAlbumsEvents.SourceOfRewards.Other, fromMerge: true, () => isSeen = true);
        Host.Wait(0.5);
        // The chests are rolled at once, but after a merge their screen stays away until the
        // matching trigger is called.
        Assert.Equal((2, null), (Rolls, ChestScreen));
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum);
        WaitForPhotos();
        Host.ClosePopups();
        Host.Frames(2);
        // The callback has run by the time the photos are closed, and no window is left to block
        // the next one.
        Assert.Equal((true, null), (isSeen, ModalWindowsPriorityManager.CurrentWindow));
    }

    void Complete(AlbumID id)
    {
        Assert.True(Albums.Balances.TryGetAlbumData(id, out var data));
        // Marks the photos as claimed directly in the saved state, without chests or rewards. It
        // has to be saved, because the tests look at the result after a restart.
        Albums.SaveSystem.InitAlbumState(data).photosData.ForEach(static photo => photo.state = PhotoState.Claimed);
        Albums.SaveSystem.Save();
    }

    void StartAgain(int days)
    {
        Restart(TimeSpan.FromDays(days));
        Start();
    }

    void Announce()
    {
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.EnteredHomeTab);
        // Time for the announcement to open, if there is one; callers also use this to show that
        // none comes.
        Host.Wait(0.8);
    }
}
