using Kestova.Game.Values;

namespace Kestova.Game.Ui;

/// <summary>
/// Decides which windows open automatically. At each trigger it asks the registered windows, drops those in cooldown or over
/// their cap, and shows the first few of the rest in turn.
/// </summary>
public static class ModalWindowsPriorityManager
{
    const string REMOTE_POPUPS_ORDER = "preroll_popups_order", REMOTE_PREROLLS_LIMIT = "preroll_popups_limit";

    static readonly Dictionary<ModalWindowsTriggerType, List<IPriorityWindow>> windows = [];

    /// <summary>The windows still waiting to open, for each trigger.</summary>
    static readonly Dictionary<ModalWindowsTriggerType, Queue<IPriorityWindow>> showQueue = [];

    /// <summary>The ids in the order in which the windows come.</summary>
    static string[] windowsPriority = [];

    /// <summary>The most windows with an id that one call shows.</summary>
    static int windowsPerTrigger = 1;

    public static event Action<ModalWindowsTriggerType>? onTriggerReceived;

    /// <summary>Raised with all windows that would like to open now, before any are left out.</summary>
    public static event Action<IReadOnlyList<IPriorityWindow>>? triggerCalled;

    /// <summary>The window that the queue opened last, until it closes.</summary>
    public static IPriorityWindow? CurrentWindow { get; private set; }

    public static bool AppStartTriggerReceived { get; private set; }

    /// <summary>Puts a step off until the open chests have been seen. Without any, it is taken at once.</summary>
    public static Action<Action> AfterChests { get; set; } = static then => then();

    /// <summary>Reads the order, the cooldowns and the limit. Call it before features add their windows.</summary>
    public static void InitWindowsPriority()
    {
        windowsPriority = FlexValues.GetString(REMOTE_POPUPS_ORDER).Split(';', StringSplitOptions.RemoveEmptyEntries);
        windowsPerTrigger = (int)Math.Clamp(FlexValues.GetLong(REMOTE_PREROLLS_LIMIT), 1, int.MaxValue);
        WindowCooldowns.Read();
    }

    public static void AddListener(IPriorityWindow newWindow, params ModalWindowsTriggerType[] triggers)
    {
        if (triggers.Length == 0) Log.Error(new InfoException("Tried to add Modal Window with no triggers!"));
        foreach (var trigger in triggers)
        {
            if (!windows.TryGetValue(trigger, out var waiting)) windows[trigger] = waiting = [];
            waiting.Add(newWindow);
        }

        newWindow.AddOnHideListener(ShowNext);
    }

    public static void RemoveListener(IPriorityWindow window)
    {
        foreach (var waiting in windows.Values) waiting.Remove(window);
    }

    /// <summary>Limits how often the window ever opens automatically: 0 is never, a negative cap is unlimited.</summary>
    public static void SetShowCap(IPriorityWindow window, int capValue, params ModalWindowsTriggerType[] triggers)
    {
        if (capValue < 0) return;
        foreach (var trigger in triggers)
        {
            if (GetWindowId(window, trigger) is { } id) ShowCapTracker.SetCap(id, capValue);
        }
    }

    public static void CallTrigger(ModalWindowsTriggerType triggerType)
    {
        onTriggerReceived.Raise(triggerType);
        AppStartTriggerReceived |= triggerType is ModalWindowsTriggerType.AppStart;
        if (!windows.TryGetValue(triggerType, out var waiting)) return;

        var ready = waiting.FindAll(window => IsReady(window, triggerType));
        triggerCalled.Raise(ready);
        var queue = showQueue[triggerType] = new(Choose(ready, triggerType));
        if (queue.TryDequeue(out var first) && !TryShow(first, triggerType)) ShowNext(triggerType);
    }

    /// <summary>Counts the window's cooldown from now on, as if it had just opened.</summary>
    public static void ForcedResetCooldown(IPriorityWindow window, ModalWindowsTriggerType triggerType) =>
        WindowCooldowns.Start(GetWindowId(window, triggerType));

    public static void RemoveCooldown(ModalWindows window)
    {
        if (WindowIds.Of(window) is { } id) WindowCooldowns.Remove(id);
        else Log.Error(new InfoException($"Can't find window id for type: {window} to clear cooldown"));
    }

    public static void ResetAll()
    {
        windows.Clear();
        showQueue.Clear();
        windowsPriority = [];
        windowsPerTrigger = 1;
        onTriggerReceived = null;
        triggerCalled = null;
        CurrentWindow = null;
        AppStartTriggerReceived = false;
        AfterChests = static then => then();
        WindowCooldowns.ResetAll();
        ShowCapTracker.ResetAll();
    }

    static List<IPriorityWindow> Choose(List<IPriorityWindow> ready, ModalWindowsTriggerType trigger)
    {
        var chosen = ready
            .Where(window => GetWindowId(window, trigger) is not { } id || (WindowCooldowns.IsOver(id) && !ShowCapTracker.IsCapReached(id)))
            .OrderBy(window => PriorityOf(window, trigger))
            .ToList();
        while (chosen.Count(window => GetWindowId(window, trigger) is not null) > windowsPerTrigger) chosen.RemoveAt(chosen.Count - 1);
        return chosen;
    }

    /// <summary>A window's sort position. Windows missing from the remote order come last; tutorials have fixed positions.</summary>
    static int PriorityOf(IPriorityWindow window, ModalWindowsTriggerType trigger)
    {
        var index = GetWindowId(window, trigger) is { } id ? Array.IndexOf(windowsPriority, id) : -1;
        if (index < 0 && WindowIds.Of(window.GetID(trigger)) is null) index = WindowIds.IndexWithoutId(window.GetID(trigger));
        return index < 0 ? windowsPriority.Length : index;
    }

    static string? GetWindowId(IPriorityWindow window, ModalWindowsTriggerType trigger)
    {
        if (WindowIds.Of(window.GetID(trigger)) is { } id) return id;
        var candidates = window.IdCandidates.Where(static name => !string.IsNullOrEmpty(name)).ToList();
        return candidates.Find(name => windowsPriority.Contains(name)) ?? candidates.Find(WindowCooldowns.Has) ?? candidates.FirstOrDefault();
    }

    /// <summary>
    /// Called when a window has closed. The next one waits for the chests that came out of it, and is checked again, since it may no longer
    /// want to open.
    /// </summary>
    static void ShowNext(ModalWindowsTriggerType trigger) => AfterChests(() =>
    {
        CurrentWindow = null;
        if (!showQueue.TryGetValue(trigger, out var queue)) return;
        while (queue.TryDequeue(out var next))
        {
            if (!IsReady(next, trigger) || (GetWindowId(next, trigger) is { } id && ShowCapTracker.IsCapReached(id))) continue;
            if (TryShow(next, trigger)) return;
        }
    });

    static bool IsReady(IPriorityWindow window, ModalWindowsTriggerType trigger)
    {
        var isReady = false;
        Log.Guard(() => isReady = window.IsReadyToShow(trigger), window);
        return isReady;
    }

    /// <summary>False for a window that throws. The next one then takes its turn.</summary>
    static bool TryShow(IPriorityWindow window, ModalWindowsTriggerType trigger)
    {
        CurrentWindow = window;
        var id = GetWindowId(window, trigger);
        var isShown = false;
        Log.Guard(Show, window);
        if (!isShown) CurrentWindow = null;
        return isShown;

        void Show()
        {
            window.ShowWindow(trigger);
            isShown = true;
            if (id is null) return;
            WindowCooldowns.Start(id);
            if (trigger is ModalWindowsTriggerType.AppStart) ShowCapTracker.RecordShow(id);
        }
    }
}
