using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Animates an item flying to its destination in the interface.</summary>
public static class FlyingItem
{
    const float Size = 150, Height = 620, Seconds = 0.8f, DropSeconds = 0.6f;

    /// <summary>Lets an item fly from one thing on the screen to another.</summary>
    /// <param name="onAnimationEnd">Called when the last one has landed.</param>
    public static void CreateAndFlyCanvas(Node start, Node end, Sprite? customSpr, float delay, int count, Action? onAnimationEnd) =>
        FlyingIcons.Fly(customSpr, Size, start.WorldCenter, end.WorldCenter, delay, count, onAnimationEnd);

    /// <summary>Lets a picture jump off a node and drop onto a button, which pulses when it arrives.</summary>
    public static void FlyToHomeBtn(Sprite? sprite, Node from, Node button)
    {
        var item = Launch(sprite, from);
        var end = item.Position + item.FromWorld(button.WorldCenter);
        item.MoveYTo(end.Y, DropSeconds).Ease(Ease.InBack);
        item.MoveXTo(end.X, DropSeconds).Ease(Ease.InOutSine).OnDone(() =>
        {
            item.Destroy();
            if (button.Exists) button.Pulse();
        });
    }

    /// <summary>Throws a picture from a node in an arc to the middle of the screen's width, in front of everything there.</summary>
    public static void Fly(Sprite? sprite, Node from)
    {
        var item = Launch(sprite, from);
        var start = item.Position;
        Motions.Steps(Seconds, progress =>
        {
            var rise = new Vector2(0, 4 * Height * progress * (1 - progress));
            item.Position = Vector2.Lerp(start, new(0, start.Y), progress) + rise;
        }).Of(item).OnDone(item.Destroy);
        item.ScaleTo(0.6f, Seconds).Ease(Ease.InQuad);
    }

    static Node Launch(Sprite? sprite, Node from)
    {
        var layer = from;
        while (layer.Parent is { Parent: not null } above && layer.Get<Canvas>() is null) layer = above;
        var item = new Node("Flying item", Layout.Size(Size, Size)) { new Picture(sprite) { Touchable = false } };
        layer.Add(item);
        item.WorldPosition = from.WorldCenter;
        return item;
    }
}
