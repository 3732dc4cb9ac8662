namespace Kestova.Engine;

/// <summary>
/// The scenes by name. One is active at a time; activating the next destroys it. Nodes added to the stage's root survive.
/// </summary>
public sealed class Scenes(Stage stage)
{
    readonly Dictionary<string, Func<Node>> builders = [];

    public Node? Current { get; private set; }

    public void Add(string name, Func<Node> build) => builders[name] = build;

    /// <summary>Starts loading a scene. It is activated on a later frame, once <see cref="SceneLoad.MayActivate"/> is true.</summary>
    public SceneLoad Load(string name, bool mayActivate = true)
    {
        if (!builders.TryGetValue(name, out var build)) throw new ArgumentException($"There is no scene '{name}'.");
        var load = new SceneLoad { MayActivate = mayActivate };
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

/// <summary>The state of a loading scene.</summary>
public sealed class SceneLoad
{
    /// <summary>The progress at which a loaded scene waits for activation.</summary>
    public const float Ready = 0.9f;

    public float Progress { get; internal set; }

    /// <summary>Whether the loaded scene may replace the current one.</summary>
    public bool MayActivate { get; set; }

    public bool IsDone => Progress >= 1;
}
