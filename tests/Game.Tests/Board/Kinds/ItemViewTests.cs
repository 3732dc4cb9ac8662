/*
 * Covers the behaviour that items share: the bubble countdown, the mark on a chain's last item,
 * boxes and the motions between cells. Timers and motions advance with the host's clock, so each
 * case waits slightly longer than the step it checks. The countdown is also kept in the profile
 * under the item's id, and both copies are compared.
 */
using System.Numerics;
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

/// <summary>What every item does, whatever its kind.</summary>
public sealed class ItemViewTests : ItemsFixture
{
    [Fact]
    public void ABubbleCountsDownUnlessAnAdCoversIt()
    {
        var seconds = new List<int>();
        var ends = new List<string>();
        var item = Put<Item>(Describe("vg4"));
        // The stored 4 seconds take precedence over the 60 passed below, so the countdown reports
        // 3, 2, 1, 0.
        ProfileStorage.SetBubbleTimer(item.id, 4);
        item.onBubbleTimerUpdate += seconds.Add;
        item.onBubbleTimerEnd += cell => ends.Add($"end {cell}");
        item.SetActiveBubble(true, 60, () => ends.Add("coin"));

        Host.Wait(2.1);
        // Two seconds are gone when the ad appears. The five seconds under it must not count,
        // neither on the item nor in the profile.
        Ads.Ads.RaiseShow();
        Host.Wait(5);
        Assert.Equal((2, 2), (item.bubbleTimer, ProfileStorage.GetBubbleTimer(item.id)));
        Ads.Ads.RaiseHidden();
        Host.Wait(3);
        Assert.Equal([3, 2, 1, 0], seconds);
        // The callback given with the bubble runs before the event that names the cell.
        Assert.Equal(["coin", "end 0;0"], ends);
    }

    [Fact]
    public void AFreedBubbleIsForgotten()
    {
        var ended = false;
        var item = Put<Item>(Describe("vg4"));
        item.SetActiveBubble(true, 3, () => ended = true);
        Host.Wait(1.1);
        Assert.Equal((true, 2), (item.isItBubble, ProfileStorage.GetBubbleTimer(item.id)));
        // Freeing the item stops the countdown and clears the stored time, so the callback stays
        // silent well past the original three seconds.
        item.SetActiveBubble(false, 0, null);
        Host.Wait(5);
        Assert.Equal((false, false, 0), (ended, item.isItBubble, ProfileStorage.GetBubbleTimer(item.id)));
    }

    [Theory]
    [InlineData("vg7", false, true)]
    [InlineData("vg6", false, false)]
    [InlineData("vg7", true, true)]
    [InlineData("vg6", true, false)]
    public void TheLastItemOfAChainIsMarked(string code, bool isBoxed, bool isLast)
    {
        var item = Put<Item>(isBoxed ? Item(code).currentItemData.CloneAsBoxed(Item(code)) : Describe(code));
        // The mark depends on the place in the chain and survives boxing, while a boxed item can
        // be neither handled nor counted towards a goal.
        Assert.Equal((isLast, isLast, !isBoxed), (item.isMaxLevel, item.maxLevelMarkEnabled, item.interactable));
        Assert.Equal(!isBoxed, item.CanBeUsedForGoal(Item(code).currentItemData));
    }

    [Fact]
    public void ABoxHidesWhatItHolds()
    {
        var item = Put<Item>(Item("vg3").currentItemData.CloneAsBoxed(Item("vg3")));
        Host.Wait(1);
        Assert.StartsWith("box ", item.mainIconRectTransform.Get<Picture>()!.Sprite!.Name);
        TapTwice(item);
        Assert.False(item.selected);
    }

    /// <summary>
    /// Short flights share a floor of 0.3 s, and longer ones gain ever less: from 2 to 8 adds 0.2
    /// s, from 8 to 32 just 0.1 s.
    /// </summary>
    [Theory]
    [InlineData(0, 0.3f)]
    [InlineData(2, 0.3f)]
    [InlineData(8, 0.5f)]
    [InlineData(32, 0.6f)]
    public void AFurtherFlightTakesLonger(float distance, float seconds) => Assert.Equal(seconds, Kestova.Game.Board.Item.FlightTime(distance), 0.001f);

    [Fact]
    public void ItemsEndTheirMotionsOnTheirCells()
    {
        var item = Put<Item>(Describe("vg1"));
        item.StartSpawnFx(new(2, -3));
        Assert.Equal(2, item.Node.WorldPosition.X, 0.001f);
        Host.Wait(0.7);
        AssertRests(item, 0);

        var isPlaced = false;
        // The item belongs to its new cell before the motion starts; the animation then brings the
        // picture after it.
        item.SetCell(this[3], false);
        item.AnimatePlacing(this[3], () => isPlaced = true);
        Assert.True(item.placing);
        Host.Wait(0.5);
        Assert.Equal((true, false), (isPlaced, item.placing));
        AssertRests(item, 3);

        var rounds = 0;
        item.SetSuggestedMerge(true, () => rounds++);
        Host.Wait(4.5);
        Assert.Equal(2, rounds);
        item.SetSuggestedMerge(false, null);
        // There is no wait after switching the suggestion off, so position and scale have to be
        // restored at once, even in the middle of a round.
        AssertRests(item, 3);

        var isBack = false;
        ((ItemMerging)item).AddReturnToPoolListener(_ => isBack = true);
        item.DestroyWithAnim(this[0].Node.WorldPosition);
        Host.Wait(0.2);
        Assert.Equal((true, false), (isBack, item.isAlive));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Position may differ by a rounding error, but the scale must be exactly one, so a motion has
    /// to set its end value and not just come close.
    /// </summary>
    void AssertRests(Item item, int x)
    {
        Assert.True(Vector2.Distance(this[x].Node.WorldPosition, item.Node.WorldPosition) < 0.001f);
        Assert.Equal(Vector2.One, item.Node.Scale);
    }
}
