namespace Kestova.Engine;

/// <summary>What a host can do for the game outside its own picture.</summary>
public interface IDevice
{
    string Clipboard { get; set; }

    /// <summary>The languages that the player prefers, the best first, such as "pt-BR".</summary>
    IReadOnlyList<string> Languages { get; }

    /// <summary>Shows a web address in the player's browser; answers whether there was one to show it.</summary>
    bool Open(Uri address);

    void Minimise();

    void Quit();
}

/// <summary>
/// The program as the system sees it: in front, put aside, about to end. Closing the window raises the pause first,
/// since that is when games save.
/// </summary>
public sealed class Application(IDevice device, Settings settings)
{
    public IDevice Device { get; } = device;

    /// <summary>True when the player leaves the game, false on the way back.</summary>
    public event Action<bool>? Paused;

    public event Action<bool>? Focused;

    public event Action? Quitting;

    public bool IsPaused { get; private set; }

    /// <summary>Tells everyone that the game is left or taken up again; also for what covers the game, such as a shop's own window.</summary>
    public void Pause(bool isPaused)
    {
        if (IsPaused == isPaused) return;
        IsPaused = isPaused;
        Raise(Paused, isPaused, "pause");
    }

    internal void Focus(bool isFocused) => Raise(Focused, isFocused, "focus");

    internal void End()
    {
        Pause(true);
        foreach (var call in Delegate.EnumerateInvocationList(Quitting)) Log.Guard(call, "A handler of the program's end");
        settings.Save();
    }

    static void Raise(Action<bool>? handlers, bool value, string what)
    {
        foreach (var call in Delegate.EnumerateInvocationList(handlers)) Log.Guard(() => call(value), $"A handler of the program's {what}");
    }
}
