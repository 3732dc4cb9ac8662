/*
 * Checks the choice of a container's next item and the energy a tap costs, on ContainerDrops
 * alone, without a board. Draw picks an index by weight, TryResolve turns an index into the item
 * that is given in an energy mode, and GetActivationCostEnergy prices the tap in the same mode.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

/// <summary>Tests what containers drop and what a tap costs.</summary>
public sealed class ContainerDropsTests : ContentFixture
{
    [Theory]
    [InlineData(0.5f, 0.3f, 0.2f)]
    [InlineData(0f, 1f, 0f)]
    [InlineData(30f, 10f, 0.4f)]
    public void EachItemComesAsOftenAsItsWeight(params float[] weights)
    {
        const int Draws = 20000;
        // A fixed seed gives the same draws in every run, so the tolerance of 0.01 cannot fail by
        // chance now and then.
        Stage.RandomSource = new(1);
        var drops = new ContainerDrops(new(), weights.Select(weight => new ItemReference(Item("vg1"), weight)));
        var counts = new int[weights.Length];
        for (var i = 0; i < Draws; i++) counts[drops.Draw()]++;
        for (var i = 0; i < weights.Length; i++) Assert.Equal(weights[i] / weights.Sum(), counts[i] / (float)Draws, 0.01f);
        // Rarity goes by the weight itself and not by its share: 0.4 out of 40.4 is less than one
        // percent and still not rare, while a weight of 0 is.
        Assert.Equal(weights.Select(static weight => weight < 0.02f), weights.Select((_, index) => drops.IsRare(index)));
    }

    [Fact]
    public void AnEmptyContainerHasNothingToDraw()
    {
        // An entry without an item does not count, whatever its weight, so there is no index to
        // draw and -1 comes back.
        var drops = new ContainerDrops(new(), [new(null, 1)]);
        Assert.Equal((-1, null), (drops.Draw(), drops.Default));
    }

    /// <summary>
    /// The price doubles for vg7 too, although it comes back unchanged. Locked and boxed items move
    /// on to the next code and keep their state.
    /// </summary>
    [Theory]
    [InlineData("vg1", EnergyConsumptionMode.Single, true, "vg1", 3)]
    [InlineData("vg1", EnergyConsumptionMode.Disabled, true, "vg1", 3)]
    [InlineData("vg1", EnergyConsumptionMode.Double, true, "vg2", 6)]
    [InlineData("vg1", EnergyConsumptionMode.Double, false, "vg1", 3)]
    [InlineData("vg7", EnergyConsumptionMode.Double, true, "vg7", 6)]
    [InlineData("Locked vg1", EnergyConsumptionMode.Double, true, "Locked vg2", 6)]
    [InlineData("Boxed vg1", EnergyConsumptionMode.Double, true, "Boxed vg2", 6)]
    public void DoubleEnergyBringsTheNextItem(string drawn, EnergyConsumptionMode mode, bool isAllowed, string given, int cost)
    {
        var container = new ItemData { containerActivationEnergy = 3, containerEnergyConsumptionMultiplierAllowed = isAllowed };
        var drops = new ContainerDrops(container, [new(Variant(drawn))]);
        Assert.True(drops.TryResolve(0, mode, out var drop));
        Assert.Equal((given, cost), (new ItemObject(drop).GetItemCodeWithExtraParams(), drops.GetActivationCostEnergy(mode)));
        Assert.Empty(Errors);
    }

    [Fact]
    public void AnUnknownModeCostsAndGivesThePlainThing()
    {
        var drops = new ContainerDrops(new() { containerActivationEnergy = 3, containerEnergyConsumptionMultiplierAllowed = true }, [new(Item("vg1"))]);
        Assert.False(drops.TryResolve(0, EnergyConsumptionMode.Undefined, out var drop));
        Assert.Equal(("vg1", 3), (drop.itemCode, drops.GetActivationCostEnergy(EnergyConsumptionMode.Undefined)));
        // There is one report from TryResolve and one from the price. Although TryResolve answers
        // false, it still hands out the plain item.
        Assert.Equal(2, Errors.Count(static line => line.Contains("Unexpected EnergyConsumptionMode: Undefined")));
    }

    ItemObject Variant(string name) => name.Split(' ') switch
    {
        ["Locked", var code] => Item(code).CloneAsLocked(),
        ["Boxed", var code] => Item(code).CloneAsBoxed(),
        _ => Item(name),
    };
}
