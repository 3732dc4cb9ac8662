/*
 * Applies the item side of the balance in one go. The constructor creates four configurators over
 * the same resource pack and binds their documents, plus the one that names the record for each.
 * TryApply reads those ids and imports chains, items, bubbles and speed-ups in that order. The
 * first refusal resets all four, so a caller sees either the whole balance or the built-in
 * content.
 */
namespace Kestova.Game.Config;

/// <summary>Configures items and chains. Either all changes apply or none.</summary>
public sealed class ConfigGroupItemsBalances : IConfigGroup
{
    const LogModule Module = LogModule.ItemsBalancesConfigGroup;

    readonly ConfiguratorChainObject chains;
    readonly ConfiguratorItemObject items;
    readonly ConfiguratorBubbles bubbles;
    readonly ConfiguratorSpeedups speedUps;

    public ConfigGroupItemsBalances(ResourcesPack resourcesPack)
    {
        DebugEx.Log(Module, "Initializing with resource pack");
        (chains, items, bubbles, speedUps) = (new(resourcesPack), new(resourcesPack), new(resourcesPack), new(resourcesPack));
        BalanceDocuments.Items.Bind();
        BalanceDocuments.Chains.Bind();
        BalanceDocuments.ItemAdjustments.Bind();
        BalanceDocuments.Bubbles.Bind();
        BalanceDocuments.SpeedUps.Bind();
    }

    public bool TryApply(out string errorMessage)
    {
        // Success is signalled by an empty message, never by null, so a reason for failure must
        // not be empty.
        errorMessage = Apply() ?? "";
        if (errorMessage.Length == 0) DebugEx.Log(Module, "Successfully imported all configurations");
        return errorMessage.Length == 0;
    }

    /// <summary>Returns the reason for a failure, or null.</summary>
    string? Apply()
    {
        if (BalanceDocuments.Items.Read() is not { } ids) return $"{BalanceDocuments.Items.Key} is null of invalid";
        // One non-empty id is enough to go on; only a record with all five empty is refused here,
        // before any configurator runs.
        if (ids.chains_balance_id.Length
            + ids.items_balance_id.Length
            + ids.bubbles_balance_id.Length
            + ids.speed_ups_balance_id.Length
            + ids.collections_balance_id.Length == 0)
        {
            return $"{BalanceDocuments.Items.Key} is invalid: "
                + "chainsBalanceID: , itemsBalanceID: , bubblesBalanceID: , speedUpsBalanceID: , collectionsBalanceID: ";
        }

        (string Kind, IConfigurator Configurator, string Id)[] steps =
        [
            ("chains", chains, ids.chains_balance_id),
            ("items", items, ids.items_balance_id),
            ("bubbles", bubbles, ids.bubbles_balance_id),
            ("speedups", speedUps, ids.speed_ups_balance_id),
        ];
        foreach (var (kind, configurator, id) in steps)
        {
            // If items are refused, for example, chains are already imported while bubbles and
            // speed-ups are not. All four are reset anyway, which relies on ResetConfig being
            // harmless without an import.
            if (configurator.ImportConfig(id, out var error)) continue;
            // Chains come last, since they assign themselves to the active items.
            foreach (var step in steps.Reverse()) step.Configurator.ResetConfig();
            return $"Failed to import {kind} balance; id: {id}; Error: {error}";
        }

        return null;
    }
}
