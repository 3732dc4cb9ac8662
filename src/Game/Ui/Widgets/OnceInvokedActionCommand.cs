namespace Kestova.Game.Ui;

/// <summary>Runs an action on the first call only.</summary>
public sealed class OnceInvokedActionCommand(Action action)
{
    Action? next = action;

    public void Execute()
    {
        var now = next;
        next = null;
        now?.Invoke();
    }
}
