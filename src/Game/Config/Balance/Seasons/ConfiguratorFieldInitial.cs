/*
 * Replaces the initial field of one season with a remote one.
 */
using Kestova.Game.Board;
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

public sealed class ConfiguratorFieldInitial(ResourcesPack resourcesPack, Season season) : SeasonConfigurator<RemoteFieldLevel>(BalanceDocuments.SeasonFields)
{
    public override void ResetConfig() => season.ResetFieldInitial();

    protected override void Import(string id, RemoteFieldLevel record)
    {
        // Repair is tried only on a field that fails validation. If that fails too, the message
        // gives the first problem and what remained after the repair.
        if (!record.Validate(resourcesPack, out var problem))
            Require(record.TryFixField(resourcesPack, out var remaining), $"Field config not valid: {problem} & {remaining}");
        Require(season.ImportFieldInitial(record.GetFieldData(resourcesPack), out var error), error);
    }
}
