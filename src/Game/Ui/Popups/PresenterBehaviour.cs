namespace Kestova.Game.Ui;

/// <summary>Moves a view in and out, and says when it has arrived. Other times than the game's clock don't stop it.</summary>
public abstract class PresenterBehaviour : Component
{
    Tween? motion;

    public bool inProgress => motion is { IsPlaying: true };

    public void Show(Action? onShown = null) => Play(GetTweenShow(), onShown);

    public void Hide(Action? onHidden = null) => Play(GetTweenHide(), onHidden);

    /// <summary>Ends the motion where it is, or at its end, where whoever waits for it is called.</summary>
    public void Break(bool complete)
    {
        if (complete) motion?.Finish();
        else motion?.Stop();
    }

    /// <summary>Puts the view where it begins, and leads it in.</summary>
    protected abstract Tween GetTweenShow();

    protected abstract Tween GetTweenHide();

    void Play(Tween next, Action? onDone)
    {
        motion?.Stop();
        motion = next.Unscaled();
        if (onDone is not null) motion.OnDone(onDone);
    }
}
