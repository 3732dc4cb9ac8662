using Kestova.Game.Board;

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
        container.SetupCharges(new());
        container.TryToStartChargeTimer();
        var wait = container.rechargeTime;
        Assert.True(wait > 30);
        Tap(this[0, 0]);
        Host.Wait(0.3);
        Tap(this[0, 0]);
        Host.Wait(5);
        Assert.Null(this[0, 0].item);
        Assert.True(container.rechargeTime < wait - 30);
        Assert.Empty(Errors);
    }
}
