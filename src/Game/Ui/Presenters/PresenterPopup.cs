/*
 * Builds the tweens that the base class plays to open and close a popup, moving backdrop and plate
 * together.
 */
namespace Kestova.Game.Ui;

/// <summary>Fades in the backdrop and scales up the panel.</summary>
public sealed class PresenterPopup(Group dusk, Node plate) : PresenterBehaviour
{
    const float Small = 0.7f;

    readonly Group fading = plate.With(new Group());

    protected override Tween GetTweenShow()
    {
        dusk.Interactable = true;
        dusk.Opacity = fading.Opacity = 0;
        plate.Scale = new(Small);
        // Joined steps start together, so opening takes 0.3 seconds, the longest of them; TimeShow
        // and TimeHide have no effect here.
        return new Sequence(Node)
            .Append(dusk.FadeTo(1, 0.2f))
            .Join(fading.FadeTo(1, 0.12f))
            .Join(plate.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
    }

    protected override Tween GetTweenHide()
    {
        dusk.Interactable = false;
        return new Sequence(Node)
            .Append(dusk.FadeTo(0, 0.18f))
            .Join(fading.FadeTo(0, 0.18f))
            .Join(plate.ScaleTo(Small, 0.18f).Ease(Ease.InBack));
    }
}
