/*
 * Checks the booster rb1 next to the container fr4: it shortens the wait of a container that is
 * recharging, and stays on the board if there is none.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class RechargeBoosterTests : PlayingFixture
{
    [Fact]
    public void TheMorningBellShinesAndRechargesTheWholeBoard()
    {
        Open("rb1 fr4 .");
        var rays = this[0, 0].item!.Node.GetBelow<UISpriteAnimation>()!.Node.Get<Picture>()!;
        var frame = rays.Sprite;
        Host.Wait(0.2);
        Assert.NotSame(frame, rays.Sprite);

        var container = (ItemContainer)this[1, 0].item!;
        // Without any charges left the container can start its timer, which gives the booster
        // something to shorten.
        container.SetupCharges(new());
        container.TryToStartChargeTimer();
        var wait = container.rechargeTime;
        Assert.True(wait > 30);
        Tap(this[0, 0]);
        Host.Wait(0.3);
        Tap(this[0, 0]);
        Host.Wait(5);
        Assert.Null(this[0, 0].item);
        // Only some 5 seconds have passed, so a drop of over 30 must come from the booster.
        Assert.True(container.rechargeTime < wait - 30);
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheMorningBellIsNotUsedUpWhileNothingWaits()
    {
        var told = new List<string>();
        UIPoppingAlert.told += (_, text) => told.Add(text);
        Open("rb1 fr4 .");
        ((ItemContainer)this[1, 0].item!).SetupCharges(new(3, 1));
        // Two taps use the booster, and a refusal is told just once.
        Tap(this[0, 0]);
        Tap(this[0, 0]);
        Host.Wait(1);
        Assert.Equal("rb1 fr4 .", Items);
        Assert.Equal(["Nothing is waiting right now."], told);
    }
}
