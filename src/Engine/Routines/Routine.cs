namespace Kestova.Engine;

/// <summary>A running routine. Its handle may be kept after the end; stopping it again does no harm.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator<Wait>> steps = new();
    readonly string name;
    Wait wait;
    double due;
    int frame;
    int pass;
    bool stepping;

    internal Routine(IEnumerator<Wait> first, Node? host)
    {
        steps.Push(first);
        Host = host;
        name = host is null ? first.GetType().Name : $"{first.GetType().Name} of '{host.Name}'";
    }

    public bool IsRunning { get; private set; } = true;

    internal Node? Host { get; }

    /// <summary>Ends the routine for good, also from inside itself: then it ends at its next wait.</summary>
    public void Stop()
    {
        IsRunning = false;
        if (!stepping) Close();
    }

    internal bool IsDue(Clock clock, bool endOfFrame, int currentPass)
    {
        if (endOfFrame) return wait.What == Wait.Kind.EndOfFrame && currentPass > pass;
        if (clock.Frame <= frame) return false;
        return wait.What switch
        {
            Wait.Kind.Frame => true,
            Wait.Kind.GameTime => clock.Time >= due,
            Wait.Kind.RealTime => clock.UnscaledTime >= due,
            Wait.Kind.Condition => IsMet((Func<bool>)wait.Subject!),
            Wait.Kind.Routine => !((Routine)wait.Subject!).IsRunning,
            _ => false,
        };
    }

    /// <summary>Runs to the next wait. A failure ends this routine alone.</summary>
    internal void Step(Clock clock, int currentPass)
    {
        stepping = true;
        try
        {
            while (IsRunning && Advance()) { }
        }
        catch (Exception exception)
        {
            IsRunning = false;
            Log.Error($"The routine {name} failed and has ended", exception);
        }

        stepping = false;
        if (!IsRunning)
        {
            Close();
            return;
        }

        // Frames rarely add up to a round number of seconds; a tenth of a millisecond isn't worth another frame.
        const double slack = 1e-4;
        due = wait.Time - slack + (wait.What == Wait.Kind.GameTime ? clock.Time : clock.UnscaledTime);
        frame = clock.Frame;
        pass = currentPass;
    }

    /// <summary>Takes one step; true when the next one follows at once.</summary>
    bool Advance()
    {
        var current = steps.Peek();
        if (!current.MoveNext())
        {
            steps.Pop().Dispose();
            IsRunning = IsRunning && steps.Count > 0;
            return true;
        }

        wait = current.Current;
        if (wait.What != Wait.Kind.Steps) return false;
        steps.Push((IEnumerator<Wait>)wait.Subject!);
        return true;
    }

    bool IsMet(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception exception)
        {
            Log.Error($"The condition that the routine {name} waits for failed; the routine has ended", exception);
            Stop();
            return false;
        }
    }

    void Close()
    {
        while (steps.TryPop(out var left)) Log.Guard(left.Dispose, name);
    }
}
