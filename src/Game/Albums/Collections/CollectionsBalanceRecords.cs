/*
 * Flattens parsed collections into plain strings and numbers: a category takes its cards along,
 * while rewards are converted separately, entry by entry.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Albums;

/// <summary>A category in the flat form in which a balance of the collections is exported.</summary>
public sealed record CollectionsCategoryConfig(string title, string localizationKey, CollectionsCategoryElementConfig[] elements)
{
    public static CollectionsCategoryConfig From(CollectionsConfigItemsCategory category) =>
        new(category.localizationKey, category.localizationKey, [.. category.elements.Select(CollectionsCategoryElementConfig.From)]);
}

public sealed record CollectionsCategoryElementConfig(string title, string itemCode, string localizationKey, int episode, string[] chainsTypes)
{
    /// <summary>
    /// Items has one entry for each level, so a chain of five levels would be named five times
    /// without Distinct.
    /// </summary>
    public static CollectionsCategoryElementConfig From(CollectionsConfigItemsCategoryElement card) => new(
        card.elementLocalizationKey, card.elementIcon, card.elementLocalizationKey, 0, [.. card.Items.Select(static item => item.claimChainName).Distinct()]);
}

public sealed record CollectionsRewardConfig(string itemCode, int energy, int coins, int gems)
{
    /// <summary>
    /// The entry must already be linked to its item, which supplies the code. A pack holds one
    /// currency, so 50 coins give the amounts 0, 50, 0, and a pack of some other currency gives
    /// three zeros.
    /// </summary>
    public static CollectionsRewardConfig From(CollectionsItemData entry)
    {
        return new(entry.itemObjectForClaim.GetItemCode(), AmountOf(ItemPack.ENERGY), AmountOf(ItemPack.COINS), AmountOf(ItemPack.GEMS));

        int AmountOf(string currency) => entry.rewardItemPack.s == currency ? entry.rewardItemPack.x : 0;
    }
}
