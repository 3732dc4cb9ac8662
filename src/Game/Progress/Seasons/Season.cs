using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>
/// A season: its field and the episodes played on it. Imported changes can be reset to the built-in content, which a remote season
/// doesn't have.
/// </summary>
public sealed partial class Season
{
    EpisodesLevelsGoals? baseSeasonEpisodes;
    FieldData? baseField;

    /// <summary>The season's id in balances, and the text key of its title.</summary>
    public string seasonName { get; init; } = "";

    public Sprite? seasonArt { get; private set; }

    /// <summary>The name of a picture that is still to be fetched.</summary>
    public string seasonArtName { get; private init; } = "";

    /// <summary>The season's intended position, from 1. Its list position is earlier if seasons before it are missing.</summary>
    public int order { get; private init; }

    public bool enabled { get; set; } = true;

    /// <summary>The current episodes, with imports applied.</summary>
    public EpisodesLevelsGoals? seasonEpisodes { get; private set; }

    /// <summary>The initial field. Its group identifies the season in saves.</summary>
    public FieldData? Field { get; private set; }

    public ChallengesConfig? challengesConfig { get; private set; }

    /// <summary>Whether it can be played. Invalid seasons are skipped when the player's position is looked up.</summary>
    public bool Valid => enabled
        && seasonName.Length > 0
        && (baseSeasonEpisodes ?? seasonEpisodes) is not null
        && challengesConfig is not null
        && (baseField ?? Field) is not null;

    /// <summary>The current episodes; empty for a remote season that failed to load.</summary>
    internal List<Episodes> EpisodeList => seasonEpisodes?.episodes ?? [];

    /// <summary>Returns to the built-in content.</summary>
    public void Init()
    {
        ResetEpisodes();
        ResetFieldInitial();
    }

    /// <summary>A mutable copy whose level numbers continue from <paramref name="level"/>.</summary>
    public Season Clone(ref int level)
    {
        if (!Valid)
        {
            Log.Warning($"Cloning invalid season {seasonName}");
            var nothing = EpisodesLevelsGoals.Placeholder;
            return new() { order = order, seasonArt = seasonArt, enabled = enabled, baseSeasonEpisodes = nothing, seasonEpisodes = nothing };
        }

        var episodes = baseSeasonEpisodes?.Clone(ref level);
        return new()
        {
            order = order,
            seasonName = seasonName,
            seasonArt = seasonArt,
            enabled = enabled,
            baseSeasonEpisodes = episodes,
            seasonEpisodes = seasonEpisodes ?? episodes,
            baseField = baseField,
            Field = Field,
            challengesConfig = challengesConfig,
        };
    }

    /// <summary>Restores the built-in episodes. A remote season has none and keeps its current ones.</summary>
    public void ResetEpisodes()
    {
        if (baseSeasonEpisodes is null) return;
        seasonEpisodes = baseSeasonEpisodes;
        foreach (var episode in EpisodeList)
        {
            episode.Init();
            episode.levels.ForEach(static level => level.ResetRewards());
        }
    }

    public void ResetFieldInitial() => Field = baseField ?? Field;

    public void ResetKeyarts() => EpisodeList.ForEach(static episode => episode.ResetKeyart());

    public void ResetPuzzles() => EpisodeList.ForEach(static episode => episode.levels.ForEach(static level => level.ResetPuzzle()));

    /// <summary>Makes everything that was imported the built-in content.</summary>
    internal void KeepImports()
    {
        if (seasonArtName.Length > 0) seasonArt = Stage.Current.Pictures[seasonArtName];
        EpisodeList.ForEach(static episode => episode.KeepImports());
        (baseSeasonEpisodes, seasonEpisodes) = (seasonEpisodes, null);
        baseField = Field;
    }
}
