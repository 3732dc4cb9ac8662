/*
 * Replaces the rewards of one treasure hunt variant with remote tasks, after checking that their
 * chest can be found. It derives from Configurator directly, so its refusals are logged as errors,
 * not as warnings like those of the VariantConfigurator classes.
 */
using Kestova.Game.Activities;

namespace Kestova.Game.Config;

/// <summary>The tasks of a treasure hunt, whose grand prize must be a chest that exists.</summary>
public sealed class ConfiguratorMergeTreasuresTasks(ActivitiesRewardsBalance rewards, string variantId)
    : Configurator<RemoteMTTasks>(BalanceDocuments.TreasureTasks)
{
    public override void ResetConfig() => rewards.ResetRewardsOverride(variantId);

    protected override void Import(string id, RemoteMTTasks record)
    {
        // A missing chest pool refuses the record just as an unknown chest id does.
        Require(
            ResourcesPack.randomChestsPoolConfig?.GetConfigById(record.grandPrizeRandomChestId) is not null,
            $"Random chest not found in pool: {record.grandPrizeRandomChestId}");
        Require(rewards.AddRewardsOverrideMT(id, variantId, record, out var error), $"Failed to import mt reward balance {id} variant {variantId}: {error}");
    }

    protected override string NoRecord(string id) => $"Can't find merge treasures task ID: {id} in config";
}
