/*
 * Pays the player in various ways while listeners throw, and checks that each payment arrives in
 * full and is still there after the game is killed. Most tests take a copy of Owned, add what the
 * payment should bring, trigger it and hand the expected values to AssertKept, which compares them
 * before and after a restart. Listeners are broken only after the setup, so that their faults hit
 * the payment itself. Scene is looked up on each use and so leads to the new scene after a
 * restart.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

/// <summary>Everything that is paid stays paid, once, whatever its listeners throw. Purchases are in <see cref="ExactlyOnceTests"/>.</summary>
public sealed class PaymentsTests : GameFixture
{
    public PaymentsTests() : base(keepsData: true)
    {
        // The fault has to be announced before any listener throws it, since these tests provoke
        // it deliberately.
        ExpectFaults("The listener is broken.");
        StartGame(new() { Level = 4, OnBoard = true });
        // Clears the open items off the board to make room for those the tests put there. FindAll
        // returns a list of its own, so removing items doesn't disturb the loop.
        foreach (var item in Scene.gameState.fieldItems.FindAll(static item => !item.isLocked && !item.isBoxed)) TutorialOccasion.Remove(Host, item);
    }

    /// <summary>
    /// Read from the profile and the rewards box and not from the scene, so it works across
    /// restarts. The tuple is a value: changing a copy of it leaves the real amounts alone.
    /// </summary>
    static (int Coins, int Gems, int Experience, int InBox) Owned => (
        ProfileStorage.numCoins, ProfileStorage.numGems, ProfileStorage.earnedExp, RewardsBox.GetMainFieldRewards().items.Count);

    GameplayScene Scene => Stage.Root.GetBelow<GameplayScene>()!;

    [Fact]
    public void AReward()
    {
        BrokenListeners.Add();
        // Energy isn't part of Owned, so it is noted and checked on its own, before AssertKept
        // restarts the game.
        var (expected, energy) = (Owned, ProfileStorage.numEnergy);
        (expected.Coins, expected.Gems, expected.InBox) = (expected.Coins + 7, expected.Gems + 10, expected.InBox + 1);
        RewardDistributor.Grant([new("gems", 10), new("coins", 7), new("energy", 20), new("vg3", 1)], RewardOrigin.Unknown);
        Assert.Equal(energy + 20, ProfileStorage.numEnergy);
        AssertKept(expected);
    }

    [Fact]
    public void AnOrder()
    {
        TutorialOccasion.MakeOrderReady(Host);
        Host.Wait(1);
        BrokenListeners.Add();
        Scene.goalsController.onGoalsUpdated += static _ => BrokenListeners.Throw();
        var order = Scene.goalsController.CurrentGoals.Find(static order => order.Ready)!;
        var expected = Owned;
        expected.Experience += order.rewardsExp;
        foreach (var pack in order.rewardsData) Add(ref expected, pack);
        Assert.True(Scene.goalsController.CompleteGoal(order.id, givingStars: true));
        AssertKept(expected);
        // AssertKept has restarted the game, so the order is looked up again by its id. This shows
        // that its completion was saved along with the payment.
        Assert.True(Scene.goalsController.CurrentGoals.Find(known => known.id == order.id)!.Completed);
    }

    [Fact]
    public void TheLogSaysWhatEachPaymentGaveAndWhy()
    {
        List<string> lines = [];
        // Splitting at the mark and skipping the first piece drops whatever stands before it, and
        // a line without the mark adds nothing. One log text may hold several payments.
        void Note(LogLine line) => lines.AddRange(line.Text.Split("[Payment] ").Skip(1));
        Log.Written += Note;
        try
        {
            TutorialOccasion.MakeOrderReady(Host);
            Host.Wait(1);
            BrokenListeners.Add();
            var order = Scene.goalsController.CurrentGoals.Find(static order => order.Ready)!;
            // Gives the order known rewards so that the whole line can be compared. Only the
            // experience is taken from the order as it was.
            order.ImportRewards([new("coins", 7), new("vg3", 1)], out _);
            Assert.True(Scene.goalsController.CompleteGoal(order.id, givingStars: true));
            var coins = ProfileStorage.numCoins;
            Assert.Equal([$"order {order.id}: experience +{order.rewardsExp}, coins +7 = {coins}, vg3 +1 in the rewards box"], lines);

            lines.Clear();
            // A handler that returns false means that the reward can't be paid now. The pack is
            // noted as owed while the gems beside it are paid, and registering a handler that
            // returns true settles the debt, which gives the second line.
            RewardDistributor.Register(RewardType.NoAds, static (_, _) => false);
            var letter = new RewardOrigin(EnumCurrencySourceType.Mail, EnumCurrencySource.Mail) { cause = "letter 5" };
            RewardDistributor.Grant([new("no_ads", 1), new("gems", 2)], letter);
            RewardDistributor.Register(RewardType.NoAds, static (_, _) => true);
            Assert.Equal(
                [$"letter 5 Mail: no_ads 1 owed until its feature can pay it, gems +2 = {ProfileStorage.numGems}", "owed for letter 5 Mail: no_ads +1"], lines);
        }
        finally
        {
            // The event outlives this test, so the handler is removed even if an assertion fails.
            Log.Written -= Note;
        }
    }

    [Fact]
    public void ALevel()
    {
        var level = GameState.CurrentLevel!;
        // The orders are only marked as completed, without paying for them, so that the expected
        // values need to contain just the level's own rewards.
        foreach (var order in level.goals) order.Completed = true;
        BrokenListeners.Add();
        Scene.gameState.CompleteLevelEvent += static _ => BrokenListeners.Throw();
        var expected = Owned;
        expected.Experience += level.rewardsExp;
        foreach (var pack in level.rewardsData) Add(ref expected, pack);
        Scene.orders.CompleteLevel(doubleReward: false);
        AssertKept(expected);
        // The game began with 4 levels and was started again without a level being given, so the 5
        // comes from the save.
        Assert.Equal(5, ProfileStorage.numLevels);
    }

    [Fact]
    public void AnItemFromTheRewardsBox()
    {
        RewardsBox.AddRewardItem("pottery", 3, FieldGroup.CreateCommon());
        var expected = Owned;
        // The item moves from the box to the board, so the box must hold one less, and after the
        // restart exactly one such item must lie on the board. It may be neither lost nor doubled.
        expected.InBox--;
        Scene.rewardsBox.dropItem += static (_, _, _) => BrokenListeners.Throw();
        Scene.gameState.itemAdded += static _ => BrokenListeners.Throw();
        Host.Tap(Scene.rewardsBox.Node);
        AssertKept(expected);
        Assert.Single(Scene.gameState.fieldItems, static item => item.itemData is { ChainName: "pottery", Order: 3 });
    }

    [Fact]
    public void AnItemThatIsUsedUp()
    {
        var item = (ItemConsumable)TutorialOccasion.Put(Host, "gems", 2);
        item.onConsumption += static _ => BrokenListeners.Throw();
        var expected = Owned;
        // The item is selected twice in a row, but its value is expected once.
        expected.Gems += item.consumableValue;
        item.Select(true, default);
        item.Select(true, default);
        AssertKept(expected);
    }

    [Fact]
    public void AChestThatIsOpenedForGems()
    {
        var chest = (ItemFiniteContainer)TutorialOccasion.Put(Host, nameof(ChainType.chestClassic), 2);
        chest.TryOpenChest();
        var gems = ProfileStorage.numGems;
        // The callback throws after the gems are taken. The chest must still leave its opening
        // state, or the player would have paid for nothing.
        chest.Recharge(static _ => BrokenListeners.Throw());
        Host.Wait(1);
        Assert.Equal((true, false), (ProfileStorage.numGems < gems, chest.openInProgress));
    }

    /// <summary>
    /// Works out what a pack should change in Owned. Kinds that Owned doesn't track, such as
    /// energy, leave it as it is.
    /// </summary>
    static void Add(ref (int Coins, int Gems, int Experience, int InBox) owned, ItemPack pack)
    {
        if (pack.Kind is RewardType.Coins) owned.Coins += pack.x;
        else if (pack.Kind is RewardType.Gems) owned.Gems += pack.x;
        else if (pack.Kind is RewardType.Item) owned.InBox++;
    }

    /// <summary>
    /// Compares at once, then lets two seconds pass before the kill, so that a late second payment
    /// would show in the comparison after the restart. Callers must not use objects of the old
    /// scene afterwards.
    /// </summary>
    void AssertKept((int Coins, int Gems, int Experience, int InBox) expected)
    {
        Assert.Equal(expected, Owned);
        Host.Wait(2);
        Restart(isKilled: true);
        StartGame(new() { OnBoard = true });
        Assert.Equal(expected, Owned);
    }
}
