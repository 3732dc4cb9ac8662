using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>A closed box that hides its item until a merge happens next to it.</summary>
public sealed class ItemBoxed : ItemMerging
{
    const int Boxes = 3;

    /// <summary>Boxes are drawn fainter than movable items.</summary>
    const float Faint = 0.75f;

    Sprite? closedBox;

    public override void SetItemData(ItemData data)
    {
        closedBox = Stage.Pictures[$"box {Stage.RandomSource.Range(1, Boxes + 1)}"];
        base.SetItemData(data);
        SetMainSprite(closedBox);
        SetIconAlpha(Faint);
    }

    /// <summary>The content's sprite is loaded too, but stays hidden.</summary>
    public override void SetMainSprite(Sprite? sprite)
    {
        if (sprite == closedBox) base.SetMainSprite(sprite);
    }

    public override void Select(bool withAnim, Vector2 delta)
    {
    }

    /// <summary>Plays the opening animation and removes the box.</summary>
    public override void DestroyWithAnim(Vector2 mergePos)
    {
        isAlive = false;
        Pop(true);
        Node.ShakeScale(new(0.3f), 0.7f);
        Node.MoveBy(new(0, -Node.Height / 8), 0.7f).Ease(Ease.InBack);
        Fade(1);
    }
}
