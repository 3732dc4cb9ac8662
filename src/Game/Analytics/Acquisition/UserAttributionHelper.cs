using Kestova.Ads;
using Kestova.Game.Values;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Tells the attribution service when a new player reaches a level or a revenue that campaigns are judged by, in time.</summary>
public static class UserAttributionHelper
{
    const string AD_REVENUE = "UserAttributionHelper.AD_REVENUE", IAP_REVENUE = "UserAttributionHelper.IAP_REVENUE";
    const string TARGET_REVENUE = "UserAttributionHelper.TARGET_REVENUE", TARGET_LEVEL = "UserAttributionHelper.TARGET_LEVEL";

    /// <summary>In US dollars.</summary>
    public static float adRevenueTotal => DataStorage.GetFloat(AD_REVENUE, true, 0);

    /// <summary>The base prices of all purchases, in US dollars.</summary>
    public static float iapRevenueTotal => DataStorage.GetFloat(IAP_REVENUE, true, 0);

    public static bool outOfWindow => !IsWithin(FlexValues.GetLong("ua_target_level_window", 120));

    public static void Init()
    {
        Ads.Ads.onImpressionSuccess += static impression => AddRevenue(AD_REVENUE, impression.earned);
        Purchaser.onPurchased += static (pair, _) => PurchasedProduct(pair.product.storeProductId);
        SendEventRevenue();
        SendTargetLevelReached(ProfileStorage.numLevels);
    }

    /// <param name="productId">The store's name of what was bought.</param>
    public static void PurchasedProduct(string productId)
    {
        AddRevenue(IAP_REVENUE, (float)GetUsdBasePriceByProductId(productId));
        MonsterEventTriggerSystem.OnDataChanged();
    }

    /// <param name="level">The level that the player has come to.</param>
    public static void LevelCompleted(int level)
    {
        SendTargetLevelReached(level);
        foreach (var milestone in FlexValues.GetObject<Config[]>("af_level_complete_config") ?? [])
        {
            if (milestone?.level == level - 1 && IsWithin(milestone.hours)) EventLevelCompleteUA.Send(milestone.level);
        }
    }

    /// <summary>0, and a line in the log, for a product that has no base price.</summary>
    public static double GetUsdBasePriceByProductId(string productId)
    {
        if (new PriceList().Find(productId) is { } price) return (double)price;
        Log.Error(new InfoException($"Price not found for:{productId}"));
        return 0;
    }

    static void AddRevenue(string key, float dollars)
    {
        DataStorage.SetFloat(key, DataStorage.GetFloat(key, true, 0) + dollars, true);
        SendEventRevenue();
    }

    static void SendEventRevenue()
    {
        var isReached = adRevenueTotal + iapRevenueTotal >= (float)FlexValues.GetDouble("ua_target_revenue", 1.9);
        if (isReached && IsWithin(FlexValues.GetLong("ua_target_revenue_window", 120)) && TryMarkSent(TARGET_REVENUE))
        {
            EventTargetReachedRevenueUA.Send();
        }
    }

    static void SendTargetLevelReached(int level)
    {
        if (level >= FlexValues.GetLong("ua_target_level", 9) && !outOfWindow && TryMarkSent(TARGET_LEVEL)) EventTargetReachedLevelUA.Send();
    }

    static bool TryMarkSent(string key)
    {
        if (DataStorage.GetBool(key, true, false)) return false;
        DataStorage.SetBool(key, true, true);
        return true;
    }

    static bool IsWithin(double hours) =>
        Selvane.installDateUtc is not { } installed || (Stage.Current.Clock.UtcNow - installed).TotalHours <= hours;

    /// <summary>A level that counts if it is completed within so many hours of the installation.</summary>
    public sealed class Config
    {
        public int level, hours;
    }
}
