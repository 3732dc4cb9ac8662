using Kestova.Game.Tutorials;

namespace Kestova.Game.Ui;

/// <summary>Hands the back key to whatever lies on top: among equals, to the one that came last.</summary>
public static class BackButtonListener
{
    static readonly List<IBackHandler> handlers = [];

    public static void Register(IBackHandler handler)
    {
        handlers.Remove(handler);
        handlers.Insert(handlers.FindLastIndex(other => other.priority <= handler.priority) + 1, handler);
        EngineEventsHelper.onUpdate.Add(Listen);
    }

    public static void UnRegister(IBackHandler handler) => handlers.Remove(handler);

    public static void ResetAll() => handlers.Clear();

    /// <summary>Tutorials lead the player themselves, and a key struck with a second finger on the screen is none that was meant.</summary>
    static void Listen()
    {
        if (!Stage.Current.Keyboard.WasReleased(Key.Escape) || Stage.Current.Pointer.Fingers > 1) return;
        if (handlers.Count > 0 && !FTUEManager.hasActiveFtue) handlers[^1].HandleBack();
    }
}
