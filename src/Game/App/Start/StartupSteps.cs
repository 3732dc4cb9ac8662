using System.Collections;

namespace Kestova.Game.App;

/// <summary>An ordered list of named steps. A step that fails is logged, and the next one runs.</summary>
public sealed class StartupSteps : IEnumerable<string>
{
    readonly List<(string Name, Func<IEnumerator<Wait>?> Run)> steps = [];

    public void Add(string name, Action step) => steps.Add((name, () => RunAtOnce(step)));

    /// <summary>Adds a step that is a coroutine.</summary>
    public void Add(string name, Func<IEnumerator<Wait>> step) => steps.Add((name, step));

    public IEnumerator<string> GetEnumerator() => steps.Select(static step => step.Name).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Runs the steps in order, yielding only where a step waits. They run on the host node and stop with it.</summary>
    public IEnumerator<Wait> Run(Node host)
    {
        foreach (var (name, run) in steps)
        {
            IEnumerator<Wait>? rest = null;
            Log.Guard(() => rest = run(), $"The step '{name}'");
            if (rest is not null && host.Run(rest) is { IsRunning: true } waiting) yield return Wait.For(waiting);
        }
    }

    static IEnumerator<Wait>? RunAtOnce(Action step)
    {
        step();
        return null;
    }
}
