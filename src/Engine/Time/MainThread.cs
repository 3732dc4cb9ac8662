using System.Collections.Concurrent;

namespace Kestova.Engine;

/// <summary>
/// Marshals work from other threads to the game's thread. Awaited tasks resume through it, always later and never inside the call that
/// posts.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> waiting = new();
    readonly int thread = Environment.CurrentManagedThreadId;

    public bool IsCurrent => Environment.CurrentManagedThreadId == thread;

    public void Post(Action action) => Post(static call => ((Action)call!)(), action);

    public override void Post(SendOrPostCallback d, object? state) => waiting.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (!IsCurrent) throw new NotSupportedException("The main thread can't be waited for; post to it instead.");
        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs the actions that were queued before this call; any that they post wait for the next call.</summary>
    internal void Drain()
    {
        for (var left = waiting.Count; left > 0 && waiting.TryDequeue(out var work); left--)
        {
            try
            {
                work.Call(work.State);
            }
            catch (Exception exception)
            {
                Log.Error("An action posted to the main thread failed", exception);
            }
        }
    }
}
