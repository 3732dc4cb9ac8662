/*
 * Replaces the item lists of built-in chains, found by their names. Import resolves each chain and
 * code, then checks the outcome across all chains, and only then changes anything. Chains that the
 * record doesn't mention keep their current items.
 */
using Kestova.Game.Board;
using ChainConfig = Kestova.Game.Config.BalanceDocuments.ChainConfig;

namespace Kestova.Game.Config;

/// <summary>Configures which items merge into one another.</summary>
public sealed class ConfiguratorChainObject(ResourcesPack resourcesPack) : Configurator<Dictionary<string, ChainConfig>>(BalanceDocuments.Chains)
{
    public override void ResetConfig() => Array.ForEach(resourcesPack.chainObjects, static chain => chain.Reset());

    /// <summary>All chains are checked before the first one changes.</summary>
    protected override void Import(string id, Dictionary<string, ChainConfig> record)
    {
        var changes = record.ToDictionary(entry => ChainOf(entry.Key, entry.Value), entry => Array.ConvertAll(entry.Value.items, ItemOf));
        // Counts in how many chains each item would end up, taking new lists where there are some
        // and current lists elsewhere. Distinct lets an item repeat within one chain. Moving an
        // item from chain A to B therefore needs both in the record: with B alone, A still holds
        // it and the count is 2.
        var shared = resourcesPack.chainObjects.SelectMany(chain => changes.GetValueOrDefault(chain, chain.currentItems).Distinct())
            .OfType<ItemObject>().CountBy(static item => item).FirstOrDefault(static item => item.Value > 1).Key;
        Require(shared is null, $"Item {shared?.GetItemCode()} is referenced by multiple chains.");
        foreach (var (chain, items) in changes) chain.Import(items);
    }

    ChainObject ChainOf(string name, ChainConfig config)
    {
        Require(config.type.Length > 0, $"Chain type is empty for config: {name}");
        return Array.Find(resourcesPack.chainObjects, chain => chain.chainName == name)
            ?? throw new ParsingException($"Chain object not found for type: {name}");
    }

    ItemObject? ItemOf(string code) => resourcesPack.GetItemObjectByCode(code) ?? throw new ParsingException($"Item not found for code: {code}");
}
