/*
 * Turns the records of a balance into episodes while keeping what the records lack, such as
 * portraits, from the built-in ones. Episodes are matched by title, levels and orders by id, and
 * each match is cloned before its values are overwritten, so the built-in data stays unchanged.
 * Where nothing matches, a random relative or an empty object stands in and the log tells of it.
 * Missing lists of levels or goals throw a ParsingException instead.
 */
namespace Kestova.Game.Progress;

/// <summary>
/// Builds a balance's episodes by changing copies of the built-in ones. Balances have no portraits, so additional entries are
/// copied from a random similar one.
/// </summary>
sealed class EpisodeBalancer(IReadOnlyList<Episodes> builtIn)
{
    /// <summary>The order that new orders are copied from when no similar one is nearby.</summary>
    Goal? template;

    public EpisodesLevelsGoals Build(EpisodeConfig[] episodes) => new() { episodes = [.. episodes.Select(Build)] };

    static T AnyOf<T>(List<T> list) => list[Stage.Current.RandomSource.Range(0, list.Count)];

    Episodes Build(EpisodeConfig config)
    {
        var original = builtIn.FirstOrDefault(episode => episode.episodeTitle == config.title);
        if (original is null) Log.Error($"[Season] Missing episode {config.title}. Creating new episode.");
        var episode = original?.CloneWithoutLevels() ?? new() { episodeTitle = config.title };
        var levels = config.levels ?? throw new ParsingException($"Episode {config.title} has no levels");
        // The levels are looked up in the original, because the copy was made without any.
        episode.levels = [.. levels.Select(level => Build(level, config.title, original))];
        return episode;
    }

    Level Build(LevelConfig config, string title, Episodes? episode)
    {
        var original = episode?.levels.Find(level => level.id == config.id);
        var level = original?.Clone() ?? AnyLevel(config.id, title, episode);
        var goals = config.goals ?? throw new ParsingException($"No goals; episode {title} level {config.id}");
        // A copy of a random level still carries that level's id.
        level.id = config.id;
        level.rewardsExp = config.rewardExp;
        EpisodeBuilder.Reward(level, config.rewardItems, $"episode {title} level {config.id}");
        // Gets the matched level, not the copy. For a level without a match this is null, so its
        // orders are made from template.
        level.goals = [.. goals.Select(goal => Build(goal, config.id, title, original))];
        return level;
    }

    static Level AnyLevel(string id, string title, Episodes? episode)
    {
        var missing = $"[Season] Missing level id {id} in episode {title}. Creating new level";
        if (episode is not { levels.Count: > 0 })
        {
            Log.Error($"{missing}.");
            return new();
        }

        Log.Warning($"{missing} from random level.");
        return AnyOf(episode.levels).Clone();
    }

    Goal Build(GoalConfig config, string levelId, string title, Level? level)
    {
        var goal = level?.goals.Find(goal => goal.id == config.id)?.Clone() ?? AnyGoal(config.id, levelId, level);
        goal.id = config.id;
        goal.rewardsExp = config.rewardsExp;
        goal.goalTarget = EpisodeBuilder.Targets(config, $"goals {levelId}");
        // Without rewards in the record, the order keeps those of the one it was copied from.
        if (config.rewardItems is null) Log.Warning($"[Season] Missing reward goals for level {levelId}");
        else EpisodeBuilder.RewardOrder(goal, config.rewardItems, $"episode {title} level {levelId} goal {config.id}");
        return goal;
    }

    Goal AnyGoal(string id, string levelId, Level? level)
    {
        var missing = $"[Season] Missing goal id {id} in level {levelId}. Creating new goal";
        if (level is { goals.Count: > 0 })
        {
            Log.Warning($"{missing} from random goal.");
            // Remembered, so that later orders with no level to copy from have a recent one to
            // start from.
            return template = AnyOf(level.goals).Clone();
        }

        // Reached with no template yet, this needs a first built-in episode in which some level
        // has orders. The template may be a built-in order itself, hence the clone below.
        template ??= AnyOf(builtIn[0].levels.First(static known => known.goals.Count > 0).goals);
        Log.Error($"{missing}.");
        return template.Clone();
    }
}
