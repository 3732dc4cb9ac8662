/*
 * Combines an item's picture, its held and required counts, and a flash sale tag in one cell.
 * SetData fills all three from a target, while SetValue changes the counts alone. Build wraps the
 * component in a node of the cell's size.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>An item that an order asks for, and how many of it the player holds.</summary>
public class GoalsBarElement : Component
{
    const float MarkSize = 46;

    readonly float size;
    readonly RequiredItemCell cell;
    readonly AsyncPicture image = new();
    readonly FlashSalesIndicator flashSalesIndicator = new();
    ItemData? shown;

    public GoalsBarElement(float size = OrderCard.WishSize) => (this.size, cell) = (size, new(size, image.Picture));

    public Node Build() => new("Wish", RequiredItemCell.Room(size)) { this };

    public virtual void SetData(GoalTarget target)
    {
        // The target must have an item; null would throw here.
        var item = target.item!.currentItemData;
        // Count updates for the same item skip loading the sprite again.
        if (shown != item) image.Show(item.GetSprite);
        shown = item;
        SetValue(target.currentAmount, target.targetAmount);
        flashSalesIndicator.SetItemData(item);
        // SetItemData only stores the item, so the tag changes first with this call.
        flashSalesIndicator.UpdateState();
    }

    public void SetValue(int current, int max) => cell.SetValue(current, max);

    public void SetFlashSalesIndicatorActive(bool active)
    {
        flashSalesIndicator.SetShowEnabled(active);
        flashSalesIndicator.UpdateState();
    }

    protected override void Created()
    {
        Node.Add(cell);
        Node.Add(new Node("Flash sale", Layout.At(0, 1, MarkSize, MarkSize).Move(-10, 10)) { flashSalesIndicator });
    }
}
