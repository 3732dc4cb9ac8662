namespace Kestova.Game.Ui;

/// <summary>Passes the back key to the handler with the highest priority; among equals, to the one registered last.</summary>
public static class BackButtonListener
{
    static readonly List<IBackHandler> handlers = [];

    /// <summary>Tells whether the handler must not get the key now, as in most moments of a tutorial.</summary>
    public static Func<IBackHandler, bool>? IsBlocked { get; set; }

    public static void Register(IBackHandler handler)
    {
        handlers.Remove(handler);
        handlers.Insert(handlers.FindLastIndex(other => other.priority <= handler.priority) + 1, handler);
        EngineEventsHelper.onUpdate.Add(Listen);
    }

    public static void UnRegister(IBackHandler handler) => handlers.Remove(handler);

    public static void ResetAll()
    {
        handlers.Clear();
        IsBlocked = null;
    }

    /// <summary>A press with several fingers on the screen counts as accidental.</summary>
    static void Listen()
    {
        if (!Stage.Current.Keyboard.WasReleased(Key.Escape) || Stage.Current.Pointer.Fingers > 1) return;
        if (handlers is not [.., var handler] || IsBlocked?.Invoke(handler) is true) return;

        // A popup that is closing no longer takes the key, but the press was meant for it.
        if (handler.priority >= 0 || !OpenedPopupTracker.anyPopupsOpened) handler.HandleBack();
    }
}
