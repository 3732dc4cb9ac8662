/*
 * Whole lucky wheels are played here, from their welcome to their payout, with kills, restarts and
 * time away in between. Start sets up a plan with two milestones and two coin pools, and the tests
 * then spin through the host and compare coins, gems, energy and tokens with the saved wheel data.
 * Amounts in the pools differ from slot to slot, so a payment shows which slot was won. The
 * analytics reader belongs to the test, so its reports add up over restarts and can prove that a
 * wheel ended once.
 */
using Kestova.Game.Albums;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A wheel a day from Monday at six. Its slots pay coins, each another amount, and its milestones gems and a chest.</summary>
public sealed class LuckyWheelTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// The first milestone pays the gems. Each token left at the end of a wheel is changed into
    /// this much energy.
    /// </summary>
    const int MilestoneGems = 40, EnergyPerToken = 10;

    readonly AnalyticsReader reports = new();

    static int Tokens => CurrencyManager.instance.eventTokenSystem.currentAmount;

    /// <summary>
    /// Asks the host at each use, so it follows the game that runs after a Restart.
    /// </summary>
    LuckyWheelSaveData Wheel => Host.Wheel().Save.Data;

    [Fact]
    public void AWheelRunsFromItsAnnouncementToTheNextOne()
    {
        Start();
        Host.Tap("Play");
        Pass(2);
        var (view, coins, gems) = (Shown<LuckyWheelScreenView>()!, ProfileStorage.numCoins, ProfileStorage.numGems);
        Assert.Equal(1, Tokens);

        coins += SpinAndReadSlot(view);
        // The one free token is spent, so this spin must change nothing.
        Host.SpinWheel();
        Assert.Equal((coins, 0, 1), (ProfileStorage.numCoins, Tokens, Wheel.usedSpins));

        CurrencyManager.instance.eventTokenSystem.AddEventTokens(5, EventTokenEarnData.CurrencySource.orders);
        Pass(1);
        // The second spin reaches the first milestone, and the slots change from the poor pool to
        // the rich one, whose amounts start at 101.
        coins += SpinAndReadSlot(view);
        Assert.All(Wheel.rewards, static slot => Assert.True(slot.itemPack.x > 100));
        // A reached milestone pays when it is tapped, not at the spin. The second tap must not pay
        // the gems again.
        for (var tap = 0; tap < 2; tap++)
        {
            Host.Tap(view.ProgressBar.GetMilestoneTransform(0));
            Pass(1);
        }

        // The milestones count all spins of the wheel, so this third one reaches the chest. Of the
        // five added tokens three remain.
        coins += SpinAndReadSlot(view);
        Assert.Equal((coins, gems + MilestoneGems, 3), (ProfileStorage.numCoins, ProfileStorage.numGems, Tokens));

        var energy = ProfileStorage.numEnergy;
        Host.StayAway(TimeSpan.FromDays(1));
        Pass(3);
        // The three tokens left become 30 energy as the wheel ends.
        Assert.Equal((energy + 3 * EnergyPerToken, false), (ProfileStorage.numEnergy, view.IsShown));
        Host.Tap("Collect");
        Pass(2);
        Assert.True(Stage.Root.GetBelow<ChestClaimPopup>()!.IsShown);
        // The wheel stays in its payout state while the chest is still being claimed, and the next
        // one begins only after that.
        Assert.Equal(LuckyWheelState.FinishRewards, Wheel.state);

        Pass(10);
        Assert.NotNull(Shown<LuckyWheelWelcomeView>());
        Assert.Equal((2, 0, 1), (Wheel.attempt, Wheel.usedSpins, Tokens));
        // The report gives two milestones, three spent tokens and five earned from orders. The
        // free token is not among the earned ones.
        var report = Assert.Single(Reports("activity_complete"));
        Assert.Equal<object>(
            [2, 3, """{"o":5,"sj":0,"ws":0,"dc":0}"""],
            [report["completion_result"], report["activity_currency_spent"], report["activity_currency_earned"]]);
        Assert.Equal([1, 2], Reports("activity_distribute").Select(static data => (int)data["activity_variant_atmpt"]));
    }

    /// <summary>
    /// The second spin is saved together with its reward only near its end: after 5 seconds neither
    /// is kept, after 5.7 both are.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 0)]
    [InlineData(5.7, 1)]
    public void AKilledGameHasBothTheSpinAndItsRewardOrNeither(double seconds, int spins)
    {
        Start();
        var (view, coins) = (Host.OpenWheel(tokens: 2), ProfileStorage.numCoins);
        Host.SpinWheel();
        coins += Wheel.rewards[view.Roulette.SlotUnderPointer].itemPack.x;
        // The second spin reaches the milestone and replaces the slots, so the old ones are kept
        // to look up what was won.
        var slots = Wheel.rewards;
        Host.Tap(view.SpinButton);
        Host.Wait(seconds);
        coins += spins * slots[view.Roulette.SlotUnderPointer].itemPack.x;

        Restart(isKilled: true);
        Start();

        // One token is free and two are added, so one spin leaves two and another leaves one. The
        // milestone moves on only with the second spin.
        Assert.Equal((coins, 2 - spins, 1 + spins, spins), (ProfileStorage.numCoins, Tokens, Wheel.usedSpins, Wheel.currentMilestone));
    }

    [Fact]
    public void ASpinThatOutlastsTheWheelIsPaidBeforeItEndsOnce()
    {
        Start();
        var (view, coins) = (Host.OpenWheel(), ProfileStorage.numCoins);
        Host.Tap(view.SpinButton);
        // The wheel's day ends while it is still turning. Neither that nor the Escape key may
        // close the screen before the spin is paid.
        Host.StayAway(TimeSpan.FromDays(1));
        Host.PressKey(Key.Escape);
        Pass(3);
        Assert.True(view.IsShown);

        Pass(6);

        Assert.NotNull(Shown<LuckyWheelFinishView>());
        Assert.Equal(coins + Wheel.rewards[view.Roulette.SlotUnderPointer].itemPack.x, ProfileStorage.numCoins);
        Assert.Equal(1, Assert.Single(Reports("activity_complete"))["activity_currency_spent"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWheelThatIsFoundEndedPaysOnceThoughTheGameIsKilledAtItsPopup(bool isDateDamaged)
    {
        // Only the damaged row reports this fault, so it is allowed and not demanded.
        AllowFaults("Saved date has error: never");
        Start(piggyBank: true);
        Host.OpenWheel(tokens: 2);
        Host.SpinWheel(2);
        // Gems are read after both spins, which shows that the reached milestone is still unpaid.
        // One of three tokens is left and gives the expected energy.
        var (gems, energy) = (ProfileStorage.numGems, ProfileStorage.numEnergy);
        if (isDateDamaged) Wheel.endDate = "never";
        // The changed date exists only in memory until this call. Without it the restart would
        // find the old date.
        Host.Wheel().Save.SaveState();

        Restart(TimeSpan.FromDays(isDateDamaged ? 0 : 1));

        // Only one window opens at a start, and the payout goes before an offer.
        Start(piggyBank: true);
        Assert.NotNull(Shown<LuckyWheelFinishView>());
        // The kill comes while the finish window is open and nothing has been tapped. The next
        // start must go on to wheel 2 without losing or repeating the payout.
        Restart(isKilled: true);
        Start();
        Host.Tap("OK");
        Pass(1);

        Assert.Equal((gems + MilestoneGems, energy + EnergyPerToken), (ProfileStorage.numGems, ProfileStorage.numEnergy));
        Assert.Equal((LuckyWheelState.Active, 2), (Wheel.state, Wheel.attempt));
        Assert.Single(Reports("activity_complete"));
    }

    [Fact]
    public void ThePayoutIsSeenBeforeItsAlbumChestAndRisesAtTheTap()
    {
        Start(chest: ItemPack.ALBUM_CHEST);
        // Four tokens and the free one allow three spins, which reach the album chest and leave
        // two tokens to change into energy.
        Host.OpenWheel(tokens: 4);
        Host.SpinWheel(3);
        Host.ClosePopups();
        var shown = ProfileStorage.numEnergy;
        // The variable follows what the game announces, while ProfileStorage holds what is saved.
        // Their difference shows that the energy is stored at once but announced only at the tap
        // on Collect.
        CurrencyManager.instance.energySystem.onEnergyUpdated += energy => shown = energy;
        Host.StayAway(TimeSpan.FromDays(1));
        Pass(10);
        Assert.Null(Stage.Root.GetBelow<AlbumChestOpenScreen>());
        Assert.NotEqual(ProfileStorage.numEnergy, shown);

        Host.Tap("Collect");
        Pass(9);
        Assert.Equal(ProfileStorage.numEnergy, shown);
        Assert.True(Stage.Root.GetBelow<AlbumChestOpenScreen>()!.ContinueBtnReady);
        // Collecting is not the end: the state lasts until the album chest is closed, and only
        // then the next wheel welcomes the player.
        Assert.Equal(LuckyWheelState.FinishRewards, Wheel.state);

        Host.Tap("Continue");
        Pass(2);
        Assert.NotNull(Shown<LuckyWheelWelcomeView>());
    }

    [Fact]
    public void AWheelKeepsItsTimeWhenThePlanBecomesShorter()
    {
        // The end date is set when the wheel starts and then read from the save, so a plan cut
        // from 192 to 6 hours can't move it.
        Start(hours: 8 * 24);
        var end = Wheel.endDate;
        Restart();
        Start(hours: 6);
        Assert.Equal((LuckyWheelState.Active, end), (Wheel.state, Wheel.endDate));
    }

    [Fact]
    public void AWheelThatEndsBehindAnotherPopupPaysWhenThatCloses()
    {
        Start();
        // The info popup is open when the day ends. The finish window has to wait for it and may
        // not open on top.
        Host.Tap(Host.OpenWheel().InfoButton);
        Pass(1);
        Host.StayAway(TimeSpan.FromDays(1));
        Pass(3);
        Assert.Null(Shown<LuckyWheelFinishView>());

        Host.Tap("Continue");
        Pass(2);

        Assert.NotNull(Shown<LuckyWheelFinishView>());
    }

    [Fact]
    public void AWheelThatEndsAtTheBoardWaitsInTheVillage()
    {
        Start();
        Host.GoToBoard();
        var widget = Stage.Root.GetBelow<LuckyWheelWidgetView>()!;
        Assert.True(widget.isDisplayed);

        Host.StayAway(TimeSpan.FromDays(1));
        Pass(2);
        // At the board the ended wheel must stop its widget and its tokens without opening a
        // window. The payout comes with the return to the village.
        Assert.False(widget is { isDisplayed: true, IsRunning: true } || OpenedPopupTracker.anyPopupsOpened);
        Assert.False(EventTokenDistributionController.isEventAvailable);

        Host.GoToVillage();
        Assert.NotNull(Shown<LuckyWheelFinishView>());
    }

    [Fact]
    public void ReachingTheLevelStartsAWheelWithOnlyOneFreeToken()
    {
        // The plan starts at level 12, so level 11 has no wheel. The level gained at the board
        // takes effect on the way back to the village.
        Start(level: 11);
        Assert.Equal(LuckyWheelState.None, Wheel.state);

        Host.GoToBoard();
        ProfileStorage.numLevels++;
        Host.GoToVillage();
        Host.OpenWheel();
        Host.SpinWheel();
        Restart();
        Start();

        // The free token was spent before the restart. Zero tokens afterwards show that a new
        // start doesn't give another one.
        Assert.Equal((1, 0), (Wheel.usedSpins, Tokens));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheTutorialKeepsTheScreenOpenUntilTheRulesOrTheWheelsEnd(bool runsOut)
    {
        Start(tutorial: true);
        var view = Host.OpenWheel(tokens: 3);
        Pass(1);
        // Neither the info nor the close button may work during the tutorial. It already counts as
        // passed in the save, although the rules have not been shown yet.
        Host.Tap(view.InfoButton);
        Host.Tap(view.GetCloseButton!);
        Pass(1);
        Assert.True(view.IsShown && Wheel.tutorialPassed && Shown<LuckyWheelFTUEPopupView>() is null);

        if (runsOut) Host.StayAway(TimeSpan.FromDays(1));
        else Assert.Equal(2, Host.FollowTutorial());

        Pass(3);
        Assert.False(FTUEManager.hasActiveFtue);
        Assert.NotNull(runsOut ? Shown<LuckyWheelFinishView>() : (FramedPopup?)Shown<LuckyWheelFTUEPopupView>());
    }

    /// <summary>
    /// Makes eight coin rewards with the amounts from first upwards. As no other quality is given,
    /// common fills all eight slots, and none has to repeat.
    /// </summary>
    static object Pool(string poolID, int first) => new
    {
        poolID,
        common = new
        {
            weight = 1,
            rewards = Enumerable.Range(first, 8).Select(static x => new { item = new { s = "coins", x }, levelTo = -1 }),
        },
    };

    void Start(int level = 12, bool tutorial = false, bool piggyBank = false, int hours = 24, string chest = "random_chest_picnic")
    {
        // A milestone names the pool that is used until it is reached, and its spins are counted
        // from the start of the wheel.
        object[] milestones =
        [
            new { poolID = "poor", spins = 2, reward = new { s = "gems", x = MilestoneGems } },
            new { poolID = "rich", spins = 3, reward = new { s = chest, x = 1 } },
        ];
        // One entry for each weekday and 24 hours from six o'clock let the wheels follow each
        // other without a gap.
        var entries = Enum.GetNames<DayOfWeek>().Select(static day => new { id = "daily", day });
        var values = new Dictionary<string, object>
        {
            ["lucky_wheel_schedule"] = new { isActive = true, levelFrom = 12, startDate = "01/01/2020 06:00:00", durationH = hours, entries },
            ["lucky_wheel_config"] = new { records = new[] { new { id = "daily", convertedRate = EnergyPerToken, milestones } } },
            ["lucky_wheel_pools_config"] = new { pools = new[] { Pool("poor", 1), Pool("rich", 101) } },
        };
        if (tutorial) values["ftue_registry"] = """{"ftueList":["FirstV2","CompleteLevelV2","LuckyWheel"]}""";
        // The reader is connected before the game starts, or the reports sent during the start
        // would be lost.
        AnalyticsHub.Connect(reports);
        StartGame(new() { Level = level, PiggyBank = piggyBank, Values = values });
        Pass(1);
    }

    /// <summary>Returns the coins that the slot under the pointer showed.</summary>
    int SpinAndReadSlot(LuckyWheelScreenView view)
    {
        // The slots are taken before the spin, because one that reaches a milestone replaces them
        // with those of the next pool.
        var slots = Wheel.rewards;
        Host.SpinWheel();
        return slots[view.Roulette.SlotUnderPointer].itemPack.x;
    }

    void Pass(double seconds) => Host.FastForward(TimeSpan.FromSeconds(seconds));

    /// <summary>
    /// Gives null both when the popup doesn't exist and when it exists but is hidden.
    /// </summary>
    T? Shown<T>() where T : FramedPopup => Stage.Root.GetBelow<T>() is { IsShown: true } popup ? popup : null;

    /// <summary>
    /// Names and details lie in two lists of the reader, and the same index belongs to the same
    /// report.
    /// </summary>
    IEnumerable<IReadOnlyDictionary<string, object>> Reports(string name) => reports.Details.Where((_, i) => reports.Events[i] == name);
}
