/*
 * Replaces the goals of one activity variant with a remote list, which is taken whole or not at
 * all: one wrong goal refuses it.
 */
using Kestova.Game.Activities;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

public sealed class ConfiguratorSideJobGoals(ArtefactsConfig artefacts, string variantId)
    : VariantConfigurator<ItemPack[]>(variantId, artefacts, BalanceDocuments.SideJobGoals)
{
    public override void ResetConfig() => Artefacts.ResetSJGoalsOverride(VariantId);

    protected override void Import(string id, ItemPack[] record)
    {
        // Needs its own check, because TrueForAll is true for an empty array.
        Require(record.Length > 0, $"Empty SJ goals for variant: {VariantId}");
        Require(
            Array.TrueForAll(record, static goal => goal.x > 0 && goal.GetItemObject() is not null),
            $"Wrong item code or incorrect amount of SJ goals for variant: {VariantId}");
        Require(Artefacts.AddSJGoalsOverride(VariantId, record, out var error), error);
    }
}
