/*
 * Hands a remote record of puzzles to one season, and turns the season's refusal into a failed
 * import.
 */
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

public sealed class ConfiguratorEpisodePuzzle(Season season) : SeasonConfigurator<int[][][]>(BalanceDocuments.Puzzles)
{
    public override void ResetConfig() => season.ResetPuzzles();

    protected override void Import(string id, int[][][] record) => Require(season.ImportPuzzles(record, out var error), error);
}
