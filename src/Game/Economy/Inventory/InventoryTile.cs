using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The view of a stored item, in the strip and in the popup.</summary>
public sealed class InventoryTile(UIInventoryItem item) : Component
{
    /// <summary>The fraction of its slot that an item fills.</summary>
    const float Share = 0.8f;

    const float SlideTime = 0.3f;

    readonly Picture picture = new((Sprite?)null);
    readonly Picture check = new("check") { Touchable = false };
    Tween? slide;

    public UIInventoryItem InventoryItem => item;

    /// <param name="size">The side length of the slot.</param>
    /// <param name="anchor">The point in the parent that slot positions are relative to.</param>
    public static InventoryTile Build(UIInventoryItem item, float size, Vector2 anchor)
    {
        var tile = new InventoryTile(item);
        _ = new Node("Stored item", new(anchor, anchor, new(0.5f), default, new(size * Share))) { tile };
        return tile;
    }

    public void SetWanted(bool isWanted) => check.On = item.goalsCheckmarkIsActive = isWanted;

    /// <summary>Slides the tile to a position.</summary>
    public void SlideTo(Vector2 position)
    {
        slide?.Stop();
        slide = Node.MoveTo(position, SlideTime).Ease(Ease.OutBack, 1);
    }

    /// <summary>Moves the tile by a drag offset.</summary>
    public void MoveBy(Vector2 offset)
    {
        slide?.Stop();
        Node.Position += offset;
    }

    /// <summary>Plays the refusal animation.</summary>
    public void Refuse()
    {
        Stage.Tweens.StopAll(Node, finish: true);
        Node.PunchScale(new(0.1f), 0.5f);
    }

    /// <summary>Shrinks the tile away and destroys it.</summary>
    public void Leave()
    {
        Stage.Tweens.StopAll(Node);
        Node.ScaleTo(0, 0.3f).Ease(Ease.InBack).OnDone(Node.Destroy);
    }

    protected override void Created()
    {
        item.GetSprite(sprite => picture.Sprite = sprite);
        check.On = item.goalsCheckmarkIsActive;
        Node.Add(Items.Free(picture, Layout.Fill()));
        if (item.IsMaxLevel) Node.Add(new Node("Last level", Layout.At(0, 1, 40, 40).Move(-10, 10)) { new Picture("crown") { Touchable = false } });
        Node.Add(new Node("Wanted", Layout.At(1, 0, 46, 46).Move(10, -8)) { check });
    }
}
