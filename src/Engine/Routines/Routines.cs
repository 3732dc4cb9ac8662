namespace Kestova.Engine;

/// <summary>
/// Runs coroutines. A routine runs up to its first wait inside the call that starts it. One hosted by a node ends when the node
/// is disabled or destroyed; the others outlive scenes.
/// </summary>
public sealed class Routines(Clock clock)
{
    /// <summary>
    /// Entries are removed only at the end of <see cref="Resume"/>, so routines may start and stop others during the iteration.
    /// </summary>
    readonly List<Routine> running = [];

    /// <inheritdoc cref="Tweens.Count"/>
    public int Count => running.Count;

    public Routine Start(IEnumerator<Wait> steps) => Start(steps, null);

    internal Routine Start(IEnumerator<Wait> steps, Node? host)
    {
        var routine = new Routine(steps, host);
        running.Add(routine);
        routine.Resume(clock, endOfFrame: false);
        return routine;
    }

    /// <summary>Stops all routines on all nodes.</summary>
    public void StopAll()
    {
        for (int i = 0, count = running.Count; i < count; i++) running[i].Stop();
    }

    internal void StopAll(Node host)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].Host == host) running[i].Stop();
        }
    }

    /// <summary>Resumes each routine that existed when the pass began.</summary>
    internal void Resume(bool endOfFrame)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].IsRunning) running[i].Resume(clock, endOfFrame);
        }

        running.RemoveAll(static routine => !routine.IsRunning);
    }
}
