using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>Shows the item that comes out of the box next.</summary>
public sealed class RewardsBoxItemView : Component
{
    readonly Picture picture = new((Sprite?)null) { Touchable = false };
    RewardItemData? shown;

    public void Show(RewardItemData? item)
    {
        shown = item;
        picture.On = item is not null;
        if (item is null) return;
        ResourcesPack.instance.GetItemData(item.chainName, item.order)?.GetSprite(sprite =>
        {
            if (shown == item) picture.Sprite = sprite;
        });
    }

    protected override void Created() => Node.Add(picture);
}
