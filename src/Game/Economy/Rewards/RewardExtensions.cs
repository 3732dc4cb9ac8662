namespace Kestova.Game.Economy;

public static class RewardExtensions
{
    /// <summary>The chest rows for these packs. Unknown packs are logged and skipped.</summary>
    public static List<ChestClaimPopupReward> ConvertItemPackListToChestsItems(this IEnumerable<ItemPack> packs) =>
        [.. packs.Select(static pack => pack.GetChestClaimPopupReward()).OfType<ChestClaimPopupReward>()];

    /// <summary>Takes event tokens out of the list while no event takes them. The answer is the same list.</summary>
    public static List<ItemPack> TryRemoveTokensRewards(this List<ItemPack> packs)
    {
        if (!EventTokenDistributionController.isEventAvailable) packs.RemoveAll(static pack => pack.s == ItemPack.EVENT_TOKENS);
        return packs;
    }
}
