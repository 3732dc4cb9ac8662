/*
 * Checks which items the board animates as a hint when the player is idle. Each test opens a small
 * field, lets time pass and reads from the running tweens which items move.
 */
using System.Numerics;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests;

public sealed class HintTests : PlayingFixture
{
    [Theory]
    [InlineData("vg1 vg1 dr1", "vg1 vg1")]
    [InlineData("vg1 L:vg1 dr1 dr1", "L:vg1 vg1")] // Locked items first.
    [InlineData("vg7 vg7 dr1", "")] // The chain ends there.
    [InlineData("vg1 B:vg1 L:dr1 L:dr1", "")] // Nobody can move these.
    [InlineData("egen1 gch1 gch1", "gch1")] // A generator that waits for it.
    public void PointsAtAMove(string field, string hinted)
    {
        Open(field);
        Assert.Equal("", Hinted);
        // Open has already waited 1 second without a hint, so this one must appear within 3.2
        // seconds.
        Host.Wait(2.2);
        Assert.Equal(hinted, Hinted);
    }

    [Fact]
    public void LeavesAloneWhatOrdersWant()
    {
        Open("vg1 vg1 dr1 dr1");
        // Both vegetables are marked as wanted by an order, so the hint must pass over their pair
        // for the other.
        this[0, 0].item!.SetGoalCheck(true);
        this[1, 0].item!.SetGoalCheck(true);
        Host.Wait(2.2);
        Assert.Equal("dr1 dr1", Hinted);
    }

    [Fact]
    public void EndsWithATouchAndComesBack()
    {
        Open("vg1 vg1 dr1");
        Host.Wait(2.2);
        Tap(this[2, 0]);
        Host.Wait(0.5);
        Assert.Equal("", Hinted);
        // The stopped animation must put the item back exactly on its cell.
        Assert.True(Vector2.Distance(this[0, 0].Node.WorldPosition, this[0, 0].item!.Node.WorldPosition) < 0.001f);
        // Together with the half second above, the idle time counts anew from the touch.
        Host.Wait(2.7);
        Assert.Equal("vg1 vg1", Hinted);
    }

    [Fact]
    public void WaitsForThePlayerToBeAtTheBoard()
    {
        Open("vg1 vg1 dr1");
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.mainMenu);
        Host.Wait(2.2);
        Assert.Equal("", Hinted);
    }

    /// <summary>The items that the hint is animating.</summary>
    string Hinted => string.Join(' ', Scene.gameState.fieldItems.Where(item => Stage.Tweens.IsMoving(item.Node))
        .Select(static item => (item.isLocked ? "L:" : "") + item.GetItemCode()).Order(StringComparer.Ordinal));
}
