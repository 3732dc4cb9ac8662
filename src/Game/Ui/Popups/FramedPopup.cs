using Kestova.Game.Audio;

namespace Kestova.Game.Ui;

/// <summary>A popup that comes and goes with its frame, mostly the common <see cref="PopupFrame"/>. It counts as open until the last of it is gone.</summary>
public abstract class FramedPopup : UIPopup, IAutotestPopup
{
    PresenterBehaviour presenter = null!;

    /// <summary>From the moment it comes until it goes.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Whether it comes or goes.</summary>
    public virtual bool AnimationInProgress => presenter.inProgress;

    /// <summary>The cross, or else another button that dismisses it.</summary>
    public Node? GetCloseButton => Frame.AllBelow<Button>().LastOrDefault(static button => button.Role is ButtonRole.Dismiss)?.Node;

    protected virtual Track? OpeningSound => Tracks.PopupOpen;

    /// <summary>What the constructor has built; it waits out of sight.</summary>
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

    /// <summary>For buttons, which have no use for the answer of <see cref="TryHide()"/>.</summary>
    protected void Dismiss() => TryHide();

    protected override void Created() => Node.Add(Frame);

    /// <summary>From now on nobody reaches the board behind it.</summary>
    protected virtual void CountAsOpen() => OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);

    /// <summary>It has arrived.</summary>
    protected virtual void Shown()
    {
    }

    /// <summary>It is gone.</summary>
    protected virtual void Hidden()
    {
    }
}
