namespace Kestova.Engine;

/// <summary>The value a routine yields to say when it resumes. The default is the next frame.</summary>
public readonly struct Wait
{
    internal enum Kind
    {
        Frame,
        EndOfFrame,
        GameTime,
        RealTime,
        Condition,
    }

    internal Kind What { get; private init; }

    internal double Time { get; private init; }

    internal Func<bool>? Condition { get; private init; }

    internal IEnumerator<Wait>? Steps { get; private init; }

    public static Wait NextFrame => default;

    /// <summary>Waits until this frame is laid out and drawn.</summary>
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    /// <summary>Waits in game time, which stops while the game is paused.</summary>
    public static Wait Seconds(double seconds) => new() { What = Kind.GameTime, Time = seconds };

    /// <summary>Waits in unscaled time.</summary>
    public static Wait RealSeconds(double seconds) => new() { What = Kind.RealTime, Time = seconds };

    /// <summary>Waits until the condition is true, checking once a frame from the next frame on.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Condition, Condition = condition };

    /// <summary>Waits until a running routine has finished or been stopped.</summary>
    public static Wait For(Routine routine) => Until(() => !routine.IsRunning);

    /// <summary>Waits until the task has completed, successfully or not; the routine must check its result.</summary>
    public static Wait For(Task task) => Until(() => task.IsCompleted);

    /// <summary>Runs a nested routine, which stops when the outer one is stopped.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new() { Steps = steps };
}
