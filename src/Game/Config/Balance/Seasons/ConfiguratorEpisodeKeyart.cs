/*
 * Gives a season remote background and collection pictures, one of each per entry of the record.
 */
using Kestova.Game.Content;
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

public sealed class ConfiguratorEpisodeKeyart(Season season) : SeasonConfigurator<BalanceDocuments.KeyartConfig[]>(BalanceDocuments.Keyarts)
{
    public override void ResetConfig() => season.ResetKeyarts();

    protected override void Import(string id, BalanceDocuments.KeyartConfig[] record)
    {
        // Both arrays follow the order of the record, so the same index means the same episode in
        // each.
        var keyarts = Array.ConvertAll(record, static episode => AssetDeliveryManager.GetRemoteSprite(episode.background));
        var collections = Array.ConvertAll(record, static episode => AssetDeliveryManager.GetRemoteSprite(episode.collection_preview));
        Require(season.ImportKeyarts(keyarts, collections, out var error), error);
    }
}
