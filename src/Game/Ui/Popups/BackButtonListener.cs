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

    static void Listen()
    {
        if (handlers.Count > 0 && Stage.Current.Keyboard.WasReleased(Key.Escape) && !FTUEManager.hasActiveFtue) handlers[^1].HandleBack();
    }
}
