namespace Kestova.Game.Ui;

/// <summary>Fades one picture or label in to the opacity that it had at first, and out.</summary>
public sealed class PresenterFadeGraphic(Graphic graphic) : PresenterBehaviour
{
    float? rest;

    protected override Tween GetTweenShow()
    {
        var target = rest ??= graphic.Alpha;
        graphic.Alpha = 0;
        return graphic.FadeTo(target, TimeShow);
    }

    protected override Tween GetTweenHide()
    {
        rest ??= graphic.Alpha;
        return graphic.FadeTo(0, TimeHide);
    }
}
