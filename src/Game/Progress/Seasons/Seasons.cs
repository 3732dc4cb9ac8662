using Kestova.Game.Albums;

namespace Kestova.Game.Progress;

/// <summary>All seasons in playing order. The player's position is derived from the completed levels and their count.</summary>
public sealed class Seasons
{
    readonly List<Season> seasons = [];

    public IReadOnlyList<Season> seasonsList => seasons;

    /// <summary>The first season that isn't completed; the last one when all are.</summary>
    public Season CurrentSeason => seasons.Find(static season => season.Valid && !season.EpisodeList.TrueForAll(IsCompleted)) ?? seasons[^1];

    /// <summary>The first uncompleted episode, or the previous one if that is unreleased or all are completed.</summary>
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

    /// <summary>The overall index of the next level's episode; the episode count if there is no next level.</summary>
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

    /// <summary>Whether the first season is completed, which unlocks the choice of seasons.</summary>
    public bool SeasonOneCompleted() => seasons is [var first, ..] && first.EpisodeList.TrueForAll(IsCompleted);

    /// <summary>Clears the levels' cached completion after the storage has changed.</summary>
    public void ResetCache()
    {
        var levels = seasons.SelectMany(static season => season.EpisodeList).SelectMany(static episode => episode.levels);
        foreach (var level in levels) level.ResetCache();
    }

    /// <summary>A mutable copy with its levels numbered from 1.</summary>
    public Seasons Clone()
    {
        var copy = new Seasons();
        var level = 0;
        foreach (var season in seasons) copy.AddSeason(season.Clone(ref level));
        return copy;
    }

    static bool IsCompleted(Episodes episode) => episode.Completed;
}
