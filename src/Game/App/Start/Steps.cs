using System.Collections;

namespace Kestova.Game.App;

/// <summary>What has to happen in a fixed order, each step under its name. One that fails is logged, and the next one follows.</summary>
public sealed class Steps : IEnumerable<string>
{
    readonly List<(string Name, Func<IEnumerator<Wait>?> Run)> steps = [];

    public void Add(string name, Action step) => steps.Add((name, () => RunAtOnce(step)));

    /// <summary>For a step that has to wait for something.</summary>
    public void Add(string name, Func<IEnumerator<Wait>> step) => steps.Add((name, step));

    public IEnumerator<string> GetEnumerator() => steps.Select(static step => step.Name).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Takes only as many frames as its steps wait for. They run on that node and end with it.</summary>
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
