namespace Kestova.Game.Ui;

/// <summary>
/// A card that tells of something while the player plays on, and leaves by itself after a while. Its
/// <see cref="GameplayInterruptiveWindowsController"/> brings it in when it is its turn.
/// </summary>
public abstract class GameplayInfoInterruptiveWindow : Component
{
    readonly Group group = new();
    Routine? countdown;

    /// <summary>How long it stays once it is the first.</summary>
    public TimeSpan cooldown { get; protected set; }

    /// <summary>Stops the countdown where it is.</summary>
    public bool freezeTimer { get; set; }

    internal GameplayInterruptiveWindowsController? Queue { get; set; }

    internal bool IsVisible
    {
        set => group.Opacity = value ? 1 : 0;
    }

    internal bool IsInteractable
    {
        get => group.Interactable;
        set => group.Interactable = value;
    }

    /// <summary>It has joined the queue.</summary>
    public virtual void Show()
    {
    }

    /// <summary>It is the first now, and its time runs.</summary>
    public virtual void OnAppearance() => countdown = Run(CountDown());

    /// <summary>Has it taken away.</summary>
    public virtual void Hide()
    {
        countdown?.Stop();
        Queue?.HideInterruptiveWindow(this);
    }

    /// <summary>It has left the screen.</summary>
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
