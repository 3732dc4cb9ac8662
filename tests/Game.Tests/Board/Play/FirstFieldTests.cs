/*
 * Plays the opening of the first season on its real field, from the untouched layout to the first
 * container, and checks that a restart keeps the result. The data is kept between starts for that
 * last step.
 */
namespace Kestova.Game.Tests;

public sealed class FirstFieldTests() : PlayingFixture(keepsData: true)
{
    [Fact]
    public void StaysAsItWasMadeUntilItHasArrived()
    {
        OpenSeason();
        Host.Wait(0.55);
        var made = Items;
        // Comes too early and is ignored, but Drag itself waits a second, so the same move works
        // next time.
        Drag(this[2, 3], this[2, 4]);
        Assert.Equal(made, Items);

        Drag(this[2, 3], this[2, 4]);
        Assert.NotEqual(made, Items);
    }

    [Fact]
    public void IsPlayedFromTheFirstMergeToTheFirstContainer()
    {
        OpenSeason();
        Host.Wait(1);
        Drag(this[2, 3], this[2, 4]);
        Assert.Equal("fr2", this[2, 4].item!.GetItemCode());
        Assert.True(this[1, 4].item!.isLocked, "The merge has opened the boxes beside it.");

        // Each merge feeds the next: fr2 becomes fr3 on 3;4, and that becomes fr4 on 4;4.
        Drag(this[2, 4], this[3, 4]);
        Drag(this[3, 4], this[4, 4]);
        var container = this[4, 4];
        Assert.Equal("fr4", container.item!.GetItemCode());

        var energy = ProfileStorage.numEnergy;
        var before = Scene.gameState.fieldItems.Count;
        Tap(container);
        Host.Wait(1);
        Assert.Equal(before + 1, Scene.gameState.fieldItems.Count);
        Assert.Equal(energy - 1, ProfileStorage.numEnergy);

        var left = Items;
        Restart(TimeSpan.FromMinutes(1));
        Start();
        OpenSeason();
        Host.Wait(1);
        Assert.Equal(left, Items);
        Assert.Empty(Errors);
    }
}
