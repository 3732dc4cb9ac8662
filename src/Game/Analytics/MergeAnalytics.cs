using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Shop;

namespace Kestova.Analytics;

/// <summary>Analytics helpers shared by several features.</summary>
public static class MergeAnalytics
{
    /// <summary>Whether a gain counts as a gift, and not as something that the player has paid for.</summary>
    public static bool CheckFreePaymentType(EnumCurrencySourceType pt, EnumCurrencySource p, bool isFromIap)
    {
        if (isFromIap) return false;
        if (p is not EnumCurrencySource.Custom) return true;
        switch (pt)
        {
            case EnumCurrencySourceType.Shop or EnumCurrencySourceType.SpecialOffer or EnumCurrencySourceType.FomoOffer or EnumCurrencySourceType.PiggyBank:
                return false;
            case EnumCurrencySourceType.Unknown or EnumCurrencySourceType.DailyChallenge or EnumCurrencySourceType.FortuneWheel
                or EnumCurrencySourceType.Leaderboard or EnumCurrencySourceType.DirectToConsumer or EnumCurrencySourceType.Almedia:
                Log.Error($"[ADD CURRENCY] Unexpected source type {pt}! Marked as free source of currency!");
                return true;
            default:
                return true;
        }
    }

    /// <summary>Reports that the player could watch an ad for something.</summary>
    public static void RVOffered(AdsPlacement placement)
    {
        Analytics.SendEvent("rv_offered", new Dictionary<string, object> { ["source"] = placement.ToString() });
        ApplovinUserEvents.TrackRewardedAdOpportunity();
        EventRvNotAvailable.DelaySend(placement);
    }

    /// <summary>Hands an ad that has earned its revenue to everything that counts revenue.</summary>
    public static void OnImpressionSuccessEvent(AdImpressionData impression)
    {
        EventAdImpression.Send(impression);
        AdRevenueThresholdEventsSender.SendThresholdEvents(impression);
        EventCloudAdRevenue.TrySend(impression);
        MonsterEventDataSources.AddImpression(impression);
    }

    /// <summary>Reports something that was bought for coins, gems, a video or nothing.</summary>
    public static void ShopItemPurchase(ShopSection section, ShopPaymentType paymentType) =>
        Analytics.SendEvent("shop_item_purchase", new Dictionary<string, object>
        {
            ["source"] = GetShopSectionName(section),
            ["price"] = paymentType.GetValue(),
            ["currency"] = GetVirtualCurrencyName(paymentType.currencyType),
        });

    /// <summary>Reports a pack of coins or gems that was bought for money.</summary>
    public static void ShopCurrencyPurchase(string offerID, ShopCurrencyType currencyType, int value, double price) =>
        Analytics.SendEvent("shop_currency_purchase", new Dictionary<string, object>
        {
            ["offer_id"] = offerID,
            ["currency"] = GetVirtualCurrencyName(currencyType),
            ["value"] = value,
            ["price"] = price,
        });

    public static string GetVirtualCurrencyName(ShopCurrencyType currency) => currency switch
    {
        ShopCurrencyType.gems => "hard",
        ShopCurrencyType.coins => "soft",
        _ => currency.ToString(),
    };

    public static string GetShopSectionName(ShopSection section) => section switch
    {
        ShopSection.flashSale => "flash_sale",
        ShopSection.freeGoods => "daily_deals",
        _ => section.ToString(),
    };

    /// <summary>Reports a new bubble.</summary>
    /// <param name="canGetForRv">Whether a video would free it.</param>
    public static void BubbleDropAppear(ItemData itemData, bool canGetForRv)
    {
        if (ResourcesPack.instance.bubblesConfig.GetConfig(itemData.itemCode) is not { } rule) return;
        Analytics.SendEvent("bubble_drop_appear", new Dictionary<string, object>
        {
            ["price"] = rule.DCost.cost,
            ["can_get_for_rv"] = canGetForRv.ToString(),
            ["item_id"] = itemData.itemCode,
            ["activity_screen"] = ScreensTracker.interactionsScreen,
        });
    }

    /// <summary>Reports that a bubble is gone.</summary>
    /// <param name="bubbleResult">How: "ignored", or what freed it.</param>
    public static void BubbleDropDisappear(ItemData? itemData, string bubbleResult)
    {
        if (itemData is null)
        {
            DebugEx.LogException(LogModule.Analytics, new InfoException("Can't send event for null bubble"));
            return;
        }

        if (ResourcesPack.instance.bubblesConfig.GetConfig(itemData.itemCode) is not { } rule)
        {
            DebugEx.LogException(LogModule.Analytics, new InfoException($"Can't send event for null bubble config: {itemData.ChainName} {itemData.Order}"));
            return;
        }

        Analytics.SendEvent("bubble_drop_disappear", new Dictionary<string, object>
        {
            ["price"] = rule.DCost.cost,
            ["source"] = bubbleResult,
            ["item_id"] = itemData.itemCode,
            ["activity_screen"] = ScreensTracker.interactionsScreen,
        });
    }
}
