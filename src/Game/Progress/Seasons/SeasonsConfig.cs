namespace Kestova.Game.Progress;

/// <summary>Holds the unmodified built-in seasons and the working copy.</summary>
public sealed class SeasonsConfig(Seasons seasons)
{
    /// <summary>The working copy of the seasons.</summary>
    public Seasons config { get => field ?? seasons; private set; }

    public void Init() => config = seasons.Clone();
}
