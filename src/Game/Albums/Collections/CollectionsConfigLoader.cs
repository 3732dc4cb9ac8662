/*
 * Builds the item collections from a remote value. Load fetches it, ParseConfig walks the
 * categories, and ParseCard makes one entry for each level of a card's chains, with the reward
 * scaled by a second remote value. The entries come out without items; CollectionsDataObject.Init
 * has to link them before they are shown.
 */
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Albums;

/// <summary>The remote value that groups item chains into cards, and names a reward for each level of a chain.</summary>
public sealed record CollectionsConfig(CollectionsConfig.CollectionCategory[]? categories)
{
    public sealed record CollectionCategory(string categoryTitle, CollectionCard[]? cards);

    public sealed record CollectionCard(string title, string? iconLocked, string? iconUnlocked, CollectionChain[]? chains);

    /// <param name="entries">One for each level of the chain, from the first.</param>
    public sealed record CollectionChain(string? id, CollectionEntry?[]? entries);

    public sealed record CollectionEntry(ItemPack? reward);
}

public static class CollectionsConfigLoader
{
    const string Key = "collections_config", MultiplierKey = "collections_rewards_multiplier";

    public static void RegisterMappedType() => FlexValues.MapKeyToType<CollectionsConfig>(Key);

    /// <summary>Never fails: a configuration that can't be used is logged and gives empty collections.</summary>
    public static CollectionsDataObject Load()
    {
        try
        {
            // The pattern asks for at least one category, so a missing value, null categories and
            // an empty array all go on to the warning.
            if (FlexValues.GetObject<CollectionsConfig>(Key) is { categories: [_, ..] categories }) return ParseConfig(categories);
            Warn($"{Key} is empty or missing categories, skipping parse.");
        }
        catch (Exception exception)
        {
            Warn($"Failed to load {Key}, collections will stay empty. {exception.Message}");
        }

        return new([]);
    }

    static void Warn(string text) => DebugEx.LogWarning(LogModule.Configs, $"[CollectionsConfigLoader] {text}");

    static CollectionsDataObject ParseConfig(CollectionsConfig.CollectionCategory[] categories)
    {
        // The multiplier is a percentage: 150 gives a factor of 1.5, which turns a reward of 10
        // into 15.
        var factor = (float)FlexValues.GetDouble(MultiplierKey) / 100;
        // The spreads run the lazy queries here, so an exception from ParseCard is thrown while
        // Load can still catch it.
        return new(
        [
            .. from category in categories
               where category.cards is not null
               let cards = category.cards!.Where(static card => card.chains is not null).Select(card => ParseCard(card, factor))
               select new CollectionsConfigItemsCategory(category.categoryTitle, [.. cards]),
        ]);
    }

    static CollectionsConfigItemsCategoryElement ParseCard(CollectionsConfig.CollectionCard card, float factor)
    {
        var items = new List<CollectionsItemData>();
        foreach (var (id, entries) in card.chains!)
        {
            if (string.IsNullOrWhiteSpace(id))
            {
                DebugEx.LogError(LogModule.Configs, $"Chain Name is empty {id}");
                continue;
            }

            foreach (var (order, entry) in (entries ?? []).Index())
            {
                // One level without a reward ends the parse of all categories and leaves the
                // collections empty, whereas a chain without an id is only skipped.
                var reward = entry?.reward ?? throw new ParsingException($"Level {order + 1} of chain '{id}' has no reward.");
                items.Add(new(id, order + 1, new(reward.s, (factor * reward.x).RoundToInt())));
            }
        }

        // A missing icon becomes an empty string, because the card's tile tests the length to
        // choose its picture.
        return new(card.title, card.iconUnlocked ?? "", card.iconLocked ?? "", items);
    }
}
