namespace Kestova.Game.Ui;

/// <summary>Fades its node with all below it. The buttons in there answer only while it is fully shown.</summary>
public sealed class PresenterFadeCanvasGroup : PresenterBehaviour
{
    Group Group => Node.GetOrAdd<Group>();

    protected override Tween GetTweenShow()
    {
        (Group.Opacity, Group.Interactable) = (0, false);
        return new Sequence(Node).Append(Group.FadeTo(1, TimeShow)).Call(() => Group.Interactable = true);
    }

    protected override Tween GetTweenHide()
    {
        Group.Interactable = false;
        return Group.FadeTo(0, TimeHide);
    }
}
