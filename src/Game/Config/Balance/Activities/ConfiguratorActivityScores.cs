/*
 * Replaces the scores of one activity variant with a remote list, which is refused only when
 * AddScoreOverride turns it down, with its error as the reason.
 */
using Kestova.Game.Activities;

namespace Kestova.Game.Config;

public sealed class ConfiguratorActivityScores(ArtefactsConfig artefacts, string variantId)
    : VariantConfigurator<int[]>(variantId, artefacts, BalanceDocuments.ActivityScores)
{
    public override void ResetConfig() => Artefacts.ResetScoreOverride(VariantId);

    protected override void Import(string id, int[] record) => Require(Artefacts.AddScoreOverride(VariantId, record, out var error), error);
}
