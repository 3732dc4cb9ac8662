namespace Kestova.Engine;

/// <summary>
/// The scenes by name, one of them on the stage at a time. When the next one comes, the last one is destroyed with all
/// that stands in it; what was put on the stage's root stays.
/// </summary>
public sealed class Scenes(Stage stage)
{
    readonly Dictionary<string, Func<Node>> builders = [];

    public Node? Current { get; private set; }

    public void Add(string name, Func<Node> build) => builders[name] = build;

    /// <summary>Starts to load; the scene appears on a later frame, and not before it may.</summary>
    public SceneLoad Load(string name, bool mayActivate = true)
    {
        if (!builders.TryGetValue(name, out var build)) throw new ArgumentException($"There is no scene '{name}'.");
        var load = new SceneLoad(name) { MayActivate = mayActivate };
        stage.Routines.Start(Run(load, build));
        return load;
    }

    IEnumerator<Wait> Run(SceneLoad load, Func<Node> build)
    {
        yield return Wait.NextFrame;
        var scene = build();
        load.Progress = SceneLoad.Ready;
        yield return Wait.Until(() => load.MayActivate);
        Current?.Destroy();
        Current = scene;
        stage.Root.Add(scene);
        load.Progress = 1;
    }
}

/// <summary>A scene on its way to the stage.</summary>
public sealed class SceneLoad(string name)
{
    /// <summary>How far a scene gets before it has to be let in.</summary>
    public const float Ready = 0.9f;

    public string Name { get; } = name;

    public float Progress { get; internal set; }

    /// <summary>Whether the scene may take the place of the one that runs.</summary>
    public bool MayActivate { get; set; }

    public bool IsDone => Progress >= 1;
}
