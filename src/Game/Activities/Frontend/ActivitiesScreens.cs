namespace Kestova.Game.Activities;

/// <summary>Shows the screens of activities, one at a time. Each is built for one opening and destroyed after it.</summary>
public sealed class ActivitiesScreens : Component
{
    /// <summary>Raised when a screen begins to open.</summary>
    public event Action<ActivityScreen>? Opening;

    public ActivityScreen? Current { get; private set; }

    /// <param name="confirm">What the screen's main button does.</param>
    /// <param name="onHidden">Called when the screen is gone; at once if another one is in its way.</param>
    public void Show(ActivityScreen screen, Action confirm, Action? onHidden = null)
    {
        if (Current is not null)
        {
            onHidden?.Invoke();
            return;
        }

        Current = screen;
        screen.Confirmed += confirm;
        screen.Closed += () =>
        {
            Current = null;
            screen.Node.Destroy();
            onHidden?.Invoke();
        };
        Node.Add(new Node(screen.GetType().Name, Layout.Fill()) { screen });
        screen.Show();
        Opening.Raise(screen);
    }

    /// <summary>Closes the open screen as soon as it lets itself be closed.</summary>
    public void HideOpenedActivityPopups() => Current?.Close();
}
