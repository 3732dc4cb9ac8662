/*
 * Replaces the level table of the currency manager's experience system with a remote one,
 * converted to a levels config first, and hands back the built-in table on reset.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>Configures the experience target and the rewards of each player level.</summary>
public sealed class ConfiguratorReputationRewards() : Configurator<BalanceDocuments.RemoteReputationReward[]>(BalanceDocuments.PlayerLevels)
{
    public override void ResetConfig()
    {
        // Without a currency manager there is no override to undo, so a reset before it exists
        // does nothing.
        if (CurrencyManager.exists) CurrencyManager.instance.expSystem.ResetConfig();
    }

    protected override void Import(string id, BalanceDocuments.RemoteReputationReward[] record) =>
        CurrencyManager.instance.expSystem.OverrideConfig(PlayerLevelsConfig.From(record));

    protected override string NoRecord(string id) => $"Config with ID {id} not found in {Key}";
}
