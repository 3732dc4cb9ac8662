/*
 * Drives a container that must be fed before it gives anything. Describe writes the rules into the
 * shared data of "egen1", Begin places it on a board, and the tests then feed it, tap it or let
 * time pass. State sums up the result as text, with the charges first and then the drops left in
 * the current charge. Describe has to come before Begin, so that the container starts under the
 * rules being tested.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

/// <summary>A mill that wants two of "vg2" and one "vg1", and gives "dr1" for one energy each.</summary>
public sealed class ChargeableContainerTests : ContainerFixture
{
    /// <summary>
    /// The default for tests that don't describe their own: -1 fills puts no limit on how often it
    /// can be filled.
    /// </summary>
    public ChargeableContainerTests() => Describe(charges: 2, drops: 2, fills: -1);

    /// <summary>Feeds with v and f, taps with t, waits a minute with w.</summary>
    [Theory]
    [InlineData(-1, 0, 0, "t", "wants, 0 of 0")]
    [InlineData(-1, 0, 0, "vvvt", "wants, 0 of 0")]
    [InlineData(-1, 0, 0, "vfv", "is ready, 2 of 2")]
    [InlineData(-1, 0, 0, "vvft", "is ready, 2 of 1")]
    [InlineData(-1, 60, 0, "vvft", "rests, 2 of 2")]
    [InlineData(-1, 60, 0, "vvfwt", "is ready, 2 of 1")]
    [InlineData(-1, 0, 0, "vvftt", "is ready, 1 of 2")]
    [InlineData(-1, 0, 60, "vvfttt", "rests, 1 of 2")]
    [InlineData(-1, 0, 60, "vvfttwt", "is ready, 1 of 1")]
    [InlineData(-1, 0, 0, "vvfttttt", "wants, 1 of 0")]
    [InlineData(-1, 0, 0, "vvfttttvvf", "is ready, 2 of 2")]
    [InlineData(2, 0, 0, "vvftttt", "wants, 1 of 0")]
    [InlineData(1, 0, 0, "vvfttt", "is ready, 1 of 1")]
    [InlineData(1, 0, 0, "vvftttt", "is gone")]
    [InlineData(0, 0, 0, "vvf", "is gone")]
    public void IsFilledAndEmptied(int fills, float restAfterFill, float restBetweenCharges, string actions, string state)
    {
        // With "vvftt", the three feeds give 2 charges of 2 drops, the first tap leaves "2 of 1"
        // and the second ends that charge, leaving "1 of 2". After four taps it reads "1 of 0" and
        // wants food again. With 1 fill it is gone at that point, and with 0 as soon as it is
        // full.
        Describe(charges: 2, drops: 2, fills, restAfterFill, restBetweenCharges);
        Begin("egen1 . . . . .");
        foreach (var action in actions)
        {
            switch (action)
            {
                case 't': Tap(Mill()); break;
                case 'w': Wait(60); break;
                default: Mill().TryAddFill(action is 'v' ? "vg2" : "vg1"); break;
            }
        }

        Assert.Equal(state, State());
        // Split gives one part more than there are "dr1" on the board, so this expects 100 less
        // one energy for each. Taps that gave nothing must have cost nothing.
        Assert.Equal(100 - Read().Split("dr1").Length + 1, ProfileStorage.numEnergy);
    }

    /// <summary>The container can be emptied partly in one session and further in the next.</summary>
    [Theory]
    [InlineData("vv", "wants, 0 of 0", 1)]
    [InlineData("vvf", "is ready, 2 of 2", 0)]
    [InlineData("vvftt", "is ready, 1 of 2", 0)]
    [InlineData("vvftttt", "wants, 1 of 0", 3)]
    public void IsTheSameAfterHours(string actions, string state, int wanted)
    {
        Describe(charges: 2, drops: 2, fills: -1, restAfterFill: 60, restBetweenCharges: 600);
        Begin("egen1 . . . . .");
        foreach (var action in actions)
        {
            if (action is 't') Tap(Mill());
            else Mill().TryAddFill(action is 'v' ? "vg2" : "vg1");
            // Ten minutes cover either rest, so each tap finds the container ready.
            Return(600);
        }

        Return(36_000);
        // The second number is the food still missing: 1 after "vv", and all 3 once it has been
        // emptied.
        Assert.Equal((state, wanted), (State(), Mill().fillData.data!.Sum(static wish => wish.amountToFill)));
    }

    [Fact]
    public void IsSavedAsItAlwaysWas()
    {
        Begin("egen1 .");
        Mill().TryAddFill("vg2");
        // Compared as text, so a renamed or reordered property shows up here.
        Assert.Equal(
            """{"data":[{"item":{"s":"vg2","x":2},"amountToFill":1},{"item":{"s":"vg1","x":1},"amountToFill":1}],"numberOfFills":-1}""",
            Saved("ProfileStorage_fillData"));
        Mill().TryAddFill("vg2");
        Mill().TryAddFill("vg1");
        Tap(Mill());
        // The tap took one drop, but a charge counts until its last drop is gone.
        Assert.Equal("""{"charges":2,"capacity":1}""", Saved("ProfileStorage_containerCapacity"));

        string Saved(string key) => DataStorage.GetString($"{key}{Mill().id}", deviceSpecific: false, "");
    }

    [Theory]
    [InlineData("vg2", "eg1")]
    [InlineData("vg1", "vg2")]
    public void AnUpdateCanReplaceWhatItStillWants(string fed, string wanted)
    {
        Begin("egen1 .");
        Mill().TryAddFill(fed);
        // The new rules ask for "eg1" in place of "vg1". If "vg1" was already given, that wish
        // stays filled and "eg1" isn't asked for; otherwise "eg1" takes its place.
        Item("egen1").currentItemData.fillParameters = [new("vg2", 2), new("eg1", 1)];
        Return(60);
        Assert.Equal(wanted, Mill().fillData.data!.Last(static wish => !wish.IsFilled()).item.s);
    }

    [Fact]
    public void GivesBackItsFoodWhenItMerges()
    {
        var better = new ItemObject(Item("egen1").currentItemData.Clone());
        better.currentItemData.itemCode = "egen2";
        // The chain needs a second item for "egen1" to merge into. The copy is made after the
        // constructor's Describe, so it wants the same food.
        Item("egen1").currentItemData.chain!.Import([Item("egen1"), better]);
        Begin("egen1 egen1 . . .");
        Mill(0).TryAddFill("vg2");
        Mill(1).TryAddFill("vg1");
        Assert.True(Drop(new(0, 0), new(1, 0)));
        Host.Wait(2);
        // Sorted by code, because the order in which the items land doesn't matter.
        Assert.Equal(["egen2", "vg1", "vg2"], Game.fieldItems.Select(static item => item.GetItemCode()).Order());
        Assert.Equal("wants, 0 of 0", State(1));
    }

    [Theory]
    [InlineData(100, 30, 100, true, 15)]
    [InlineData(100, 60, 100, true, 30)]
    [InlineData(50, 30, 100, true, 8)]
    [InlineData(100, 30, 14, false, 0)]
    public void RestsShorterForItsPrice(int percent, int secondsLeft, int energy, bool isPaid, int price)
    {
        Remote.Send(("container_speedup_cost_multiplier", $"{percent}"));
        Describe(charges: 2, drops: 2, fills: -1, restAfterFill: 60);
        var mill = Item("egen1");
        Pack.speedUpCostsConfig.currentConfig = new(new ItemSpeedUpCost(mill, 0, 0, 0, 30, true));
        // The full price is 30 for a rest of 60 seconds, so 30 seconds cost 15. At 50 percent that
        // is 7.5, charged as 8. With 14 energy nothing is paid, the player is asked instead and
        // the rest goes on.
        ProfileStorage.numEnergy = energy;
        Begin("egen1 .");
        Mill().TryAddFill("vg2");
        Mill().TryAddFill("vg2");
        Mill().TryAddFill("vg1");
        Return(60 - secondsLeft);
        var isAsked = false;
        Mill().buttonSpeedUpEnergyTrigger = () => isAsked = true;
        // Starts as null, so that a missing answer isn't mistaken for a refusal.
        bool? answer = null;
        Mill().Recharge(paid => answer = paid);
        Host.Frames(2);
        Assert.Equal((isPaid, !isPaid, !isPaid), (answer, isAsked, Mill().cooldownInProgress));
        Assert.Equal(energy - price, ProfileStorage.numEnergy);
    }

    [Fact]
    public void GeneratesEnergy()
    {
        Describe(charges: 1, drops: 2, fills: -1);
        var data = Item("egen1").currentItemData;
        (data.itemType, data.dropType, data.consumableValue) = (ItemType.energyGenerator, DropType.energy, 5);
        Begin("egen1");
        foreach (var food in (string[])["vg2", "vg2", "vg1"]) Mill().TryAddFill(food);
        Tap(Mill());
        // The tap costs 1 energy and gives 5, which makes 104 of 100. It needs no free cell, as
        // the board has just the one the container stands on.
        Assert.Equal((104, "is ready, 1 of 1"), (ProfileStorage.numEnergy, State()));
    }

    /// <summary>
    /// Changes the item's data in place. The rest after filling goes into timeToUnlock, the one
    /// between charges into containerCooldown.
    /// </summary>
    void Describe(int charges, int drops, int fills, float restAfterFill = 0, float restBetweenCharges = 0)
    {
        var data = Item("egen1").currentItemData;
        (data.itemType, data.dropType, data.containerActivationEnergy) = (ItemType.chargeContainer, DropType.item, 1);
        (data.chargeData, data.numberOfFills) = (new(charges, drops), fills);
        (data.timeToUnlock, data.containerCooldown) = (restAfterFill, restBetweenCharges);
        data.fillParameters = [new("vg2", 2), new("vg1", 1)];
        data.containerItems = [new(Item("dr1"))];
    }

    string State(int x = 0)
    {
        // An empty cell and any other kind of item both count as gone.
        if (Game.cells[x, 0]?.item is not ItemChargeableContainer mill) return "is gone";
        // Hunger comes first: an emptied container reads "wants" even if a rest is in progress.
        var state = !mill.IsFilled() ? "wants" : mill.cooldownInProgress ? "rests" : "is ready";
        return $"{state}, {mill.currentChargeData.charges} of {mill.currentChargeData.capacity}";
    }

    /// <summary>
    /// Looks the container up anew at each call and throws if it is gone, so the tests don't hold
    /// on to an object from before a Return.
    /// </summary>
    ItemChargeableContainer Mill(int x = 0) => (ItemChargeableContainer)At(x);
}
