/*
 * Checks that a sale can be undone exactly once, and only while nothing has happened that would
 * make it unfair. The item information sells and undoes, ProfileStorage.undoID names the item that
 * can come back, and -1 means that there is none. A container's charges and timer are stored under
 * its id, so they must outlive the sale as long as undo is possible and vanish afterwards. Data is
 * kept, because some tests restart the game.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class UndoTests() : PlayingFixture(keepsData: true)
{
    static CoinsSystem Coins => CurrencyManager.instance.coinsSystem;

    [Fact]
    public void BringsBackWhatWasSold()
    {
        Open("vg4 fr4 .");
        var (before, sold) = (Coins.balance, this[0, 0].item!);
        var (price, id) = (sold.itemData.GetCostCoins(), sold.id);
        Assert.True(price > 0);
        Scene.itemInformation.Sell(sold);
        Assert.Equal(". fr4 .", Items);
        Assert.Equal(before + price, Coins.balance);

        Scene.itemInformation.Undo();
        Assert.Equal("vg4 fr4 .", Items);
        // The same id matters, as saved charges and timers are found by it.
        Assert.Equal(id, this[0, 0].item!.id);
        Assert.Equal(before, Coins.balance);
        Assert.Equal(-1, ProfileStorage.undoID);

        // A second undo must not take the price again.
        Scene.itemInformation.Undo();
        Assert.Equal(before, Coins.balance);
    }

    /// <summary>Undoing a sale must not leave the player with both the item and the coins.</summary>
    [Theory]
    [InlineData("cell", "vg1 .")]
    [InlineData("coins", ". vg1")]
    public void LetsASaleStandWhenItIsTooLate(string taken, string after)
    {
        Open("vg4 vg1");
        Scene.itemInformation.Sell(this[0, 0].item!);
        // Either the cell is taken by another item or the coins to pay back are spent. Undo then
        // changes neither the field nor the balance.
        if (taken == "cell") Drag(this[1, 0], this[0, 0]);
        else Assert.True(Coins.SpendCoins(Coins.balance, default, default));
        var left = Coins.balance;
        Scene.itemInformation.Undo();
        Assert.Equal(after, Items);
        Assert.Equal(left, Coins.balance);
    }

    [Fact]
    public void ForgetsASaleWithTheNextStart()
    {
        Open("fr4 .");
        var id = this[0, 0].item!.id;
        // Timers are stored by item and field, so the index is read before the restart.
        var field = TimerManager.currentQuestIndex;
        Empty((ItemContainer)this[0, 0].item!);
        Scene.itemInformation.Sell(this[0, 0].item!);
        Assert.Equal(id, ProfileStorage.undoID);
        Restart();
        Start();
        Assert.Equal(-1, ProfileStorage.undoID);
        Assert.Null(ContainerDataStorage.GetContainerCharges(id));
        Assert.Equal("", ProfileStorage.GetTimer(id, field));
    }

    [Fact]
    public void AContainerComesBackWithItsWait()
    {
        Open("fr4 .");
        var container = (ItemContainer)this[0, 0].item!;
        Empty(container);
        Host.Wait(60);
        var wait = container.rechargeTime;
        Scene.itemInformation.Sell(container);
        Scene.itemInformation.Undo();
        // The wait goes on from where it was. Up to 3 seconds may have passed, but it must not
        // start from the beginning.
        Assert.InRange(((ItemContainer)this[0, 0].item!).rechargeTime, wait - 3, wait);
    }

    /// <summary>A hen lays an egg as soon as a cell beside it is free.</summary>
    [Fact]
    public void KeepsTheCellFreeWhileASaleCanBeTakenBack()
    {
        Open("hh4 vg4 vg1");
        Tap(this[1, 0]);
        Host.Wait(1);
        Press("SELL");
        Assert.Equal("hh4 . vg1", Items);
        Press("UNDO");
        Assert.Equal("hh4 vg4 vg1", Items);
        // After the second sale a tap on another item gives up the undo, and only then may the hen
        // fill the cell with eg1.
        Press("SELL");
        Tap(this[2, 0]);
        Host.Wait(1);
        Assert.Equal("hh4 eg1 vg1", Items);
    }

    [Fact]
    public void TheNextSaleLeavesNothingOfTheLastInTheSave()
    {
        Open("fr4 vg4");
        var id = this[0, 0].item!.id;
        // Writes a record for the first item, so that there is something for the second sale to
        // clear.
        ContainerDataStorage.SetContainerCharges(id, new());
        Scene.itemInformation.Sell(this[0, 0].item!);
        Scene.itemInformation.Sell(this[1, 0].item!);
        Assert.Null(ContainerDataStorage.GetContainerCharges(id));

        // Only the latest sale comes back; the first cell stays empty.
        Scene.itemInformation.Undo();
        Assert.Equal(". vg4", Items);
    }

    [Fact]
    public void ASaleIsWholeWhenTheGameEndsAtOnce()
    {
        Open("vg4 vg1");
        Scene.itemInformation.Sell(this[0, 0].item!);
        var coins = Coins.balance;
        // Nothing runs between the sale and the restart, so the sale itself must have saved both
        // the field and the coins.
        Restart();
        Start();
        // The saved field wins over the layout given here, which is why the sold item is missing.
        Open("vg4 vg1");
        Assert.Equal((". vg1", coins), (Items, Coins.balance));
    }

    static void Empty(ItemContainer container)
    {
        while (container.hasCapacity) container.ReduceContainerCapacity();
    }

    void Press(string caption)
    {
        // Single also fails if two running buttons have the same caption.
        Host.Tap(Scene.Information.AllBelow<PricedButton>().Single(button => button.IsRunning && button.Caption == caption).Node);
        Host.Wait(1);
    }
}
