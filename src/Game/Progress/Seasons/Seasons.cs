using Kestova.Game.Albums;

namespace Kestova.Game.Progress;

/// <summary>
/// All seasons in the order in which they are played. It tells where the player stands, from the levels that are
/// completed and from how many there were.
/// </summary>
public sealed class Seasons
{
    readonly List<Season> seasons = [];

    public IReadOnlyList<Season> seasonsList => seasons;

    /// <summary>The first season that isn't completed; the last one when all are.</summary>
    public Season CurrentSeason => seasons.Find(static season => season.Valid && !season.EpisodeList.TrueForAll(IsCompleted)) ?? seasons[^1];

    /// <summary>The first episode that isn't completed. Before content that is still to come, and after the last episode, the one before.</summary>
    public Episodes? CurrentEpisode
    {
        get
        {
            Episodes? completed = null;
            foreach (var episode in AllEpisodes)
            {
                if (!episode.Completed) return episode.levels.Count > 0 ? episode : completed;
                completed = episode;
            }

            return completed;
        }
    }

    /// <summary>What follows the first episode that isn't completed.</summary>
    public Episodes? nextEpisode => AllEpisodes.SkipWhile(IsCompleted).Skip(1).FirstOrDefault();

    /// <summary>The place of the next level's episode among all; their number when there is no such level.</summary>
    public int CurrentEpisodeIdx
    {
        get
        {
            var before = 0;
            return AllEpisodes.TakeWhile(episode => (before += episode.levels.Count) < ProfileStorage.numLevels).Count();
        }
    }

    /// <summary>The number of the last level.</summary>
    public int LastLevelIdx => AllEpisodes.Sum(static episode => episode.levels.Count);

    /// <summary>The number of the last episode.</summary>
    public int LastEpisodeIdx => AllEpisodes.Count();

    IEnumerable<Episodes> AllEpisodes => seasons.Where(static season => season.Valid).SelectMany(static season => season.EpisodeList);

    public Season? Find(int order) => seasons.Find(season => season.order == order);

    public void AddSeason(Season season) => seasons.Add(season);

    /// <summary>One picture for every episode that can be played.</summary>
    public List<WallpaperData> GetWallpaperData()
    {
        var wallpapers = new List<WallpaperData>();
        var levels = 0;
        foreach (var episode in AllEpisodes)
        {
            if (episode.levels.Count == 0) continue;
            wallpapers.Add(new(levels, wallpapers.Count + 1, episode.keyart, episode.collectionKeyart, episode.episodeTitle));
            levels += episode.levels.Count;
        }

        return wallpapers;
    }

    /// <summary>From then on the player may choose between seasons.</summary>
    public bool SeasonOneCompleted() => seasons is [var first, ..] && first.EpisodeList.TrueForAll(IsCompleted);

    /// <summary>Lets every level read its completion again, after the store has changed under it.</summary>
    public void ResetCache() => seasons.ForEach(static season => season.EpisodeList.ForEach(static episode => episode.levels.ForEach(static level => level.ResetCache())));

    /// <summary>A copy to be played and changed, with its levels counted from 1.</summary>
    public Seasons Clone()
    {
        var copy = new Seasons();
        var level = 0;
        foreach (var season in seasons) copy.AddSeason(season.Clone(ref level));
        return copy;
    }

    static bool IsCompleted(Episodes episode) => episode.Completed;
}
