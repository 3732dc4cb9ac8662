using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>Builds episodes from their records alone. Invalid records throw a ParsingException.</summary>
static class EpisodeBuilder
{
    public static EpisodesLevelsGoals Build(EpisodeConfig[] episodes, ResourcesPack resourcesPack) =>
        new() { episodes = [.. episodes.Select(config => Build(config, resourcesPack))] };

    /// <summary>Builds an order's targets. <paramref name="place"/> names the order in error messages.</summary>
    public static List<GoalTarget> Targets(GoalConfig config, string place)
    {
        var targets = new List<GoalTarget>();
        foreach (var pack in config.targets ?? [])
        {
            if (string.IsNullOrEmpty(pack.s)) continue;
            var target = pack.ConvertToGoalTarget();
            targets.Add(target.item is null ? throw new ParsingException($"Invalid item {pack.s} in {place}") : target);
        }

        return targets;
    }

    /// <summary>Sets the rewards of a level or an order. <paramref name="place"/> names it in error messages.</summary>
    public static void Reward(RewardedStep step, ItemPack[]? rewards, string place)
    {
        if (!step.ImportRewards(rewards, out var error)) throw new ParsingException($"Rewards; {place}: {error}");
    }

    /// <summary>The same for an order, which may also give album chests. It keeps those that it has unless others are named.</summary>
    public static void RewardOrder(Goal goal, ItemPack[] rewards, string place)
    {
        var chests = Array.FindAll(rewards, static pack => pack.s == ItemPack.ALBUM_CHEST);
        var others = Array.FindAll(rewards, static pack => pack.s != ItemPack.ALBUM_CHEST);
        if (chests.Length > 0)
        {
            (goal.rewardsAlbums, goal.rewardsItems) = ([.. chests], []);
            goal.ResetRewards();
        }

        if (others.Length > 0 || chests.Length == 0) Reward(goal, others, place);
    }

    static Episodes Build(EpisodeConfig config, ResourcesPack resourcesPack)
    {
        var levels = config.levels ?? throw new ParsingException($"Episode {config.title} has no levels");
        var episode = new Episodes { episodeTitle = config.title, levels = [.. levels.Select(level => Build(level, config.title, resourcesPack))] };
        episode.SetKeyArtNames(config.keyArtName, config.wallPaperArtName);
        episode.SetKeyart(PictureOf(config.keyArtName), PictureOf(config.wallPaperArtName));
        return episode;
    }

    static Level Build(LevelConfig config, string title, ResourcesPack resourcesPack)
    {
        var place = $"episode {title} level {config.id}";
        var goals = config.goals ?? throw new ParsingException($"No goals; {place}");
        var level = new Level { id = config.id, levelNum = config.levelNum, rewardsExp = config.rewardExp };
        if (config.rewardItems is not null) Reward(level, config.rewardItems, place);
        level.goals = [.. goals.Select(goal => Build(goal, place, resourcesPack))];
        return level;
    }

    static Goal Build(GoalConfig config, string place, ResourcesPack resourcesPack)
    {
        var goal = new Goal
        {
            id = config.id,
            rewardsExp = config.rewardsExp,
            clientImage = resourcesPack.GetClientImage(config.npc),
            goalTarget = Targets(config, $"goal {config.id}"),
        };
        if (config.rewardItems is { } rewards) RewardOrder(goal, rewards, $"{place} goal {config.id}");
        return goal;
    }

    static RemoteSprite? PictureOf(string name) => name.Length > 0 ? AssetDeliveryManager.GetRemoteSprite(name) : null;
}
