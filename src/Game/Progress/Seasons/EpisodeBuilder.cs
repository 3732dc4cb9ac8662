/*
 * Creates episodes, levels and orders from records, from the outside in, without using built-in
 * episodes. Targets, Reward and RewardOrder also serve EpisodeBalancer, which applies them to
 * copies. The lists are filled at once, not lazily, so an invalid record throws while Build is
 * running and the caller gets no partly built result. The context strings passed inwards tell
 * which episode, level or order was at fault.
 */
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>Builds episodes from their records alone. Invalid records throw a ParsingException.</summary>
static class EpisodeBuilder
{
    public static EpisodesLevelsGoals Build(EpisodeConfig[] episodes, ResourcesPack resourcesPack) =>
        new() { episodes = [.. episodes.Select(config => Build(config, resourcesPack))] };

    /// <summary>Builds an order's targets. <paramref name="context"/> names the order in error messages.</summary>
    public static List<GoalTarget> Targets(GoalConfig config, string context)
    {
        var targets = new List<GoalTarget>();
        // A record without targets gives an empty list, not an error.
        foreach (var pack in config.targets ?? [])
        {
            // An entry without a name is skipped, whereas a name that yields no item refuses the
            // whole order.
            if (string.IsNullOrEmpty(pack.s)) continue;
            var target = pack.ConvertToGoalTarget();
            targets.Add(target.item is null ? throw new ParsingException($"Invalid item {pack.s} in {context}") : target);
        }

        return targets;
    }

    /// <summary>Sets the rewards of a level or an order. <paramref name="context"/> names it in error messages.</summary>
    public static void Reward(RewardedStep step, ItemPack[]? rewards, string context)
    {
        if (!step.ImportRewards(rewards, out var error)) throw new ParsingException($"Rewards; {context}: {error}");
    }

    /// <summary>The same for an order, which may also give album chests. It keeps those that it has unless others are named.</summary>
    public static void RewardOrder(Goal goal, ItemPack[] rewards, string context)
    {
        var chests = Array.FindAll(rewards, static pack => pack.s == ItemPack.ALBUM_CHEST);
        var others = Array.FindAll(rewards, static pack => pack.s != ItemPack.ALBUM_CHEST);
        // Naming chests replaces both kinds of reward, so an order copied from another one doesn't
        // keep that one's items. Without chests, the albums stay as they are.
        if (chests.Length > 0)
        {
            (goal.rewardsAlbums, goal.rewardsItems) = ([.. chests], []);
            goal.ResetRewards();
        }

        // Chests alone skip this call, as there are no items to import. A list with neither kind
        // still goes to ImportRewards as an empty array, so that it decides whether this is an
        // error.
        if (others.Length > 0 || chests.Length == 0) Reward(goal, others, context);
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
        var context = $"episode {title} level {config.id}";
        var goals = config.goals ?? throw new ParsingException($"No goals; {context}");
        var level = new Level { id = config.id, levelNum = config.levelNum, rewardsExp = config.rewardExp };
        // A level may leave its rewards out, but a list that is present has to pass ImportRewards.
        if (config.rewardItems is not null) Reward(level, config.rewardItems, context);
        level.goals = [.. goals.Select(goal => Build(goal, context, resourcesPack))];
        return level;
    }

    static Goal Build(GoalConfig config, string context, ResourcesPack resourcesPack)
    {
        var goal = new Goal
        {
            id = config.id,
            rewardsExp = config.rewardsExp,
            clientImage = resourcesPack.GetClientImage(config.npc),
            goalTarget = Targets(config, $"goal {config.id}"),
        };
        // As with levels, absent rewards are allowed and leave the new order's rewards untouched.
        if (config.rewardItems is { } rewards) RewardOrder(goal, rewards, $"{context} goal {config.id}");
        return goal;
    }

    /// <summary>
    /// An episode may come without a picture: an empty name gives null and requests nothing.
    /// </summary>
    static RemoteSprite? PictureOf(string name) => name.Length > 0 ? AssetDeliveryManager.GetRemoteSprite(name) : null;
}
