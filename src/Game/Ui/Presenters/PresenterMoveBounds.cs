using System.Numerics;

namespace Kestova.Game.Ui;

public enum Side
{
    Top,
    Right,
    Bottom,
    Left,
}

/// <summary>Slides its node in from beyond one edge of its parent, and out beyond another.</summary>
public sealed class PresenterMoveBounds(Side showDirection = Side.Top, Side hideDirection = Side.Bottom, Vector2 delta = default)
    : PresenterBehaviour
{
    Vector2? rest;

    Vector2 Rest => rest ??= Node.Position;

    /// <summary>For a node that was moved sideways since it was first shown.</summary>
    public void UpdateXPos(float x) => rest = rest is { } known ? known with { X = x } : null;

    protected override Tween GetTweenShow()
    {
        Node.Position = Beyond(showDirection);
        return Node.MoveTo(Rest, TimeShow).Ease(Ease.OutCubic);
    }

    protected override Tween GetTweenHide() => Node.MoveTo(Beyond(hideDirection), TimeHide).Ease(Ease.InQuad);

    Vector2 Beyond(Side side)
    {
        var (layout, room) = (Node.Layout, Node.Parent!.Size);
        var anchor = Vector2.Lerp(layout.AnchorMin, layout.AnchorMax, layout.Pivot) * room;
        var high = room - anchor + Node.Size * layout.Pivot;
        var low = high - room - Node.Size;
        return delta + side switch
        {
            Side.Top => Rest with { Y = high.Y },
            Side.Right => Rest with { X = high.X },
            Side.Bottom => Rest with { Y = low.Y },
            _ => Rest with { X = low.X },
        };
    }
}
