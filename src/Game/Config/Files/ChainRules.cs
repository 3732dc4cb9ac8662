/*
 * Finds faults in chains in two ways. FaultsOf looks at one catalogue chain and compares its codes
 * with the items in the pack, while MissingIn looks for the fixed places that must hold an item of
 * a given type. Both need a pack whose chains are built, since they rely on the chain names of
 * items and on lookups by chain.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>Validates chains, including those that the game's code depends on.</summary>
static class ChainRules
{
    /// <summary>The items that must exist because rewards and burst bubbles refer to them.</summary>
    static readonly (string Chain, int Order, ItemType Kind)[] needed =
    [
        ("energy", 0, ItemType.consumable),
        ("coins", 0, ItemType.consumable),
        ("coins", 2, ItemType.consumable),
        ("gems", 0, ItemType.consumable),
        ("stimulusChest", 0, ItemType.stimulusChest),
    ];

    public static IEnumerable<string> FaultsOf(ConfigItemChain chain, ResourcesPack pack)
    {
        if (chain.itemCodes.Count == 0) yield return "has no items";
        foreach (var code in chain.itemCodes)
        {
            // An item carries a single chain name, so a code listed in two chains is reported for
            // the one whose name it doesn't carry.
            if (pack.GetItemObjectByCode(code) is not { currentItemData: var item }) yield return $"names '{code}', which is no item";
            else if (item.ChainName != chain.chainName) yield return $"names '{code}', which is in the chain {item.ChainName}";
        }

        // Codes without an item are skipped here, as the loop above has reported them.
        var titles = chain.itemCodes.Select(code => pack.GetItemObjectByCode(code)?.currentItemData.title).OfType<string>();
        foreach (var title in titles.CountBy(static title => title).Where(static title => title.Value > 1))
            yield return $"has several items with the title {title.Key}";
    }

    /// <summary>Lists the required items that are missing.</summary>
    public static IEnumerable<string> MissingIn(ResourcesPack pack) =>
        from item in needed
        where !pack.TryGetChain(item.Chain, out var chain) || chain.GetItemAt(item.Order)?.currentItemData.itemType != item.Kind
        select $"need a {item.Kind} at place {item.Order} of the chain {item.Chain}";
}
