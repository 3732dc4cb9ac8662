namespace Kestova.Game.Progress;

/// <summary>All episodes of a season, in the order in which they are played.</summary>
public sealed class EpisodesLevelsGoals
{
    public List<Episodes> episodes = [];

    /// <summary>The placeholder for unreleased content: one empty level that can't be completed.</summary>
    public static EpisodesLevelsGoals Placeholder => new() { episodes = [new() { levels = [new()] }] };

    /// <summary>A copy whose level numbers continue from <paramref name="level"/>.</summary>
    public EpisodesLevelsGoals Clone(ref int level)
    {
        var copy = new EpisodesLevelsGoals();
        foreach (var episode in episodes) copy.episodes.Add(episode.Clone(ref level));
        return copy;
    }

    public EpisodesLevelsGoals Clone() => new() { episodes = episodes.ConvertAll(static episode => episode.Clone()) };
}
