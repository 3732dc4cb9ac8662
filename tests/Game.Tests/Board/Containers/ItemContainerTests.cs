/*
 * Follows a container through taps, recharging, saving and merging on a row of five cells. Put
 * places a container, whose data a test may change first, and Reload brings it back after an
 * absence. TapTwice does what a player needs for one item, since the first tap selects and the
 * second one drops. Dropped gathers the codes that came out. Tests about time use Quick, which
 * makes a charge take a minute, and let the clock run with Host.Wait.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class ItemContainerTests : ItemsFixture
{
    const int Minute = 60;

    [Fact]
    public void TheSecondTapGivesAnItemForEnergy()
    {
        var container = Put("fr5", static data => data.containerActivationEnergy = 3);
        container.Select(true, Vector2.Zero);
        Assert.Equal((0, 100), (Dropped.Count, ProfileStorage.numEnergy));

        container.Select(true, Vector2.Zero);
        // A Select call with false costs and drops nothing, and it does not undo the selection
        // either: the single call in double mode below gives an item at once, for 2 * 3 energy.
        container.Select(false, Vector2.Zero);
        Assert.Equal((1, 97), (Dropped.Count, ProfileStorage.numEnergy));
        Assert.Equal(container.baseChargeData.capacity - 1, container.itemsReadyToSpawn);

        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Double;
        container.Select(true, Vector2.Zero);
        Assert.Equal((2, 91), (Dropped.Count, ProfileStorage.numEnergy));

        container.SetLockedState(true);
        container.Select(true, Vector2.Zero);
        Assert.Equal(2, Dropped.Count);
    }

    [Fact]
    public void ASavedChargeWithoutItsContentsIsAFullOne()
    {
        // The charge must be in the store before Put makes the container, which picks up what is
        // saved under its id. One charge with no items in it is then read as a full one.
        ContainerDataStorage.SetContainerCharges(100, new(charges: 1, capacity: 0));
        var container = Put("fr5");
        Assert.Equal(container.baseChargeData.capacity, container.itemsReadyToSpawn);
    }

    [Fact]
    public void NothingIsSpentWithoutAnItem()
    {
        ExpectFaults("holds nothing");
        var container = Put("fr5");
        // The same container stands in for any item here, as all that matters is that the other
        // four cells are taken.
        for (var x = 1; x < 5; x++) this[x].SetItem(container);
        var alerts = new List<AlertType>();
        UIPoppingAlert.shown += (_, alert) => alerts.Add(alert);
        TapTwice(container);
        Assert.Equal([AlertType.boardFull], alerts);

        // Frees a cell, so that missing energy and not the full board is what stops the next taps.
        this[1].SetItem(null);
        ProfileStorage.numEnergy = 0;
        var requests = 0;
        CurrencyManager.instance.energySystem.onEnergyRequest += () => requests++;
        TapTwice(container);
        container.useContainerWithoutEnergy = request => requests += 10;
        TapTwice(container);
        // The first attempt adds 1 through the energy system and the second adds 10 through the
        // container's own handler. A sum of 11 shows that the handler is asked in place of the
        // energy system; both together would give 12.
        Assert.Equal(11, requests);

        ProfileStorage.numEnergy = 5;
        TapTwice(Put("fr5", static data => data.containerItems = [], id: 101));
        Assert.Equal((5, 0), (ProfileStorage.numEnergy, Dropped.Count));
        Assert.Equal(container.baseChargeData.capacity, container.itemsReadyToSpawn);
    }

    [Fact]
    public void ATutorialsContainerFirstGivesItsFixedItems()
    {
        // Leaves one possible random drop, so that the item which follows the fixed ones is
        // certain.
        var container = Put("fr4", static data => data.containerItems = [new(data.predefinedItems![1])]);
        container.isFtue = true;
        TapTwice(container);
        container = Reload(container, 1);
        // Reload hands back another container object, so the flag is set on it again. The position
        // in the fixed list is kept under the id and carries on: four drops in all leave it at 3.
        container.isFtue = true;
        for (var i = 0; i < 3; i++) TapTwice(container);
        Assert.Equal(["dr1", "vg1", "vg1", "vg1"], Dropped);
        Assert.Equal(3, ItemContainer.GetContainerPredefinedIndex(container.id));
    }

    /// <summary>A charge takes a minute; the container holds three of them, and one when the game is closed.</summary>
    [Theory]
    [InlineData(10, 1, 50)]
    [InlineData(70, 2, 50)]
    [InlineData(130, 3, 0)]
    [InlineData(5 * 60 * Minute, 3, 0)]
    public void ChargesComeBackWhileTheGameIsClosed(double seconds, int charges, float left)
    {
        var container = Put("fr5", Quick);
        container = Reload(container, seconds);
        Assert.Equal((charges, 5), (container.currentChargeData.charges, container.currentChargeData.capacity));
        // A timer is kept just as long as a charge is missing, so a container with all three has
        // none. With 70 seconds away, one minute pays for the second charge and the other 10
        // seconds leave 50 for the third.
        Assert.Equal(charges < 3, ContainerTimer.PassedOf(container.id) is not null);
        if (left > 0) Assert.Equal(left, container.rechargeTime, 0.5f);
    }

    [Fact]
    public void AnEmptyContainerRestsAndComesBack()
    {
        var emptied = 0;
        var container = Put("fr5", Quick);
        container.containerIsEmpty = () => emptied++;
        // One charge holds five items, so the sixth round finds the container empty. It must
        // neither drop anything nor report the emptying a second time.
        for (var i = 0; i < 6; i++) TapTwice(container);
        Assert.Equal((5, 1, false), (Dropped.Count, emptied, container.hasCapacity));

        Host.Wait(Minute + 0.5);
        Assert.Equal((1, 5), (container.currentChargeData.charges, container.currentChargeData.capacity));
        Host.Wait(2 * Minute);
        Assert.Equal((3, false), (container.currentChargeData.charges, container.CanBoost()));
        Assert.Null(ContainerTimer.PassedOf(container.id));
        Assert.Empty(Errors);
    }

    [Fact]
    public void ALockedContainerDoesNotRecharge()
    {
        var container = Put("fr5", Quick);
        container.SetLockedState(true);
        Host.Wait(2 * Minute);
        Assert.Equal(1, container.currentChargeData.charges);
        container.SetLockedState(false);
        // Two minutes went by under the lock, yet one charge arrives and not three: time spent
        // locked is not made up for afterwards.
        Host.Wait(Minute + 0.5);
        Assert.Equal(2, container.currentChargeData.charges);
    }

    [Fact]
    public void AWaitCanBeShortenedAndBought()
    {
        Remote.Send(("container_speedup_cost_multiplier", "100"));
        var container = Put("fr5", Quick);
        var prices = new List<int>();
        container.SetListenerOnSpeedUpCost((_, price, _) => prices.Add(price));
        // Takes 30 of the 60 seconds off, which should halve the price. The short wait afterwards
        // lets the listener hear the new one.
        container.SpeedUp(30);
        Host.Wait(0.1);
        Assert.Equal((int)Math.Round(container.speedUpCost / 2.0), prices[^1], 1.0);

        var gems = CurrencyManager.instance.gemsSystem.balance - prices[^1];
        var paid = false;
        container.Recharge(isPaid => paid = isPaid);
        Host.Wait(0.1);
        Assert.Equal((true, gems, 2), (paid, CurrencyManager.instance.gemsSystem.balance, container.currentChargeData.charges));

        // The booster's seconds are taken off while the timers stand still, so no charge arrives
        // until UnpauseChargeTimers is called.
        container.UpdateAndPauseChargesTimers(45);
        Host.Wait(5);
        Assert.Equal(2, container.currentChargeData.charges);
        container.UnpauseChargeTimers(true);
        Host.Wait(10.5);
        Assert.Equal(3, container.currentChargeData.charges);
    }

    /// <summary>
    /// The items of both containers and of the new charge are added up and dealt out again in
    /// fives. In the first row that is 2 for a, 5 + 5 for b and 5 new ones, 17 in all: four
    /// charges, of which the current one holds 2. An exact multiple such as 15 gives three charges
    /// with a full current one, not a fourth that is empty.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 2, 5, 4, 2)]
    [InlineData(1, 5, 1, 5, 3, 5)]
    [InlineData(0, 0, 0, 0, 1, 5)]
    public void MergedContainersKeepWhatTheyHadLeft(int chargesA, int capacityA, int chargesB, int capacityB, int charges, int capacity)
    {
        var (a, b) = (Put("fr5", Quick), Put("fr5", Quick, id: 101));
        a.SetupCharges(new(chargesA, capacityA));
        b.SetupCharges(new(chargesB, capacityB));
        var merged = ItemContainer.CalculateCharge(a, b, new(1, 5));
        Assert.Equal((charges, capacity), (merged.charges, merged.capacity));

        // Charges above the recharge limit are kept until they are used.
        a.SetupCharges(merged);
        Assert.Equal(Math.Max(3, charges), Reload(a, 600).currentChargeData.charges);
    }

    [Fact]
    public void OneContainerEmptiesItselfUntilTheBoardIsFull()
    {
        var container = Put("fr5", static data =>
        {
            Quick(data);
            data.itemType = ItemType.autoSpawnContainer;
        });
        // Occupies the cell of every drop, since the board would otherwise not fill up. The four
        // cells beside the container then limit it to four drops, and none of them costs energy.
        container.onSpawnItem += (_, cell) => cell.SetItem(container);
        Host.Wait(5);
        Assert.Equal((4, 100), (Dropped.Count, ProfileStorage.numEnergy));
    }

    [Fact]
    public void ContainersTakeNoMemoryWhileTheyShowAndWait()
    {
        Put("fr5");
        var resting = Put("fr5", Quick, id: 101);
        resting.SetListenerOnSpeedUpCost(static (_, _, _) => { });
        while (resting.hasCapacity) resting.ReduceContainerCapacity();
        // Allocations made once at the start have to be over before measuring. The emptied
        // container keeps its timer and its price listener busy during the measured seconds, which
        // must allocate nothing at all.
        Host.Wait(2);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Host.Wait(2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    static void Quick(ItemData data)
    {
        data.containerCooldown = Minute;
        // Charges come back up to three, and each one holds five items.
        data.chargeData = new(3, 5);
    }
}
