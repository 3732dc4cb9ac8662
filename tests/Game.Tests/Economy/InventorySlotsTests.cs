/*
 * Checks the sale of inventory slots, singly for coins and by the row of six for gems.
 * InventorySlots reads the stored capacity in Init, which must run before prices or offers are
 * read, and writes purchases back to ProfileStorage.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

/// <summary>A player begins with 100 coins and 100 gems.</summary>
public sealed class InventorySlotsTests : ContentFixture
{
    readonly InventorySlots slots = new(new() { slotPrice = [5, 10, 20], slotPriceGems = [3, 4] });

    [Theory]
    [InlineData(0, 6, true, true)]
    [InlineData(47, 47, true, true)]
    [InlineData(48, 48, false, true)]
    [InlineData(49, 49, true, false)]
    [InlineData(53, 53, true, false)]
    [InlineData(54, 54, false, false)]
    public void TheLastRowIsSoldAsAWhole(int stored, int capacity, bool isSlotForSale, bool isRowForSale)
    {
        ProfileStorage.inventoryCapacity = stored;
        slots.Init();
        Assert.Equal((capacity, isSlotForSale, isRowForSale), (InventorySlots.Capacity, slots.IsSlotForSale, slots.IsRowForSale));
    }

    [Fact]
    public void PricesRiseUpToTheLastOne()
    {
        slots.Init();
        slots.BuyRow();
        // The first row cost 3 gems. It raises the next row's price to 4 but leaves the slot price
        // at 5.
        Assert.Equal((12, 97, 5, 4), (InventorySlots.Capacity, ProfileStorage.numGems, slots.SlotPrice, slots.RowPrice));
        for (var i = 0; i < 4; i++) Assert.True(slots.TryBuySlot());
        slots.BuyRow();
        slots.BuyRow();
        // The last price repeats once the list runs out: slots cost 5, 10, 20, 20 and the later
        // rows 4 each. Capacity is 12 + 4 + 6 + 6 = 28.
        Assert.Equal((28, 100 - 5 - 10 - 20 - 20, 97 - 4 - 4), (InventorySlots.Capacity, ProfileStorage.numCoins, ProfileStorage.numGems));
    }

    [Fact]
    public void SlotsBoughtBeforeTheyWereCountedRaiseThePriceToo()
    {
        // Seven slots are one more than the initial six, so one purchase is assumed and the next
        // slot costs the second price, 10.
        ProfileStorage.inventoryCapacity = 7;
        slots.Init();
        Assert.Equal(10, slots.SlotPrice);
    }

    [Fact]
    public void WhoCannotPayGetsNothing()
    {
        // Both prices are one above the 100 the player owns, so capacity and balances must stay
        // unchanged.
        var expensive = new InventorySlots(new() { slotPrice = [101], slotPriceGems = [101] });
        expensive.Init();
        Assert.False(expensive.TryBuySlot());
        expensive.BuyRow();
        Assert.Equal((6, 100, 100), (InventorySlots.Capacity, ProfileStorage.numCoins, ProfileStorage.numGems));
    }
}
