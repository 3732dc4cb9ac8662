/*
 * Binds the player levels document but only resets the level rewards when applied, so TryApply
 * succeeds whenever it returns and BalanceSetManager counts the group as applied.
 */
namespace Kestova.Game.Config;

/// <summary>The config group for player levels. No balance changes them yet.</summary>
public sealed class ConfigGroupPlayerReputation : IConfigGroup
{
    readonly ConfiguratorReputationRewards configuratorReputationRewards = new();

    public ConfigGroupPlayerReputation()
    {
        DebugEx.Log(LogModule.Configs, $"[{nameof(ConfigGroupPlayerReputation)}] Initializing");
        BalanceDocuments.PlayerLevels.Bind();
    }

    public bool TryApply(out string errorMessage)
    {
        configuratorReputationRewards.ResetConfig();
        errorMessage = "";
        return true;
    }
}
