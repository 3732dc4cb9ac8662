namespace Kestova.Engine;

/// <summary>A running routine. Its handle may be kept after the end; stopping it again does no harm.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator<Wait>> steps = new();
    readonly Type source;
    Wait wait;
    double due;
    int frame = -1;
    bool isResuming;

    internal Routine(IEnumerator<Wait> first, Node? host)
    {
        steps.Push(first);
        source = first.GetType();
        Host = host;
    }

    public bool IsRunning { get; private set; } = true;

    internal Node? Host { get; }

    /// <summary>Stops the routine permanently. Called from inside the routine, it takes effect at the next yield.</summary>
    public void Stop()
    {
        IsRunning = false;
        if (!isResuming) Close();
    }

    public override string ToString()
    {
        // The compiler makes a type of each such method and calls it something like "<Fly>d__7".
        var method = source.Name.Split(['<', '>'], StringSplitOptions.RemoveEmptyEntries)[0];
        return $"The routine {source.DeclaringType?.Name}.{method}{(Host is null ? "" : $" of '{Host}'")}";
    }

    /// <summary>Runs to the next yield if the current wait is over. An exception stops only this routine.</summary>
    internal void Resume(Clock clock, bool endOfFrame)
    {
        isResuming = true;
        try
        {
            if (IsDue(clock, endOfFrame))
            {
                while (IsRunning && Advance()) { }
                frame = clock.Frame;
                due = wait.Time + (wait.What == Wait.Kind.GameTime ? clock.Time : clock.UnscaledTime);
            }
        }
        catch (Exception exception)
        {
            IsRunning = false;
            Log.Error($"{this} failed and has ended", exception);
        }

        isResuming = false;
        if (!IsRunning) Close();
    }

    bool IsDue(Clock clock, bool endOfFrame)
    {
        if (endOfFrame) return wait.What == Wait.Kind.EndOfFrame;
        return clock.Frame > frame && wait.What switch
        {
            Wait.Kind.Frame => true,
            Wait.Kind.GameTime => clock.Time >= due - Clock.Slack,
            Wait.Kind.RealTime => clock.UnscaledTime >= due - Clock.Slack,
            Wait.Kind.Condition => wait.Condition!(),
            _ => false,
        };
    }

    /// <summary>Advances the iterator once; returns true if it should be advanced again in this frame.</summary>
    bool Advance()
    {
        var current = steps.Peek();
        if (!current.MoveNext())
        {
            steps.Pop().Dispose();
            IsRunning &= steps.Count > 0;
            return true;
        }

        wait = current.Current;
        if (wait.Steps is null) return false;
        steps.Push(wait.Steps);
        return true;
    }

    void Close()
    {
        while (steps.TryPop(out var left)) Log.Guard(left.Dispose, this);
    }
}
