using Kestova.Game.Audio;

namespace Kestova.Game.Ui;

/// <summary>
/// A popup that is animated by its frame, usually a <see cref="PopupFrame"/>. It counts as open until its closing animation
/// ends.
/// </summary>
public abstract class FramedPopup : UIPopup, IAutotestPopup
{
    PresenterBehaviour presenter = null!;

    /// <summary>True from the start of opening to the start of closing.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Whether it is opening or closing.</summary>
    public virtual bool AnimationInProgress => presenter.inProgress;

    /// <summary>The cross, or else another button that dismisses it.</summary>
    public Node? GetCloseButton => Frame.AllBelow<Button>().LastOrDefault(static button => button.Role is ButtonRole.Dismiss)?.Node;

    /// <summary>Whether <see cref="GetCloseButton"/> would act now.</summary>
    public bool CanBeDismissed => GetCloseButton?.Get<Button>() is { IsReady: true };

    protected virtual Track? OpeningSound => Tracks.PopupOpen;

    /// <summary>The frame built by the constructor; hidden until the popup is shown.</summary>
    protected Node Frame
    {
        get;
        set
        {
            field = value;
            field.Active = false;
            presenter = field.Get<PresenterBehaviour>() ?? throw new ArgumentException($"Nothing moves the frame '{field.Name}'.");
        }
    } = null!;

    protected override bool IsShowBlocked => AnimationInProgress || IsShown;

    protected override bool IsHideBlocked => AnimationInProgress || !IsShown;

    public override bool Show()
    {
        if (!base.Show()) return false;
        SoundController.PlaySound(OpeningSound);
        if (IsShown)
        {
            Node.MoveToFront();
            return true;
        }

        IsShown = Frame.Active = true;
        CountAsOpen();
        presenter.Show(Shown);
        return true;
    }

    public sealed override bool TryHide() => TryHide(null);

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        SoundController.PlaySound(Tracks.PopupClose);
        IsShown = false;
        presenter.Hide(() =>
        {
            Frame.Active = false;
            OpenedPopupTracker.PopupHidden();
            Hidden();
            hiddenAction?.Invoke();
        });
        return true;
    }

    /// <summary>Closes every popup below that node.</summary>
    public static void CloseAll(Node root)
    {
        foreach (var popup in root.AllBelow<FramedPopup>().ToArray()) popup.Close();
    }

    /// <summary>Closes it as soon as it can be closed. It may be gone already.</summary>
    public void Close()
    {
        if (IsShown && !TryHide()) Run(CloseWhenPossible());
    }

    /// <summary><see cref="TryHide()"/> without a result, for button handlers.</summary>
    protected void Dismiss() => TryHide();

    protected override void Created() => Node.Add(Frame);

    /// <summary>Registers the popup as open, which locks the board.</summary>
    protected virtual void CountAsOpen() => OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);

    /// <summary>Called when the opening animation has ended.</summary>
    protected virtual void Shown()
    {
    }

    /// <summary>Called when the closing animation has ended.</summary>
    protected virtual void Hidden()
    {
    }

    IEnumerator<Wait> CloseWhenPossible()
    {
        while (IsShown && !TryHide()) yield return Wait.NextFrame;
    }
}
