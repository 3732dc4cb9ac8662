namespace Kestova.Game.Ui;

/// <summary>
/// A notification card that appears during play and hides after a while. It is queued by the <see
/// cref="GameplayInterruptiveWindowsController"/>.
/// </summary>
public abstract class GameplayInfoInterruptiveWindow : Component
{
    readonly Group group = new();
    Routine? countdown;

    /// <summary>How long the card stays once it is first in the queue.</summary>
    public TimeSpan cooldown { get; protected set; }

    /// <summary>Stops the countdown where it is.</summary>
    public bool freezeTimer { get; set; }

    internal GameplayInterruptiveWindowsController? Queue { get; set; }

    internal bool IsVisible
    {
        set => (group.Opacity, group.BlocksInput) = (value ? 1 : 0, value);
    }

    internal bool IsInteractable
    {
        get => group.Interactable;
        set => group.Interactable = value;
    }

    /// <summary>Called when it joins the queue.</summary>
    public virtual void Show()
    {
    }

    /// <summary>Called when it reaches the front and its countdown starts.</summary>
    public virtual void OnAppearance() => countdown = Run(CountDown());

    /// <summary>Asks the controller to remove it.</summary>
    public virtual void Hide()
    {
        countdown?.Stop();
        Queue?.HideInterruptiveWindow(this);
    }

    /// <summary>Called when it has left the screen.</summary>
    public virtual void OnHidden() => countdown?.Stop();

    protected virtual void UpdateCountdown(TimeSpan timeLeft)
    {
    }

    protected override void Created() => Node.Add(group);

    IEnumerator<Wait> CountDown()
    {
        for (var left = cooldown; left > TimeSpan.Zero; left -= TimeSpan.FromSeconds(freezeTimer ? 0 : 1))
        {
            UpdateCountdown(left);
            yield return Wait.Seconds(1);
        }

        UpdateCountdown(TimeSpan.Zero);
        Hide();
    }
}
