using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>Gives the player what a pack stands for, for features that have no screen to claim it from.</summary>
public static class RewardDistributor
{
    /// <summary>Gives it without showing it, as something that wasn't bought.</summary>
    public static void SilentClaimNotIAP(ItemPack itemPack, EnumCurrencySourceDataContainer currentSource) =>
        ClaimReward(itemPack, currentSource, silent: true, isFromIap: false, pathCustom: "");

    static void ClaimReward(ItemPack itemPack, EnumCurrencySourceDataContainer currentSource, bool silent, bool isFromIap, string pathCustom)
    {
        if (!itemPack.TryGetItemObject(out var item))
        {
            Log.Error(new InfoException("Reward is null"));
            return;
        }

        var (type, source) = currentSource;
        var currencies = CurrencyManager.instance;
        switch (itemPack.GetRewardObject())
        {
            case { type: RewardType.Coins, count: var count }:
                currencies.coinsSystem.AddCoins(count, type, source, pathCustom, silent, isFromIap);
                break;
            case { type: RewardType.Gems, count: var count }:
                currencies.gemsSystem.AddGems(count, type, source, pathCustom, silent, isFromIap);
                break;
            case { type: RewardType.Energy, count: var count }:
                currencies.energySystem.AddEnergy(count, type, source, pathCustom, silent: silent, isFromIap: isFromIap);
                break;
            case { type: RewardType.EndlessEnergy, count: var count }:
                currencies.endlessEnergySystem.AddSeconds(count, silent);
                break;
            case { type: RewardType.Item, count: var count }:
                for (; count > 0; count--) Queue(item.currentItemData);
                break;
            case { type: RewardType.AlbumChest or RewardType.GrandPrize }:
                break;
            case { type: var other }:
                Log.Error($"Not supported reward {other}");
                break;
        }
    }

    static void Queue(ItemData item) => RewardsBox.AddRewardItem(item.ChainName, item.Order, item.fieldGroup, -1, false);
}
