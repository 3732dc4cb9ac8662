using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Shows the item that comes out of the box next, on a green plate that sets it off from the hedgehog and his basket.</summary>
public sealed class RewardsBoxItemView : Component
{
    static readonly PanelStyle surface = Surfaces.ReadyCard with { Corner = 0, Roundness = 0.5f, EdgeHeight = 7, Shadow = 8 };

    readonly Picture picture = new((Sprite?)null) { Touchable = false };
    readonly Node plate = new("Plate", Layout.Fill()) { Active = false };
    RewardItemData? shown;

    public void Show(RewardItemData? item)
    {
        if (item == shown) return;
        shown = item;
        plate.Active = item is not null;
        if (item is null) return;
        ResourcesPack.instance.GetItemData(item.chainName, item.order)?.GetSprite(sprite =>
        {
            if (shown == item) picture.Sprite = sprite;
        });
        Stage.Tweens.StopAll(Node);
        Node.Scale = default;
        Node.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }

    protected override void Created()
    {
        plate.Add(new Panel(surface) { Touchable = false });
        plate.Add(new Node("Item", Layout.Fill(14, 18, 14, 12)) { picture });
        Node.Add(plate);
    }
}
