using System.Numerics;

namespace Kestova.Engine;

/// <summary>Makes its node something to press. It answers the finger at once and acts when it is let go.</summary>
public sealed class Button(Action? click = null) : Component, IPressed, IClicked
{
    const float PressedScale = 0.94f;

    Vector2 restScale;
    Tween? motion;

    /// <summary>What a click does: set it to replace everything, add to it to have more.</summary>
    public Action? OnClick { get; set; } = click;

    /// <summary>Hears of every click on any button, before the button's own; for the sound they share.</summary>
    public static Action<Button>? AnyClicked { get; set; }

    public bool Interactable { get; set; } = true;

    /// <summary>Whether it would act now, with all the groups around it.</summary>
    public bool IsReady
    {
        get
        {
            if (!Interactable || !IsRunning) return false;
            for (var node = Node; node is not null; node = node.Parent)
            {
                if (node.Group is { IsRunning: true, Interactable: false }) return false;
            }

            return true;
        }
    }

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
        if (motion is not { IsActive: true }) return;
        motion.Stop();
        Node.Scale = restScale;
    }

    void IPressed.Press(PointerEvent pointer)
    {
        if (!IsReady) return;
        StopMotion();
        restScale = Node.Scale;
        motion = Node.ScaleTo(restScale * PressedScale, 0.06f).Unscaled();
    }

    void IPressed.Release(PointerEvent pointer)
    {
        if (motion is null) return;
        motion.Stop();
        motion = Node.ScaleTo(restScale, 0.25f).Ease(Ease.OutBack, 3).Unscaled();
    }

    void IClicked.Click(PointerEvent pointer) => Click();

    protected internal override void Disabled() => StopMotion();
}
