using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>Shows the item that comes out of the box next.</summary>
public sealed class RewardsBoxItemView : Component
{
    readonly Picture picture = new((Sprite?)null) { Touchable = false, On = false };
    RewardItemData? shown;

    public void Show(RewardItemData? item)
    {
        if (item == shown) return;
        shown = item;
        picture.On = item is not null;
        if (item is null) return;
        ResourcesPack.instance.GetItemData(item.chainName, item.order)?.GetSprite(sprite =>
        {
            if (shown == item) picture.Sprite = sprite;
        });
        Stage.Tweens.StopAll(Node);
        Node.Scale = default;
        Node.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }

    protected override void Created() => Node.Add(picture);
}
