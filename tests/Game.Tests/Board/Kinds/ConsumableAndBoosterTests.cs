/*
 * Puts consumables, boosters and a season chest on a board and checks what a tap or a target does
 * to them. Each item is described by code with a few values changed, so a case depends on those
 * values and not on the shipped ones. Balances are read as one tuple before and after, which shows
 * a gain in the wrong currency as well as a missing one.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class ConsumableAndBoosterTests : ItemsFixture
{
    static readonly string[] contents = ["vg1", "vg2", "vg3"];

    [Theory]
    [InlineData(ConsumableType.experience, 25, 0, 0, 0)]
    [InlineData(ConsumableType.energy, 0, 25, 0, 0)]
    [InlineData(ConsumableType.coins, 0, 0, 25, 0)]
    [InlineData(ConsumableType.gems, 0, 0, 0, 25)]
    public void TheSecondTapUsesAConsumableOnce(ConsumableType type, int experience, int energy, int coins, int gems)
    {
        var before = Purse();
        var used = 0;
        var item = Put<ItemConsumable>(Describe("co1", data => (data.consumableType, data.consumableValue) = (type, 25)));
        item.onConsumption += _ => used++;
        // The first tap selects and the second uses the item. The third falls on an item that is
        // already used up and must neither raise the event nor pay again.
        item.Select(true, Vector2.Zero);
        Assert.Equal((0, before), (used, Purse()));
        item.Select(true, Vector2.Zero);
        item.Select(true, Vector2.Zero);
        Assert.Equal((1, true), (used, this[0].isEmpty));
        Assert.Equal((before.Experience + experience, before.Energy + energy, before.Coins + coins, before.Gems + gems), Purse());
    }

    [Fact]
    public void AConsumableInABubbleIsNotHadForATap()
    {
        var (before, item) = (Purse(), Put<ItemConsumable>(Describe("co1", static data => data.isItBubble = true)));
        // Two taps would use up a free consumable, so the bubble is what keeps it on its cell.
        TapTwice(item);
        Assert.Equal((before, false), (Purse(), this[0].isEmpty));
    }

    [Fact]
    public void WhatCannotBeUsedOnTheBoardStaysThere()
    {
        var item = Put<ItemConsumable>(Describe("co1", static data => data.consumableType = ConsumableType.endlessEnergy));
        TapTwice(item);
        Assert.False(this[0].isEmpty);
        // The refusal is logged once, though the item was tapped twice.
        Assert.Single(Errors);
    }

    [Theory]
    [InlineData(BoosterType.divider, 3, "vg4", true)]
    [InlineData(BoosterType.divider, 3, "vg5", false)]
    [InlineData(BoosterType.divider, -1, "vg5", true)]
    [InlineData(BoosterType.divider, -1, "vg1", false)]
    [InlineData(BoosterType.divider, -1, "fr5", false)]
    [InlineData(BoosterType.divider, -1, "co2", false)]
    [InlineData(BoosterType.wildcard, -1, "vg4", true)]
    [InlineData(BoosterType.wildcard, -1, "vg7", false)]
    [InlineData(BoosterType.wildcard, -1, "fr2", false)]
    [InlineData(BoosterType.wildcard, -1, "bs1", false)]
    [InlineData(BoosterType.wildcard, -1, "egen1", false)]
    [InlineData(BoosterType.speedup, -1, "vg4", false)]
    [InlineData(BoosterType.speedup, -1, "fr5", true)]
    public void ABoosterKnowsWhatItCanChange(BoosterType type, int tier, string target, bool canApply)
    {
        // The tier is compared with the zero-based order: tier 3 admits vg4, whose order is 3, and
        // refuses vg5 with 4. With -1 that limit is gone, but a divider still refuses the first
        // item of a chain and a wildcard the last.
        var booster = Put<ItemTargetBooster>(Describe("bs1", data => (data.boosterType, data.boosterTier) = (type, tier)));
        var item = Put<Item>(Describe(target, static data => data.chargeData = new(3, 5)), x: 1, id: 101);
        Assert.Equal(canApply, booster.CanApply(item));
        item.itemData.isItBubble = true;
        // A bubble shuts out dividers and wildcards, while a speedup still works on a target that
        // it could change before.
        Assert.Equal(canApply && type is BoosterType.speedup, booster.CanApply(item));
        // The bubble is taken off first, so that the lock alone accounts for the refusal.
        item.itemData.isItBubble = false;
        item.SetLockedState(true);
        Assert.False(booster.CanApply(item));
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData(0, "vg1")]
    [InlineData(2, "vg3")]
    [InlineData(7, "vg3")]
    public void ASeasonChestFitsItsEpisode(int episode, string drop)
    {
        var chest = Put<ItemStimulusChest>(Describe("cstep"));
        // There are three lists, for episodes 0 to 2. Episode 7 lies past them and takes the last
        // one, which gives vg3.
        chest.SetStimulusChestDrop([.. contents.Select(code => new ItemReferenceList([new(Item(code))]))], episode);
        Assert.Equal(drop, chest.SelectItemToSpawn(EnergyConsumptionMode.Single)?.itemCode);
    }

    /// <summary>
    /// Energy comes from the stored profile and the other three from the currency systems, in the
    /// order of the test's parameters.
    /// </summary>
    static (int Experience, int Energy, int Coins, int Gems) Purse()
    {
        var currencies = CurrencyManager.instance;
        return (currencies.expSystem.curExp, ProfileStorage.numEnergy, currencies.coinsSystem.balance, currencies.gemsSystem.balance);
    }
}
