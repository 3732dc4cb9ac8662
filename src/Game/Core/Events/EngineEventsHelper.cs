using System.Collections.Concurrent;

namespace Kestova.Game.Core;

/// <summary>
/// Forwards update, pause, focus and quit events to services outside any scene, and the end of each frame to the store. It also hosts
/// routines that outlive scenes and runs actions posted from other threads.
/// </summary>
public static class EngineEventsHelper
{
    static readonly ConcurrentQueue<Action> mainThreadExecutionQueue = new();
    static EngineEventsHelperBehaviour? instance;

    public static EventList onCreated { get; } = new();

    public static EventList onStart { get; } = new();

    public static EventList onUpdate { get; } = new();

    public static EventList onApplicationPaused { get; } = new();

    public static EventList onApplicationUnpaused { get; } = new();

    public static EventList onApplicationFocused { get; } = new();

    public static EventList onApplicationUnfocused { get; } = new();

    public static EventList onApplicationQuit { get; } = new();

    static EventList[] AllLists =>
    [
        onCreated, onStart, onUpdate,
        onApplicationPaused, onApplicationUnpaused, onApplicationFocused, onApplicationUnfocused, onApplicationQuit,
    ];

    /// <summary>Adds the helper to the stage's root. Call it before the first scene.</summary>
    public static void Init()
    {
        if (instance is { Exists: true }) return;
        instance = new();
        Stage.Current.Root.Add(new Node(nameof(EngineEventsHelperBehaviour)) { instance });
    }

    /// <summary>Runs the action on the main thread, in this frame or the next. May be called from any thread.</summary>
    public static void CallOnMainThread(Action action) => mainThreadExecutionQueue.Enqueue(action);

    /// <summary>Starts a routine that outlives scenes; returns null before <see cref="Init"/>.</summary>
    public static Routine? StartRoutine(IEnumerator<Wait> routine) => instance is { Exists: true } ? instance.Run(routine) : null;

    public static void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Forgets the node that raises the events, which stays through a restart.</summary>
    internal static void ClearInstance() => instance = null;

    /// <summary>Removes every handler, queued action and routine.</summary>
    public static void ResetAll()
    {
        foreach (var list in AllLists) list.Clear();
        mainThreadExecutionQueue.Clear();
        InterruptiveOverlay.Reset();
        if (instance is { Exists: true }) instance.Node.StopRoutines();
    }

    /// <summary>Handlers in the order of their calls, which is mostly the newest first.</summary>
    public sealed class EventList
    {
        readonly List<Action> list = [];
        Action[] calling = [];

        public void Add(Action? item, bool addLast = false)
        {
            if (item is null || list.Contains(item)) return;
            list.Insert(addLast ? list.Count : 0, item);
            calling = [.. list];
        }

        public void Remove(Action? item)
        {
            if (item is not null && list.Remove(item)) calling = [.. list];
        }

        public void Clear()
        {
            list.Clear();
            calling = [];
        }

        public bool Contains(Action item) => list.Contains(item);

        public IReadOnlyList<Action> GetItems() => list;

        public Action[] ToArray() => [.. list];

        /// <summary>Changes that handlers make to the list apply from the next run on.</summary>
        internal void Run(string name)
        {
            foreach (var handler in calling) Log.Guard(handler, name);
        }
    }

    sealed class EngineEventsHelperBehaviour : Component
    {
        protected override void Created()
        {
            var application = Stage.Application;
            application.Paused += Pause;
            application.Focused += Focus;
            application.Quitting += Quit;
            Stage.Settings.Collecting += DataStorage.ApplyDirty;
            onCreated.Run(nameof(onCreated));
        }

        protected override void Started() => onStart.Run(nameof(onStart));

        protected override void Update()
        {
            onUpdate.Run(nameof(onUpdate));
            Drain();
        }

        protected override void LateUpdate() => Drain();

        protected override void Destroyed()
        {
            var application = Stage.Application;
            application.Paused -= Pause;
            application.Focused -= Focus;
            application.Quitting -= Quit;
            Stage.Settings.Collecting -= DataStorage.ApplyDirty;
        }

        static void Pause(bool isPaused)
        {
            if (isPaused) InterruptiveOverlay.NotifyApplicationPaused();
            if (isPaused) onApplicationPaused.Run(nameof(onApplicationPaused));
            else onApplicationUnpaused.Run(nameof(onApplicationUnpaused));
        }

        static void Focus(bool isFocused)
        {
            if (isFocused) onApplicationFocused.Run(nameof(onApplicationFocused));
            else onApplicationUnfocused.Run(nameof(onApplicationUnfocused));
        }

        static void Quit()
        {
            onApplicationQuit.Run(nameof(onApplicationQuit));
            onApplicationQuit.Clear();
        }

        static void Drain()
        {
            while (mainThreadExecutionQueue.TryDequeue(out var action)) Log.Guard(action, "An action for the main thread");
        }
    }
}
