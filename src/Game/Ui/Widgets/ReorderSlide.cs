using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Slides a list entry's content to its new position after the layout has moved the entry.</summary>
public sealed class ReorderSlide : Component
{
    const float Seconds = 0.3f;

    Vector2 position;
    Tween? slide;

    /// <summary>Call it before the list changes.</summary>
    public void Remember() => position = Node.WorldPosition;

    /// <summary>Call it when the list has its new order.</summary>
    public void Follow(float delay = 0)
    {
        slide?.Stop();
        Node.WorldPosition = position;
        slide = Node.MoveTo(default, Seconds).Ease(Ease.InOutSine).Delay(delay);
    }

    protected override void Disabled()
    {
        slide?.Stop();
        Node.Position = default;
    }
}
