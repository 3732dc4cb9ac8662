/*
 * Replaces the field of one activity variant with a remote one, which is validated, turned into a
 * level object and then registered under the variant id.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed class ConfiguratorActivityField(ResourcesPack resourcesPack, string variantId)
    : VariantConfigurator<RemoteFieldLevel>(variantId, resourcesPack.artefactsConfig, BalanceDocuments.ActivityFields)
{
    public override void ResetConfig() => Artefacts.ResetFieldOverride(VariantId);

    protected override void Import(string id, RemoteFieldLevel record)
    {
        // An invalid record gets one attempt at repair and is refused only if that fails too; the
        // message then carries both problems.
        if (!record.Validate(resourcesPack, out var problem))
            Require(record.TryFixField(resourcesPack, out var remaining), $"Validation failed: {problem}. Fix attempt failed: {remaining}");
        var level = record.GetLevelObject(resourcesPack) ?? throw new ParsingException("Failed to create LevelObject from RemoteFieldLevel");
        Require(Artefacts.AddFieldOverride(VariantId, level, out var error), error);
    }
}
