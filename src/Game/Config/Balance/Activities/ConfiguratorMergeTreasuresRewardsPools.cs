using Kestova.Game.Activities;

namespace Kestova.Game.Config;

/// <summary>Imports the reward pools of treasure hunts. All records are imported; those before an invalid one are kept.</summary>
public sealed class ConfiguratorMergeTreasuresRewardsPools(ActivitiesRewardsBalance rewards) : Configurator<RemoteMTReward[]>(BalanceDocuments.TreasurePools)
{
    public override void ResetConfig() => rewards.ResetRemoteMTRewardsPool();

    protected override void Apply(string id)
    {
        foreach (var (poolId, pool) in Read()) Import(poolId, pool);
    }

    protected override void Import(string id, RemoteMTReward[] record) => Require(
        rewards.SetRemoteMTRewardsPool(id, record, out var error),
        $"Failed to import mt rewards pools: {id}. Error: .SetRemoteMTRewardsPool failed for balance ID: {id}. Error: {error}");
}
