/*
 * Replaces the episodes of one season with a remote list and words the errors for a missing
 * document or record itself; a refusal by the season also names the record's id.
 */
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

public sealed class ConfiguratorEpisodes(Season season) : Configurator<EpisodeConfig[]>(BalanceDocuments.Episodes)
{
    protected override string NoDocument => $"Config is null for {Key}.";

    public override void ResetConfig() => season.ResetEpisodes();

    protected override void Import(string id, EpisodeConfig[] record) =>
        Require(season.ImportEpisodes(record, out var error), $"Failed to import episodes {id}: {error}");

    protected override string NoRecord(string id) => $"Config {id} not found in {Key}.";
}
