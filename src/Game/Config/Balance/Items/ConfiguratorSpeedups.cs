/*
 * Replaces the speed-up prices in the resource pack, leaving the check of the entries to the price
 * config itself.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>Overrides the speed-up prices.</summary>
public sealed class ConfiguratorSpeedups(ResourcesPack resourcesPack) : Configurator<Dictionary<string, ItemsSpeedupConfig>>(BalanceDocuments.SpeedUps)
{
    public override void ResetConfig() => resourcesPack.speedUpCostsConfig.Reset();

    protected override void Import(string id, Dictionary<string, ItemsSpeedupConfig> record)
    {
        Require(record.Count > 0, "Provided configuration is null or empty");
        // Arguments are evaluated from left to right, so the import has set the error before it is
        // passed on as the message.
        Require(resourcesPack.speedUpCostsConfig.Import(resourcesPack, record, out var error), error);
    }
}
