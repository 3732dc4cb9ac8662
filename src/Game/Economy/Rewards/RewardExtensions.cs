using Kestova.Game.Board;

namespace Kestova.Game.Economy;

public static class RewardExtensions
{
    /// <summary>One pack for each code, with the number of its items.</summary>
    public static List<ItemPack> ConvertToItemPack(this IEnumerable<ItemData> items) =>
        [.. items.CountBy(static item => item.itemCode).Select(static code => new ItemPack(code.Key, code.Value))];

    /// <summary>The lines of a chest that holds these items, one for each kind.</summary>
    public static List<ChestClaimPopupReward> ConvertToChestClaimData(this IEnumerable<ItemData> items)
    {
        var rows = new List<ChestClaimPopupReward>();
        foreach (var item in items)
        {
            var place = rows.FindIndex(row => row.referenceItem!.CompareChainAndOrder(item));
            if (place < 0) rows.Add(new(ItemPack.SpriteOf(item), 1, item.title, item, RewardType.Item));
            else rows[place] = rows[place] with { amount = rows[place].amount + 1 };
        }

        return rows;
    }

    public static List<ChestClaimPopupReward> ConvertToChestClaimData(this IEnumerable<ItemObject> items) =>
        items.Select(static item => item.currentItemData).ConvertToChestClaimData();

    /// <summary>The chest rows for these packs. Unknown packs are logged and skipped.</summary>
    public static List<ChestClaimPopupReward> ConvertItemPackListToChestsItems(this IEnumerable<ItemPack> packs) =>
        [.. packs.Select(static pack => pack.GetChestClaimPopupReward()).OfType<ChestClaimPopupReward>()];

    /// <summary>Removes the first pack of each code that occurs more than once, and returns the same list.</summary>
    public static List<ItemPack> RemoveDuplicatedTypes(this List<ItemPack> packs)
    {
        foreach (var same in packs.GroupBy(static pack => pack.s).Where(static same => same.Skip(1).Any()).ToList()) packs.Remove(same.First());
        return packs;
    }
}
