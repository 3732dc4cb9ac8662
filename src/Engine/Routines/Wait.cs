namespace Kestova.Engine;

/// <summary>What a routine yields: when it wants to go on. The default is the next frame.</summary>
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

    /// <summary>After this frame is laid out and drawn.</summary>
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    /// <summary>Game time, which stands still while the game is paused.</summary>
    public static Wait Seconds(double seconds) => new() { What = Kind.GameTime, Time = seconds };

    /// <summary>Time that passes whatever the game's clock is scaled to.</summary>
    public static Wait RealSeconds(double seconds) => new() { What = Kind.RealTime, Time = seconds };

    /// <summary>Asks once a frame, from the next one on.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Condition, Condition = condition };

    /// <summary>Until a routine that already runs has ended, by itself or stopped.</summary>
    public static Wait For(Routine routine) => Until(() => !routine.IsRunning);

    /// <summary>Until the task has ended, well or not; the routine looks at the task itself to know which.</summary>
    public static Wait For(Task task) => Until(() => task.IsCompleted);

    /// <summary>Runs these steps as part of the routine that yields them; stopping it stops them too.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new() { Steps = steps };
}
