using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Scales its node in from its own scale plus <paramref name="delta"/>, and back there; -1 grows it out of nothing.</summary>
public sealed class PresenterScale(float delta = -1) : PresenterBehaviour
{
    Vector2? rest;

    Vector2 Rest => rest ??= Node.Scale;

    protected override Tween GetTweenShow()
    {
        Node.Scale = Rest + new Vector2(delta);
        return Node.ScaleTo(Rest, TimeShow).Ease(Ease.OutBack);
    }

    protected override Tween GetTweenHide() => Node.ScaleTo(Rest + new Vector2(delta), TimeHide).Ease(Ease.InQuad);
}
