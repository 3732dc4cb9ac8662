using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>What an offer for money contains, and how it is bought.</summary>
public static class OfferGoods
{
    /// <summary>The store ids that name their price and sell anything of that price.</summary>
    public static IEnumerable<string> PriceTiers =>
        Enumerable.Sequence(49, 999, 50).Concat(Enumerable.Sequence(1099, 1999, 100)).Concat(Enumerable.Sequence(2499, 9999, 500))
            .Select(static cents => string.Create(CultureInfo.InvariantCulture, $"usd_{cents / 100m:0.00}"));

    /// <summary>The goods for the episode that is played. Past the end of a list its last entry holds.</summary>
    public static List<ItemPack> ForEpisode(int[]? gems, ItemPack[][]? items) =>
        Sellable([new(ItemPack.GEMS, EntryOfEpisode(gems)), .. EntryOfEpisode(items) ?? []]);

    /// <summary>Leaves out what a purchase couldn't deliver, so that it is never promised.</summary>
    public static List<ItemPack> Sellable(IEnumerable<ItemPack> packs) => [.. packs.Where(static pack => pack.x > 0 && CanDeliver(pack))];

    /// <param name="ended">Called when the store has answered, either way.</param>
    /// <param name="paid">Called after a success, when the goods are granted but not yet shown.</param>
    public static void Buy(
        ConsumableObsolete product, List<ItemPack> goods, EnumCurrencySourceType source, string customPath, Action ended,
        Action<PurchasePair?> paid)
    {
        var byKind = goods.ToLookup(static pack => pack.Kind);
        product.SetDebtAndBuy(
            (isPaid, pair) =>
            {
                ended();
                if (isPaid) paid(pair);
            },
            Sum(RewardType.Gems), Sum(RewardType.Coins), Sum(RewardType.Energy),
            [.. byKind[RewardType.Item].Select(static pack => pack.ConvertToConfigItemID())],
            [.. byKind[RewardType.AlbumChest]],
            source, EnumCurrencySource.Custom, customPath);

        int Sum(RewardType kind) => byKind[kind].Sum(static pack => pack.x);
    }

    static T? EntryOfEpisode<T>(T[]? entries) =>
        entries is [_, ..] ? entries[Math.Clamp(GameState.currentEpisodeIndex, 0, entries.Length - 1)] : default;

    static bool CanDeliver(ItemPack pack)
    {
        if (pack.Kind is RewardType.Gems or RewardType.Coins or RewardType.Energy or RewardType.Item or RewardType.AlbumChest) return true;
        DebugEx.LogError(LogModule.Offers, $"Can't find item for {pack}: the offer goes without it.");
        return false;
    }
}
