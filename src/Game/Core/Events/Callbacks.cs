/*
 * The overloads walk the invocation list themselves, because invoking the delegate directly would
 * stop at the first exception. Delegates are immutable, so a listener removed during a raise is
 * still called in that raise.
 */
using System.Runtime.CompilerServices;

namespace Kestova.Game.Core;

/// <summary>Raises events so that an exception in one listener affects neither the others nor the caller.</summary>
public static class Callbacks
{
    /// <summary>
    /// The name defaults to the caller's expression, so onLoaded.Raise() passes "onLoaded" to the
    /// guard. An event without subscribers is null and calls nothing.
    /// </summary>
    public static void Raise(this Action? listeners, [CallerArgumentExpression(nameof(listeners))] string name = "")
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Log.Guard(listener, name);
    }

    public static void Raise<T>(this Action<T>? listeners, T value, [CallerArgumentExpression(nameof(listeners))] string name = "")
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Log.Guard(() => listener(value), name);
    }

    public static void Raise<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second, [CallerArgumentExpression(nameof(listeners))] string name = "")
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Log.Guard(() => listener(first, second), name);
    }
}
