using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>
/// A list puts its entries where they belong at once. What fills an entry has this, and slides after it instead of
/// jumping.
/// </summary>
public sealed class ReorderSlide : Component
{
    const float Seconds = 0.3f;

    Vector2 place;
    Tween? slide;

    /// <summary>Call it before the list changes.</summary>
    public void Remember() => place = Node.WorldPosition;

    /// <summary>Call it when the list has its new order.</summary>
    public void Follow(float delay = 0)
    {
        slide?.Stop();
        Node.WorldPosition = place;
        slide = Node.MoveTo(default, Seconds).Ease(Ease.InOutSine).Delay(delay);
    }

    protected override void Disabled()
    {
        slide?.Stop();
        Node.Position = default;
    }
}
