namespace Kestova.Game.Ui;

/// <summary>Does something when it is first told to and never again, for callers that may call several times.</summary>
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
