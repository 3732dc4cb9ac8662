/*
 * Replaces the rewards of one activity variant with a remote record, which is checked in full by
 * ProblemIn before anything is overridden. Any problem, from the check or from the override
 * itself, becomes one refusal that ImportConfig reports to its caller.
 */
using Kestova.Game.Activities;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>Rewards of a side job or workshop. There must be some for every season.</summary>
public sealed class ConfiguratorActivityRewards(ResourcesPack resourcesPack, string variantId)
    : VariantConfigurator<RemoteActivitiesRewards>(
        variantId,
        resourcesPack.artefactsConfig,
        BalanceDocuments.ActivityRewards.Key,
        static () => BalanceDocuments.ActivityRewards.Read()?.replacement_rewards)
{
    /// <summary>
    /// Covers two cases, since the read delegate gives null both for a missing document and for one
    /// without replacement_rewards.
    /// </summary>
    protected override string NoDocument => $"{Key} is null or rewards is null";

    public override void ResetConfig() => Artefacts.rewardsBalance.ResetRewardsOverride(VariantId);

    protected override void Import(string id, RemoteActivitiesRewards record)
    {
        var problem = ProblemIn(id, record.winRewards);
        if (problem is null && !Artefacts.rewardsBalance.AddRewardsOverride(id, VariantId, record, out var error))
            problem = $"Failed to add variant {VariantId} for balance {id}: {error}";
        Require(problem is null, $"Failed to import rewards for ID: {id}. Error: {problem}");
    }

    protected override string NoRecord(string id) => $"{id} not found in {Key}";

    protected override string Broken(string id, Exception exception) => $"Exception while importing {id}: {exception.Message}";

    /// <summary>
    /// Returns the first problem found, or null if there is none. With 5 seasons, 4 entries are
    /// refused; 6 are accepted, but the sixth is checked as well. The positions in the message
    /// count from zero.
    /// </summary>
    string? ProblemIn(string id, ItemPack[][][] winRewards)
    {
        var seasons = resourcesPack.seasonsConfig.config.seasonsList.Count;
        if (winRewards.Length < seasons) return $"Win rewards for {id} count < last episode index. {winRewards.Length} < {seasons}";
        foreach (var (episode, levels) in winRewards.Index())
        {
            foreach (var (level, rewards) in levels.Index())
            {
                var index = Array.FindIndex(rewards, static reward => !reward.CheckIfEligible());
                if (index >= 0) return $"Reward in balance {id} at episode {episode}, level {level} and index {index} failed check";
            }
        }

        return null;
    }
}
