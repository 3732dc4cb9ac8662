/*
 * Plays a chest through its life on a simulated board and clock, from the tap that starts its
 * opening to the last item it gives. A test lays out one row of item codes with Begin and fetches
 * the chest with Chest, which looks it up by column again at every call. Time then passes either
 * in frames, through Wait, or as an absence, through Return. Because Return loads the board anew,
 * the tests look the chest up again after it instead of using one they held before.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

/// <summary>The chest "cc1" takes ten minutes to open, or ten gems, and holds five things.</summary>
public sealed class ChestTests : ContainerFixture
{
    [Fact]
    public void IsOpenedAndEmptiedByTaps()
    {
        Begin("cc1 . . . . .");
        var chest = Chest();
        chest.Select(true, default);
        Assert.False(chest.openInProgress);

        // The chest is already selected, so Tap makes a single further Select call here, and that
        // one starts the opening. The three taps after it must change nothing while the chest is
        // still opening.
        Tap(chest);
        Assert.True(chest.openInProgress);
        Tap(chest, 3);
        Assert.Equal("cc1 . . . . .", Read());

        // Wait runs 600 * 3 + 1 = 1801 frames of a third of a second, which ends just past the ten
        // minutes. Four taps then leave one item and one free cell, and the fifth fills that cell
        // and takes the chest off the board.
        Wait(600);
        Tap(chest, 4);
        Assert.Equal((1, "cc1"), (chest.itemsReadyToSpawn, At(0).GetItemCode()));
        Tap(chest);
        Assert.Equal(5, Game.fieldItems.Count);
        Assert.DoesNotContain("cc1", Read());
    }

    [Fact]
    public void GivesNothingOnAFullBoard()
    {
        // Both cells are taken, so a tap on the open chest has nowhere to put an item and must not
        // use one up.
        Begin("cc1 vg1");
        Chest().TryOpenChest();
        Wait(600);
        Tap(Chest(), 2);
        Assert.Equal(5, Chest().itemsReadyToSpawn);
    }

    /// <summary>
    /// The wait left loses its fraction: 600 - 250.5 is 349.5 and is given as 349. It stops at 0
    /// however long the absence was.
    /// </summary>
    [Theory]
    [InlineData(0, true, 600)]
    [InlineData(250.5, true, 349)]
    [InlineData(599, true, 1)]
    [InlineData(600, false, 0)]
    [InlineData(36_000, false, 0)]
    public void OpensWhileTheGameIsClosed(double away, bool isOpening, float secondsLeft)
    {
        Begin("cc1 . .");
        Chest().TryOpenChest();
        Return(away);
        Assert.Equal((isOpening, secondsLeft), (Chest().openInProgress, Chest().currentTimeToOpen));
    }

    [Fact]
    public void OpensWhileTheWindowIsAside()
    {
        Begin("cc1 . .");
        Chest().TryOpenChest();
        // The clock moves an hour without a single frame, and the value is read straight after the
        // pause ends, so resuming itself has to make up for the lost time.
        Stage.Application.Pause(true);
        Host.Time.Advance(TimeSpan.FromHours(1));
        Stage.Application.Pause(false);
        Assert.Equal(0, Chest().currentTimeToOpen);
    }

    [Fact]
    public void KeepsWhatIsLeftInIt()
    {
        Begin("cc1 . . . .");
        Chest().TryOpenChest();
        Return(600);
        Tap(Chest(), 2);
        // This absence is longer than a whole opening, so it would show if the emptied places were
        // refilled or the chest began to open again.
        Return(3600);
        Assert.Equal((0, 3), (Chest().currentTimeToOpen, Chest().itemsReadyToSpawn));
    }

    /// <summary>Common chests can be stored on one field and taken out on another.</summary>
    [Theory]
    [InlineData(100, true, 400)]
    [InlineData(600, false, 0)]
    public void GoesOnOpeningOnAnotherField(int waited, bool isOpening, float secondsLeft)
    {
        Begin("cc1 . .");
        Chest().TryOpenChest();
        Return(waited);
        var stored = new UIInventoryItem(Chest());
        Game.ItemToInventory(Chest(), 0);

        // Time in the inventory counts as well: 100 seconds on the first field and 100 on the way
        // to the second leave 400 of the 600.
        Return(100, "21");
        var chest = (ItemFiniteContainer)Game.GetItemFromInventory(stored)!;
        Assert.Equal((isOpening, secondsLeft), (chest.openInProgress, chest.currentTimeToOpen));
    }

    /// <summary>
    /// With the limit on, a chest that is opening blocks the next one. A locked first chest does
    /// not open and so blocks nothing. An exception helps the chest that wants to open, which is
    /// why listing cc2 lets it through and listing cc1 does not.
    /// </summary>
    [Theory]
    [InlineData(false, "[]", "cc1", true)]
    [InlineData(true, "[]", "cc1", false)]
    [InlineData(true, "[]", "L:cc1", true)]
    [InlineData(true, """["cc2"]""", "cc1", true)]
    [InlineData(true, """["cc1"]""", "cc1", false)]
    public void MayHaveToWaitForAnother(bool isLimited, string exceptions, string first, bool opens)
    {
        Remote.Send(("limited_chest_opening", $"{isLimited}"), ("limited_chest_opening_exceptions", exceptions));
        Begin($"{first} cc2 .");
        Chest().TryOpenChest();
        Assert.Equal(opens, Chest(1).TryOpenChest());
    }

    /// <summary>
    /// The full price of 10 gems shrinks with the time left and is rounded up: after 330 seconds
    /// 270 are left, which makes 4.5 and so 5 gems. The percentage is applied before the rounding,
    /// as half of 5 gives 3. A free amount covers its own limit: a price of 5 is free up to 5 gems,
    /// and 30 seconds are free where 31 still cost 1.
    /// </summary>
    [Theory]
    [InlineData(0, 100, "gems", 0, 10)]
    [InlineData(300, 100, "gems", 0, 5)]
    [InlineData(330, 100, "gems", 0, 5)]
    [InlineData(590, 100, "gems", 0, 1)]
    [InlineData(300, 50, "gems", 0, 3)]
    [InlineData(300, 100, "gems", 5, 0)]
    [InlineData(569, 100, "time", 30, 1)]
    [InlineData(570, 100, "time", 30, 0)]
    public void IsCheaperTheLessTimeIsLeft(int waited, int percent, string rule, int freeUpTo, int price)
    {
        Remote.Send(
            ("container_speedup_cost_multiplier", $"{percent}"),
            ("container_speedup_free_config", $$"""{"valueType":"{{rule}}","amount":{{freeUpTo}}}"""));
        Begin("cc1 .");
        Chest().TryOpenChest();
        Return(waited);
        (int, bool)? told = null;
        Chest().SetListenerOpenTimerUpdate((price, isEnergy) => told = (price, isEnergy));
        Chest().CalculateAndSendOpenTimer();
        Assert.Equal((price, false), told);
    }

    [Theory]
    [InlineData(100, true, 95)]
    [InlineData(4, false, 4)]
    public void OpensAtOnceForItsPrice(int gems, bool isPaid, int gemsLeft)
    {
        Begin("cc1 .");
        Chest().TryOpenChest();
        Return(300);
        // Spends the surplus so that exactly the wanted number of gems remains. Half the wait is
        // over, so the price is 5: 100 gems become 95, and 4 are too few and stay untouched.
        CurrencyManager.instance.gemsSystem.SpendGems(ProfileStorage.numGems - gems, static _ => { }, "", default, null);
        bool? answer = null;
        Chest().Recharge(paid => answer = paid);
        Host.Frames(2);
        Assert.Equal((isPaid, gemsLeft, !isPaid), (answer, ProfileStorage.numGems, Chest().openInProgress));
    }

    [Theory]
    [InlineData(100, 500)]
    [InlineData(600, 0)]
    [InlineData(5000, 0)]
    public void IsBroughtForwardByABooster(int seconds, int secondsLeft)
    {
        Begin("cc1 .");
        var chest = Chest();
        chest.TryOpenChest();
        Assert.True(chest.CanBoost());
        chest.UpdateAndPauseChargesTimers(seconds);
        chest.UnpauseChargeTimers(silent: true);
        Host.Wait(0.5);
        Assert.InRange(chest.currentTimeToOpen, secondsLeft - 2, secondsLeft);

        // No time passes in this reload, so the shortened wait can only have come from what was
        // saved.
        Return(0);
        Assert.InRange(Chest().currentTimeToOpen, secondsLeft - 2, secondsLeft);
    }

    [Fact]
    public void LeavesNothingBehindInTheStore()
    {
        Begin("cc1 . . .");
        var (chest, id) = (Chest(), Chest().id);
        chest.TryOpenChest();
        Return(600);
        Tap(Chest());
        Game.RemoveItem(Chest());
        Assert.Equal((false, null), (TimerManager.GetTimer(id, out _), ContainerDataStorage.GetContainerCharges(id)));
    }

    ItemFiniteContainer Chest(int x = 0) => (ItemFiniteContainer)At(x);
}
