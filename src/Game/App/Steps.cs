using System.Collections;

namespace Kestova.Game.App;

/// <summary>What has to happen in a fixed order, each step under its name. One that fails is logged, and the next one follows.</summary>
public sealed class Steps : IEnumerable<string>
{
    readonly List<(string Name, Func<IEnumerator<Wait>?> Run)> steps = [];

    public void Add(string name, Action step) => steps.Add((name, () =>
    {
        step();
        return null;
    }));

    /// <summary>For a step that has to wait for something.</summary>
    public void Add(string name, Func<IEnumerator<Wait>> step) => steps.Add((name, step));

    public IEnumerator<string> GetEnumerator() => steps.Select(static step => step.Name).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Takes only as many frames as its steps wait for.</summary>
    public IEnumerator<Wait> Run()
    {
        foreach (var (name, run) in steps)
        {
            IEnumerator<Wait>? rest = null;
            try
            {
                rest = run();
            }
            catch (Exception exception)
            {
                Log.Error($"The step '{name}' failed.", exception);
            }

            if (rest is not null) yield return Wait.For(rest);
        }
    }
}
