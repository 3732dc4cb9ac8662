namespace Kestova.Engine;

/// <summary>
/// Long flows written as steps. A routine runs up to its first wait inside the call that starts it. One that a node
/// hosts ends when the node is switched off or destroyed; the others outlive every scene.
/// </summary>
public sealed class Routines(Clock clock)
{
    readonly List<Routine> running = [];
    int pass;

    public Routine Start(IEnumerator<Wait> steps) => Start(steps, null);

    internal Routine Start(IEnumerator<Wait> steps, Node? host)
    {
        var routine = new Routine(steps, host);
        running.Add(routine);
        routine.Step(clock, pass);
        return routine;
    }

    /// <summary>Ends every routine, whoever hosts it.</summary>
    public void StopAll()
    {
        for (var i = running.Count - 1; i >= 0; i--) running[i].Stop();
    }

    internal void StopAll(Node host)
    {
        for (var i = running.Count - 1; i >= 0; i--)
        {
            if (running[i].Host == host) running[i].Stop();
        }
    }

    /// <summary>Goes once over the routines that stood there when the pass began.</summary>
    internal void Resume(bool endOfFrame)
    {
        pass++;
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var routine = running[i];
            if (routine.IsRunning && routine.IsDue(clock, endOfFrame, pass)) routine.Step(clock, pass);
        }

        running.RemoveAll(static routine => !routine.IsRunning);
    }
}
