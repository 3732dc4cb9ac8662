using Kestova.Game.Board;

namespace Kestova.Game.Economy;

public static class RewardExtensions
{
    /// <summary>One pack for each code, with the number of its items.</summary>
    public static List<ItemPack> ConvertToItemPack(this IEnumerable<ItemData> items) =>
        [.. items.CountBy(static item => item.itemCode).Select(static code => new ItemPack(code.Key, code.Value))];

    /// <summary>The chest popup's entries for these items, one per kind.</summary>
    public static List<ChestClaimPopupReward> ConvertToChestClaimData(this IEnumerable<ItemData> items)
    {
        var rows = new List<ChestClaimPopupReward>();
        foreach (var item in items)
        {
            var index = rows.FindIndex(row => row.referenceItem!.CompareChainAndOrder(item));
            if (index < 0) rows.Add(new(ItemPack.SpriteOf(item), 1, item.title, item, RewardType.Item));
            else rows[index] = rows[index] with { amount = rows[index].amount + 1 };
        }

        return rows;
    }

    public static List<ChestClaimPopupReward> ConvertToChestClaimData(this IEnumerable<ItemObject> items) =>
        items.Select(static item => item.currentItemData).ConvertToChestClaimData();

    /// <summary>The chest rows for these packs. Unknown packs are logged and skipped.</summary>
    public static List<ChestClaimPopupReward> ConvertItemPackListToChestsItems(this IEnumerable<ItemPack> packs) =>
        [.. packs.Select(static pack => pack.GetChestClaimPopupReward()).OfType<ChestClaimPopupReward>()];

    /// <summary>One row for each kind of reward, in the order of first appearance, with the amounts summed up.</summary>
    public static List<RewardViewData> ConvertToRewardsViewData(this IEnumerable<Reward> rewards, Func<string, int, ItemData?> getItemData)
    {
        var rows = new List<RewardViewData>();
        foreach (var reward in rewards)
        {
            if (rows.Find(row => row.rewardData.IsSameType(reward)) is { } same) same.amount += reward.count;
            else rows.Add(reward.ConvertToRewardViewData(getItemData));
        }

        return rows;
    }

    /// <param name="getItemData">Finds an item by its chain and order. An unknown item gets neither picture nor title.</param>
    public static RewardViewData ConvertToRewardViewData(this Reward reward, Func<string, int, ItemData?> getItemData) => reward.type switch
    {
        RewardType.Item when getItemData(reward.chainName, reward.order) is { } item => new(reward, ItemPack.SpriteOf(item), item.title, item.fieldGroup),
        RewardType.Coins or RewardType.Gems or RewardType.Energy or RewardType.EndlessEnergy or RewardType.EventToken => new(
            reward,
            CommonRewardConverter.GetSpriteForCurrency(reward.type),
            CommonRewardConverter.GetTitleForCurrency(reward.type),
            FieldGroup.CreateCommon()),
        _ => new(reward, null, "", FieldGroup.CreateCommon()),
    };

    /// <summary>One pack for each code, in the order of first appearance, with the amounts summed up.</summary>
    public static List<ItemPack> Combine(this IEnumerable<ItemPack> packs) =>
        [.. packs.GroupBy(static pack => pack.s).Select(static same => new ItemPack(same.Key, same.Sum(static pack => pack.x)))];

    /// <summary>Takes event tokens out of the list while no event takes them. The answer is the same list.</summary>
    public static List<ItemPack> TryRemoveTokensRewards(this List<ItemPack> packs)
    {
        if (!EventTokenDistributionController.isEventAvailable) packs.RemoveAll(static pack => pack.s == ItemPack.EVENT_TOKENS);
        return packs;
    }

    /// <summary>Removes the first pack of each code that occurs more than once, and returns the same list.</summary>
    public static List<ItemPack> RemoveDuplicatedTypes(this List<ItemPack> packs)
    {
        foreach (var same in packs.GroupBy(static pack => pack.s).Where(static same => same.Skip(1).Any()).ToList()) packs.Remove(same.First());
        return packs;
    }
}
