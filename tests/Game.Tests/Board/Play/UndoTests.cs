using Kestova.Game.Board;
using Kestova.Game.Economy;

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
        Assert.Equal(id, this[0, 0].item!.id);
        Assert.Equal(before, Coins.balance);
        Assert.Equal(-1, ProfileStorage.undoID);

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
        ContainerDataStorage.SetContainerCharges(id, new());
        Scene.itemInformation.Sell(this[0, 0].item!);
        Assert.Equal(id, ProfileStorage.undoID);
        Restart();
        Start();
        Assert.Equal(-1, ProfileStorage.undoID);
        Assert.Null(ContainerDataStorage.GetContainerCharges(id));
    }

    [Fact]
    public void TheNextSaleLeavesNothingOfTheLastInTheSave()
    {
        Open("fr4 vg4");
        var id = this[0, 0].item!.id;
        ContainerDataStorage.SetContainerCharges(id, new());
        Scene.itemInformation.Sell(this[0, 0].item!);
        Scene.itemInformation.Sell(this[1, 0].item!);
        Assert.Null(ContainerDataStorage.GetContainerCharges(id));

        Scene.itemInformation.Undo();
        Assert.Equal(". vg4", Items);
    }

    [Fact]
    public void ASaleIsWholeWhenTheGameEndsAtOnce()
    {
        Open("vg4 vg1");
        Scene.itemInformation.Sell(this[0, 0].item!);
        var coins = Coins.balance;
        Restart();
        Start();
        Open("vg4 vg1");
        Assert.Equal((". vg1", coins), (Items, Coins.balance));
    }
}
