/*
 * Plays the rewarded videos through the real screens: energy, chests, bubbles, containers and the
 * end of a level. StartWithAds brings the game up with chosen remote values, then a test opens a
 * screen, taps the button for the video and either breaks the ad off or sees it through with
 * Collect. Results are read from ProfileStorage, the scene and the reports. Most waits are
 * simulated seconds that let popups and ads open or close before the next tap.
 */
using Kestova.Ads;
using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>The videos as a player meets them.</summary>
public sealed class VideosInGameTests : AdsFixture
{
    MainSceneParts Scene => Stage.Root.GetBelow<MainScene>()!.parts;

    [Fact]
    public void EnergyComesOnlyForAWholeVideoAndTheMusicGoesOnEitherWay()
    {
        // A threshold of -1 puts the video on offer here without first using up energy.
        StartWithAds(new() { OnBoard = true, Values = { ["energy_for_rv_threshold"] = -1 } });
        var music = SoundController.PlayIntro(Tracks.CobbleFordIntro)!;
        var energy = ProfileStorage.numEnergy;
        Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
        Pass(1);

        Tap("Watch");
        // The position serves as a probe for the pause: it has to stand still while the ad is open
        // and move on after it.
        var position = music.Position;
        Pass(2);
        Assert.Equal(position, music.Position);
        // The ad has run for about 2.5 seconds, too short for a reward. The energy stays as it was
        // and the popup stays open for another try.
        Host.PressKey(Key.Escape);
        Pass(3);
        Assert.Equal(energy, ProfileStorage.numEnergy);
        Assert.True(music.Position > position && OpenedPopupTracker.anyPopupsOpened);

        Tap("Watch");
        Collect();
        Assert.Equal(energy + 25, ProfileStorage.numEnergy);
        Assert.False(OpenedPopupTracker.anyPopupsOpened || Stage.Application.IsPaused);
        Assert.Null(Stage.Root.GetBelow<TestAdView>());
    }

    [Theory]
    [InlineData(4, 101, false)]
    [InlineData(5, 100, false)]
    [InlineData(5, 101, true)]
    public void TheEnergyVideoIsForPlayersFromLevelFiveWhoAreShortOfEnergy(int level, int threshold, bool isOffered)
    {
        // Both conditions must hold. Level 4 fails at any threshold, and at level 5 the offer
        // appears between 100 and 101, so the energy has to be below the threshold, not equal to
        // it.
        StartWithAds(new() { Level = level, Values = { ["energy_for_rv_threshold"] = threshold } });
        Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
        Pass(1);

        Assert.Equal(isOffered, Stage.Root.Find("Video pack")!.IsLive);
    }

    [Theory]
    [InlineData("""["rewarded_video"]""", 1)]
    [InlineData("[]", 0)]
    public void AVideoCountsAsOfferedOnlyWhenThereIsOne(string formats, int offered)
    {
        StartWithAds(new() { Values = { ["energy_for_rv_threshold"] = -1, ["ad_formats_config"] = formats } });
        Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
        Pass(1);
        // The popup opens in both cases, but with an empty list of formats there is no video to
        // offer and so nothing to count.
        Assert.Equal(offered, Reported("rv_offered").Count());
    }

    [Fact]
    public void AChestCanStillBeDoubledAfterASkippedVideo()
    {
        StartWithAds();
        List<bool> claims = [];
        var source = new EnumCurrencySourceDataContainer(EnumCurrencySourceType.Chest, EnumCurrencySource.Custom);
        var loot = new[] { new ItemPack("coins", 50) }.ConvertItemPackListToChestsItems();
        // The callback notes which claim it is: false for the plain loot, true for the doubled
        // one. The skipped video leaves a single false, and the second try adds only the true.
        Scene.ChestScreen.Show(ChestClaimType.Star, loot, source, (isSecond, _) => claims.Add(isSecond), null, "", "");
        Pass(5);

        Tap("Double for a video");
        Watch(1);
        Pass(1);
        Assert.Equal([false], claims);

        Tap("Double for a video");
        Collect();
        Pass(5);
        Assert.Equal([false, true], claims);
        Assert.False(Scene.ChestScreen.IsShown);
    }

    [Fact]
    public void ABubbleWaitsForItsVideoAndIsFreedByIt()
    {
        StartWithAds(new() { OnBoard = true });
        var item = Put("dr4", isBubble: true);
        Host.Tap(item.Node);
        Pass(1.5);

        Host.Tap("FREE");
        // The ad stays open for over a minute, and the bubble must still be there to be freed. The
        // single report with the source "rv" shows that it did not disappear for another reason
        // meanwhile.
        Pass(70);
        Collect();

        Assert.Equal("rv", Assert.Single(Reported("bubble_drop_disappear"))["source"]);
    }

