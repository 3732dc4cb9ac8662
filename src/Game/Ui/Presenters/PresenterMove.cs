using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Slides its node in from an offset, and back out.</summary>
public sealed class PresenterMove(Vector2 delta) : PresenterBehaviour
{
    Vector2? rest;

    /// <summary>Forgets where the node rests; the next motion takes where it stands then.</summary>
    public void ResetLocalPosition() => rest = null;

    protected override Tween GetTweenShow()
    {
        var target = rest ??= Node.Position;
        Node.Position = target + delta;
        return Node.MoveTo(target, TimeShow).Ease(Ease.OutBack, 1);
    }

    protected override Tween GetTweenHide() => Node.MoveTo((rest ??= Node.Position) + delta, TimeHide).Ease(Ease.InQuad);
}
