using System.Numerics;
using Kestova.Game.Audio;

namespace Kestova.Game.Board;

/// <summary>
/// The small clock on a recharging container. On a speed-up it grows and its hand runs forward; callers rely on the animation's
/// callbacks.
/// </summary>
public sealed class FXClockAnimationController : Component
{
    const float PREPARE_ANIMATION_TIME = 0.2f;
    const float CLOCK_ANIMATION_TIME = 0.3f;
    const float PunchTime = 0.35f;
    const float ANIMATION_SCALE = 1.5f;
    const float CHARGE_SCALE = 2;
    const float Side = 46;

    /// <summary>Finer steps would be invisible but would redraw the board in every frame.</summary>
    const float FinestSteps = 180;

    static readonly Vector2 defaultClockPosition = new(52, 43.5f);

    readonly Node clock;
    readonly Picture fillIndicator = new("clock time") { FillDirection = FillDirection.Around };
    readonly Picture chargeEffectImage = new("particles/glow.svg") { On = false, Tint = "#BDE8FF" };
    Tween? motion;
    float currentPercent;
    Action? onAnimationHideEnd, onHandRuns;

    FXClockAnimationController() => clock = new("Face", Layout.Size(Side, Side).Move(defaultClockPosition.X, defaultClockPosition.Y))
    {
        new Node("Light", Layout.Fill(-Side)) { chargeEffectImage },
        new Node("Clock", Layout.Fill()) { new Picture("clock"), fillIndicator },
    };

    public bool IsClockEnabled => clock.Active;

    public bool animationInProgress { get; private set; }

    /// <summary>Builds the clock, hidden. Place its node at the item's center.</summary>
    public static FXClockAnimationController Build()
    {
        var controller = new FXClockAnimationController();
        _ = new Node("Clock", Layout.Size(0, 0)) { controller, controller.clock };
        controller.clock.Active = false;
        return controller;
    }

    /// <summary>Shows or hides the clock. Does nothing and returns false during an animation.</summary>
    public bool SetEnabled(bool isEnabled)
    {
        if (animationInProgress) return false;
        clock.Active = isEnabled;
        if (!isEnabled) return true;
        onAnimationHideEnd = null;
        clock.Position = defaultClockPosition;
        clock.Scale = Vector2.One;
        return true;
    }

    /// <summary>Shows the clock again after its hide animation ends.</summary>
    public void SetEnabledAfterAnimation() => onAnimationHideEnd += () => SetEnabled(true);

    public void ForceHide()
    {
        ClearAllAnimations();
        onHandRuns = null;
        animationInProgress = false;
        SetEnabled(false);
    }

    public void ClearAllAnimations()
    {
        motion?.Stop();
        Stage.Tweens.StopAll(clock);
        Stage.Tweens.StopAll(fillIndicator);
        chargeEffectImage.On = false;
    }

    public void HideWithAnimation()
    {
        if (animationInProgress) return;
        animationInProgress = true;
        motion = clock.ScaleTo(0, CLOCK_ANIMATION_TIME).OnDone(() =>
        {
            animationInProgress = false;
            SetEnabled(false);
            var calls = onAnimationHideEnd;
            onAnimationHideEnd = null;
            calls?.Invoke();
        });
    }

    /// <param name="percent">The share of the clock that is coloured.</param>
    public void SetFillPercent(float percent)
    {
        currentPercent = percent;
        if (!animationInProgress) fillIndicator.Fill = MathF.Ceiling(percent * FinestSteps) / FinestSteps;
    }

    /// <summary>Animates the hand to its target position.</summary>
    /// <param name="targetPercent">The target fill; at 0 the clock hides.</param>
    /// <param name="skip">Whether the player has paid for it.</param>
    /// <param name="onHide">Called when the clock has hidden.</param>
    /// <param name="onChargeEnd">
    /// Called when the hand starts to move, or at the latest with the next animation. A timer may stay paused until then.
    /// </param>
    public void ShowChargeAnimation(float targetPercent, bool skip, Action? onHide = null, Action? onChargeEnd = null, bool silent = false)
    {
        LetHandRun();
        onHandRuns = onChargeEnd;
        onAnimationHideEnd += onHide;
        animationInProgress = true;
        var start = currentPercent;
        ClearAllAnimations();
        motion = new Sequence(clock)
            .Append(clock.MoveTo(Vector2.Zero, PREPARE_ANIMATION_TIME))
            .Join(clock.ScaleTo(ANIMATION_SCALE, PREPARE_ANIMATION_TIME))
            .Call(() =>
            {
                chargeEffectImage.On = true;
                if (!silent) SoundController.PlaySound(Tracks.OrderDone);
                if (skip) Haptic.Play(Haptic.HapticType.Success);
                LetHandRun();
            })
            .Append(Motions.Steps(CLOCK_ANIMATION_TIME, progress => fillIndicator.Fill = float.Lerp(start, targetPercent, progress)))
            .Join(clock.ScaleTo(CHARGE_SCALE, PunchTime))
            .Append(clock.ScaleTo(ANIMATION_SCALE, PunchTime))
            .Unscaled()
            .OnDone(() => EndCharge(targetPercent));
    }

    protected override void Disabled() => ForceHide();

    void LetHandRun()
    {
        var call = onHandRuns;
        onHandRuns = null;
        call?.Invoke();
    }

    void EndCharge(float targetPercent)
    {
        ClearAllAnimations();
        animationInProgress = false;
        if (targetPercent < 1e-6f)
        {
            HideWithAnimation();
            return;
        }

        clock.MoveTo(defaultClockPosition, PREPARE_ANIMATION_TIME);
        clock.ScaleTo(1, PREPARE_ANIMATION_TIME);
    }
}
