namespace Kestova.Game.Core;

/// <summary>
/// A bus of named signals, for features that mustn't know each other. A signal is a key, perhaps followed by "?" and
/// parameters; the key chooses the listeners, and they get the whole text.
/// </summary>
public static class Dispatcher
{
    static readonly Lock lockObject = new();
    static readonly Dictionary<string, Action<string>[]> database = [];

    public static void Subscribe(string? signal, Action<string> listener)
    {
        if (KeyOf(signal) is not { } key) return;
        lock (lockObject) database[key] = [.. database.GetValueOrDefault(key, []), listener];
    }

    public static void Unsubscribe(string? signal, Action<string> listener)
    {
        if (KeyOf(signal) is not { } key) return;
        lock (lockObject)
        {
            if (!database.TryGetValue(key, out var listeners)) return;
            var index = Array.IndexOf(listeners, listener);
            if (index >= 0) database[key] = [.. listeners[..index], .. listeners[(index + 1)..]];
        }
    }

    /// <summary>Calls the listeners on this thread, in the order in which they subscribed.</summary>
    public static void SendSignal(string? signal)
    {
        if (signal is null || KeyOf(signal) is not { } key) return;
        Action<string>[] listeners;
        lock (lockObject) listeners = database.GetValueOrDefault(key, []);
        foreach (var listener in listeners) Log.Guard(() => listener(signal), $"A listener of the signal {key}");
    }

    /// <summary>Sends the part between the first and the second "?" as a signal of its own.</summary>
    public static void SendPostSignal(string? signal)
    {
        if (signal?.Split('?') is [_, var inner, ..]) SendSignal(inner);
    }

    public static void ResetAll()
    {
        lock (lockObject) database.Clear();
    }

    static string? KeyOf(string? signal) => signal?.Split('?', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault();
}
