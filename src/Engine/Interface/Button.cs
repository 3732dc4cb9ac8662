namespace Kestova.Engine;

/// <summary>
/// Makes its node clickable. It shrinks on press, acts on release and then wobbles. It ignores the
/// pointer until the wobble ends, so that a double click acts once.
/// </summary>
public sealed class Button(Action? click = null) : Component, IPressed, IClicked
{
    const float PressedSize = 0.94f, WobbleSeconds = 0.5f, WobbleHalfWaves = 5;

    Tween? motion;
    Tween? wobble;

    /// <summary>The click handler. Assign to replace all handlers, or use += to add one.</summary>
    public Action? OnClick { get; set; } = click;

    /// <summary>Called when the pointer goes down on it, whether or not that becomes a click.</summary>
    public Action? OnPress { get; init; }

    /// <summary>Raised for every click on any button, before its own handler; used for the click sound.</summary>
    [field: ThreadStatic]
    public static Action<Button>? AnyClicked { get; set; }

    public ButtonRole Role
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            CountAsNew();
        }
    }

    /// <summary>Whether a click can't be taken back. The <see cref="Pointer"/> keeps hasty ones from it.</summary>
    public bool IsFinal => Role is ButtonRole.Buy or ButtonRole.Final;

    /// <summary>Takes clicks in quick succession, as a switch or an arrow should.</summary>
    public bool Repeats { get; init; }

    /// <summary>Called when a wobble ends or is stopped.</summary>
    public Action? OnAnimationEnd { get; set; }

    public bool Interactable { get; set; } = true;

    /// <summary>Whether it is interactable, taking its ancestor groups into account.</summary>
    public bool IsReady => Interactable && IsRunning && Node.IsInteractable;

    /// <summary>Whether it ignores the pointer after a click.</summary>
    public bool IsResting => !Repeats && wobble is { IsActive: true };

    /// <summary>
    /// Call it when a click has changed what the next one does. If that can't be taken back, the next one has to be deliberate.
    /// </summary>
    public void CountAsNew()
    {
        if (IsRunning) Stage.Pointer.Forget(this);
    }

    /// <summary>Performs a click, if the button can be pressed now.</summary>
    public void Click()
    {
        if (!IsReady) return;
        AnyClicked?.Invoke(this);
        OnClick?.Invoke();
    }

    /// <summary>Wobbles as if it was clicked, without acting.</summary>
    public void Punch()
    {
        if (!IsRunning) return;
        motion?.Stop();
        motion = wobble = Motions.Steps(WobbleSeconds, Wobble).Of(this).Ease(Ease.Linear).Unscaled().OnStop(() => OnAnimationEnd?.Invoke());

        void Wobble(float share) => Node.Squeeze = 1 - (1 - share) * (1 - PressedSize) * MathF.Cos(share * MathF.PI * WobbleHalfWaves);
    }

    /// <summary>Stops the press animation and restores the full size.</summary>
    public void StopMotion()
    {
        motion?.Stop();
        Node.Squeeze = 1;
    }

    void IPressed.Press(PointerEvent pointer)
    {
        if (!IsReady || IsResting) return;
        SqueezeTo(PressedSize, 0.06f);
        OnPress?.Invoke();
    }

    void IPressed.Release(PointerEvent pointer)
    {
        if (wobble is not { IsActive: true }) SqueezeTo(1, 0.25f).Ease(Ease.OutBack, 3);
    }

    void IClicked.Click(PointerEvent pointer)
    {
        if (!IsReady || IsResting) return;
        Punch();
        Click();
    }

    protected internal override void Disabled()
    {
        StopMotion();
        Stage.Pointer.Forget(this);
    }

    /// <summary>The tween targets the button, so that stopping the node's tweens doesn't stop it.</summary>
    Tween SqueezeTo(float size, float seconds)
    {
        motion?.Stop();
        return motion = Motions.Animate(
            this, static button => button.Node.Squeeze, static (button, value) => button.Node.Squeeze = value,
            size, seconds).Unscaled();
    }
}
