namespace Kestova.Game.Progress;

/// <summary>Keeps the built-in seasons as they are, beside the copy that everyone works with.</summary>
public sealed class SeasonsConfig(Seasons seasons)
{
    /// <summary>The seasons in force.</summary>
    public Seasons config { get => field ?? seasons; private set; }

    public void Init() => config = seasons.Clone();
}
