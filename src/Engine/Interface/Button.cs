namespace Kestova.Engine;

/// <summary>Makes its node clickable. It shrinks on press and acts on release.</summary>
public sealed class Button(Action? click = null) : Component, IPressed, IClicked
{
    const float PressedSize = 0.94f;

    Tween? motion;

    /// <summary>What a click does: set it to replace everything, add to it to have more.</summary>
    public Action? OnClick { get; set; } = click;

    /// <summary>Raised for every click on any button, before its own handler; used for the click sound.</summary>
    [field: ThreadStatic]
    public static Action<Button>? AnyClicked { get; set; }

    public ButtonRole Role { get; set; }

    public bool Interactable { get; set; } = true;

    /// <summary>Whether it is interactable, taking its ancestor groups into account.</summary>
    public bool IsReady => Interactable && IsRunning && Node.IsInteractable;

    /// <summary>Does what a click does, if it may be pressed now.</summary>
    public void Click()
    {
        if (!IsReady) return;
        AnyClicked?.Invoke(this);
        OnClick?.Invoke();
    }

    /// <summary>Back to full size at once.</summary>
    public void StopMotion()
    {
        motion?.Stop();
        Node.Squeeze = 1;
    }

    void IPressed.Press(PointerEvent pointer)
    {
        if (IsReady) SqueezeTo(PressedSize, 0.06f);
    }

    void IPressed.Release(PointerEvent pointer) => SqueezeTo(1, 0.25f).Ease(Ease.OutBack, 3);

    void IClicked.Click(PointerEvent pointer) => Click();

    protected internal override void Disabled() => StopMotion();

    /// <summary>The tween targets the button, so that stopping the node's tweens doesn't stop it.</summary>
    Tween SqueezeTo(float size, float seconds)
    {
        motion?.Stop();
        return motion = Motions.Animate(this, static button => button.Node.Squeeze, static (button, value) => button.Node.Squeeze = value, size, seconds).Unscaled();
    }
}
