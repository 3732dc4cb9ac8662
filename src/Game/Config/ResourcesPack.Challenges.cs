/*
 * Translates the item codes of a season's challenges into items and places in chains, and hands
 * them to the season's configuration. Chains and items must be in the pack by then, since a code
 * that isn't found is dropped for good.
 */
using Kestova.Game.Board;
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    /// <summary>Resolves the items of a season's challenges. Unknown ones are logged and skipped.</summary>
    void ApplyRemoteChallenges(Season season, SeasonChallengesConfigEntry remote, int seasonOrder)
    {
        // An existing configuration is changed in place.
        var config = season.challengesConfig ?? new();
        config.SetValuesFromBalanceConfig(
            [.. (remote.mainPools ?? []).Select(PoolOf)],
            PoolOf(remote.fillerPool),
            ItemsOf(remote.rewards1),
            ItemsOf(remote.rewards2),
            [.. (remote.rewardsPattern ?? []).Select(reward => new ChallengesReward(reward.eCost, reward.expValue, ItemsOf(reward.rewardItems)))],
            season.challengesConfig is null ? $"ChallengeSeason{seasonOrder}" : "");
        // Only a new configuration still needs clients, Init and its import into the season, in
        // that order and after its values are set.
        if (season.challengesConfig is not null) return;
        config.SetClients(clients);
        config.Init(this);
        season.ImportChallengesConfig(config);
    }

    /// <summary>
    /// A missing pool becomes an empty one. A pair stays even if none of its goals is found.
    /// </summary>
    ChallengesPool PoolOf(SeasonChallengesPool? pool) =>
        new([.. (pool?.elements ?? []).Select(pair => new ChallengesPoolPair { items = [.. (pair.items ?? []).Select(GoalOf).OfType<ChallengesGoal>()] })]);

    /// <summary>
    /// A goal is stored as a chain and a place in it, so an item without a chain counts as not
    /// found.
    /// </summary>
    ChallengesGoal? GoalOf(SeasonChallengesGoal goal)
    {
        if (GetChainNameByItemCode(goal.itemCode) is { } chain)
            return new() { chainName = chain, order = GetChainOrderByItemCode(goal.itemCode), amount = goal.amount, eCost = goal.eCost };
        Log.Error($"[ResourcesPack] Challenges item code '{goal.itemCode}' not found.");
        return null;
    }

    /// <summary>
    /// Keeps order and duplicates; blank codes are skipped without a log entry.
    /// </summary>
    List<ItemObject> ItemsOf(string[]? codes)
    {
        var items = new List<ItemObject>();
        foreach (var code in codes ?? [])
        {
            if (string.IsNullOrEmpty(code)) continue;
            if (GetItemObjectByCode(code) is { } item) items.Add(item);
            else Log.Error($"[ResourcesPack] Item code '{code}' not found.");
        }

        return items;
    }
}