    [Fact]
    public void AVideoShortensTheWaitOfAContainer()
    {
        // The boost is large enough for one video to end the whole wait of the emptied container.
        StartWithAds(new() { OnBoard = true, Values = { ["container_speedup_boost_seconds"] = 100_000 } });
        var container = (ItemContainer)Put("fr5");
        while (container.hasCapacity) container.ReduceContainerCapacity();
        Host.Tap(container.Node);
        Pass(1.5);

        Host.Tap("FREE");
        Pass(1);
        // Opening the video shortens nothing yet; the capacity comes back only once the video is
        // collected.
        Assert.False(container.hasCapacity);
        Collect();

        Assert.True(container.hasCapacity);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(6, 2)]
    public void ALevelEndsAfterItsVideoAndPaysTwiceForAWholeOne(double seconds, int copies)
    {
        StartWithAds(new() { OnBoard = true });
        var (goals, level) = (Scene.Gameplay.goalsController, GameState.CurrentLevel!);
        // The goals are completed by hand, so UpdateGoals has to run before the popup can show a
        // finished level.
        foreach (var goal in goals.CurrentGoals) goal.Completed = true;
        goals.UpdateGoals(true);
        Scene.Gameplay.orders.ShowGoalsPopup();
        Pass(2);
        var experience = ProfileStorage.earnedExp;

        Host.Tap(Stage.Root.GetBelow<GoalsPopup>()!.Node.AllBelow<PricedButton>().Last(static button => button.IsRunning).Node);
        Watch(seconds);

        // The level moves on after 1 second as well as after 6. Only the experience differs: once
        // the reward for the broken-off video, twice for the whole one.
        Assert.Equal((7, copies * level.rewardsExp), (ProfileStorage.numLevels, ProfileStorage.earnedExp - experience));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterARestartInTheMiddleOfAnAdNothingIsReportedTwice(bool usesMaximiser)
    {
        StartWithAds(new() { Values = { ["yieldmark_enabled"] = usesMaximiser } });
        Request();
        Pass(1);
        RestartInsideProgram();
        // Longer than a whole ad, so an ad or timer left over from before the restart would show
        // itself here.
        Pass(7);
        Assert.Null(Stage.Root.GetBelow<TestAdView>());
        Assert.False(InterruptiveOverlay.isActive || Stage.Application.IsPaused);

        List<string> tracked = [];
        Mediation.Tracked += (name, _) => tracked.Add(name);
        // Taken after the restart, so that only what the following request adds is counted.
        var (loads, reports) = (RewardedUnit.Loads, Reports.Events.Count);
        Request();
        Watch();
        CurrencyManager.instance.coinsSystem.AddCoins(5, EnumCurrencySourceType.Chest, EnumCurrencySource.Custom, "test");

        Assert.Equal([true], Answers);
        Assert.Equal(loads + 1, RewardedUnit.Loads);
        Assert.Equal(["rv_used", "ad_impression"], Reports.Events.Skip(reports).Where(static name => name is "rv_used" or "ad_impression"));
        // Handlers that survived the restart would double these entries. The coins are added for
        // the same reason: their transaction goes to the tracker by another way than the ad.
        Assert.Equal(["ad_view", "virtual_resource_transaction"], tracked);
    }

    /// <summary>The first field is full, so the item takes the place of another.</summary>
    Item Put(string code, bool isBubble = false)
    {
        var cell = Scene.Board.GetCells()[2, 4]!;
        // Read before the sale, which takes the old item off the board; the new item needs the
        // same parent.
        var layer = cell.item!.Node.Parent!;
        Scene.Gameplay.itemInformation.Sell(cell.item);
        // Cloned so that the item on the board does not share its data with the resources pack.
        var data = ResourcesPack.instance.GetItemObjectByCode(code)!.currentItemData.Clone();
        var item = Scene.GameState.AddItem(data, false, cell, true, layer, isItBubble: isBubble)!;
        Pass(1);
        Host.ClosePopups();
        return item;
    }

    void Tap(string name)
    {
        Host.Tap(Stage.Root.Find(name)!);
        // Gives the tapped popup or ad time to open.
        Pass(0.5);
    }

    void Collect()
    {
        // Six seconds see the test ad through to its "Go on" button, and the two after the tap let
        // the reward and the screens settle. Without an open ad the lookup fails the test.
        Pass(6);
        Host.Tap(Stage.Root.GetBelow<TestAdView>()!.Node.Find("Go on")!);
        Pass(2);
    }
}
