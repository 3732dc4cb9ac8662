namespace Kestova.Game.Ui;

/// <summary>Animates a view in and out, in unscaled time, and calls back when done.</summary>
public abstract class PresenterBehaviour : Component
{
    Tween? motion;
    float delayShow, delayHide;

    public float TimeShow { get; init; } = 0.3f;

    public float TimeHide { get; init; } = 0.2f;

    public bool inProgress => motion is { IsActive: true };

    public void Show(Action? onShown = null) => Play(CreateTween(isShown: true), onShown);

    public void Hide(Action? onHidden = null) => Play(CreateTween(isShown: false), onHidden);

    public void SetDelayShow(float delay) => delayShow = delay;

    public void SetDelayHide(float delay) => delayHide = delay;

    /// <summary>Stops the animation, or completes it and runs its callback.</summary>
    public void Break(bool complete)
    {
        if (complete) motion?.Finish();
        else motion?.Stop();
    }

    /// <summary>Resets the view to its hidden state and animates it in.</summary>
    protected abstract Tween GetTweenShow();

    protected abstract Tween GetTweenHide();

    internal Tween CreateTween(bool isShown) => isShown ? GetTweenShow().Delay(delayShow) : GetTweenHide().Delay(delayHide);

    void Play(Tween next, Action? onDone)
    {
        motion?.Stop();
        motion = next.Unscaled();
        if (onDone is not null) motion.OnDone(onDone);
    }
}
