/*
 * Plays a board with simulated touches and checks the panel below it: which item it shows, which
 * buttons it offers and what pressing them does to the board and the currencies. Open lays out the
 * items, Choose taps a cell of the first row, and Press taps a button by its caption. Both wait
 * afterwards, so that the panel has settled before anything is read or pressed.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>Tests the information panel below a board that is played with simulated touches.</summary>
public sealed class BoardInformationTests : PlayingFixture
{
    [Fact]
    public void SellsWhatTheFingerHasChosenAndBringsItBack()
    {
        Open("dr3 . dr1");
        var coins = ProfileStorage.numCoins;
        Choose(0);
        Press("SELL");
        Assert.Equal((". . dr1", coins + 2), (Items, ProfileStorage.numCoins));

        Press("UNDO");
        Assert.Equal(("dr3 . dr1", coins), (Items, ProfileStorage.numCoins));
        Press("SELL");
        // Choosing another item ends the chance to undo, and the sale stands. The dr1 chosen here
        // has no button of its own.
        Choose(2);
        Assert.Equal((". . dr1", coins + 2), (Items, ProfileStorage.numCoins));
        Assert.Empty(Buttons);
    }

    [Fact]
    public void UnlocksForGems()
    {
        Open("L:dr3 dr1");
        CurrencyManager.instance.gemsSystem.AddGems(50, default, default);
        var gems = CurrencyManager.instance.gemsSystem.balance;
        Choose(0);
        Press("UNLOCK");
        Assert.Equal(("dr3 dr1", gems - 9), (Items, CurrencyManager.instance.gemsSystem.balance));
        Assert.Equal("SELL", Buttons.Single().Caption);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// In each row the pressed button gives way to another in the same place. If a later click
    /// reached that one, SKIP would cost gems, SELL would remove the unlocked item and UNDO would
    /// bring the sold one back.
    /// </summary>
    [Theory]
    [InlineData("cc1 .", "OPEN", 5, "SKIP", 0)]
    [InlineData("L:dr3 .", "UNLOCK", 5, "SELL", 9)]
    [InlineData("dr3 .", "SELL", 2, "UNDO", 0)]
    public void QuickClicksDoNotPressTheNextButtonInTheSamePlace(string items, string caption, int clicks, string next, int price)
    {
        Open(items);
        CurrencyManager.instance.gemsSystem.AddGems(50, default, default);
        var gems = CurrencyManager.instance.gemsSystem.balance;
        Choose(0);
        Host.ClickOn(Host.PointOf(Buttons.Single(button => button.Caption == caption).Node), clicks, pause: 0.15);
        Host.Wait(1);
        Assert.Equal((next, gems - price), (Buttons.Single().Caption, CurrencyManager.instance.gemsSystem.balance));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void OffersToSkipTheWaitOfAContainerOnlyOnceItIsEmpty(int charges)
    {
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        Open("fr4 .");
        var container = (ItemContainer)this[0, 0].item!;
        while (container.itemsReadyToSpawn > 1) container.ReduceContainerCapacity();
        container.currentChargeData.charges = charges;
        Choose(0);

        // Dragging moves the container one cell and leaves it chosen, so the next tap, in column
        // 1, drops its last item.
        Drag(this[0, 0], this[1, 0]);
        Assert.Empty(Buttons);
        Choose(1);
        // With one charge that drop leaves 0 items and 0 charges, and the wait can be skipped.
        // With two the next charge opens at once, so the container is full again and there is
        // nothing to skip.
        Assert.Equal((charges == 1 ? 0 : container.baseChargeData.capacity, charges - 1), (container.itemsReadyToSpawn, container.currentChargeData.charges));
        Assert.Equal(charges == 1 ? ["SKIP"] : [], Buttons.Select(static button => button.Caption));
    }

    [Fact]
    public void ShowsAStoveEmptyAfterItsLastDrop()
    {
        Open("st1 vg3 eg1 / . . .");
        var stove = (ItemChargeableContainer)this[0, 0].item!;
        Drag(this[1, 0], this[0, 0]);
        Drag(this[2, 0], this[0, 0]);
        // The stove has both its ingredients now, and the time away lets it finish before its full
        // icon is taken.
        Host.StayAway(TimeSpan.FromMinutes(5));
        Choose(0);
        var full = Icon();
        while (stove.IsFilled())
        {
            Choose(0);
            // Clears away each drop, so that the cell beside the stove is free for the next one
            // and the loop can reach the end.
            if (this[1, 0].item is { } drop) Scene.gameState.RemoveItem(drop);
            this[1, 0].SetItem(null);
        }

        Host.Wait(0.5);
        // The stove stays chosen throughout, so the panel has to change its picture without a new
        // choice.
        Assert.NotSame(full, Icon());

        Sprite? Icon() => Scene.itemInformation.Panel.infoButtonRectTransform.Find("Icon")!.GetBelow<Picture>()!.Sprite;
    }

    [Fact]
    public void LetsGoOfWhatAnOrderTakes()
    {
        Open("vg1 . .");
        var start = PointOf(this[0, 0]);
        Host.Press(start);
        Host.Frames();
        // The finger shifts slightly before it lifts, and vg1 must still be the panel's item
        // afterwards.
        Host.Move(start + new Vector2(12, 0));
        Host.Frames(2);
        Host.Release();
        Host.Wait(1);
        Assert.Equal("vg1", Scene.itemInformation.Panel.currentItem?.GetItemCode());

        Scene.goalsController.SetCurrentGoals([new Goal { id = "1/1/1", goalTarget = [new(Config.ResourcesPack.instance.GetItemObjectByCode("vg1"), 1)] }]);
        Scene.goalsController.UpdateGoals(true);
        Assert.True(Scene.goalsController.CompleteGoal("1/1/1", givingStars: false));
        // The order has taken vg1 off the board while the panel was showing it, so this tap must
        // find no item left and cause no error.
        Host.Tap(Scene.itemInformation.Panel.infoButtonRectTransform);
        Host.Wait(1);
        Assert.Null(Scene.itemInformation.Panel.currentItem);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Counts just the buttons that are running, so that Single fails if the panel offers none or
    /// more than one.
    /// </summary>
    IEnumerable<PricedButton> Buttons => Scene.Information.AllBelow<PricedButton>().Where(static button => button.IsRunning);

    void Choose(int column)
    {
        Tap(this[column, 0]);
        Host.Wait(0.5);
    }

    void Press(string caption)
    {
        Host.Tap(Buttons.Single(button => button.Caption == caption).Node);
        Host.Wait(1);
    }
}
