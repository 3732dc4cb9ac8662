namespace Kestova.Game.Ui;

/// <summary>A red dot that fills its node, pops in when there is news and pops out again. It starts hidden.</summary>
public sealed class RedDotAnimation : Component
{
    const float Seconds = 0.3f;

    readonly Node dot = RedDot.Build(Layout.Fill());
    Tween? motion;

    public RedDotAnimation() => (dot.Active, dot.Scale) = (false, default);

    /// <summary>No dot appears while this returns true, as it does during the first tutorial.</summary>
    public static Func<bool>? IsSuppressed { get; set; }

    public bool IsShown { get; private set; }

    public static void ResetAll() => IsSuppressed = null;

    public void UpdateState(bool reminderIsActive)
    {
        if (reminderIsActive == IsShown || (reminderIsActive && IsSuppressed?.Invoke() is true)) return;
        IsShown = reminderIsActive;
        dot.Active = true;
        motion?.Stop();
        motion = IsShown
            ? dot.ScaleTo(1, Seconds).Ease(Ease.OutBack)
            : dot.ScaleTo(0, Seconds).Ease(Ease.InBack).OnDone(() => dot.Active = false);
    }

    protected override void Created() => Node.Add(dot);
}
