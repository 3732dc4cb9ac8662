using Kestova.Game.Values;

namespace Kestova.Analytics;

/// <summary>The remote factors by which revenue is scaled in reports for user acquisition.</summary>
public static class RevenueEventsMultiplier
{
    static Config Current => FlexValues.GetObject<Config>("ua_revenue_multiplier", JsonUtil.SerializerMode.Fast) ?? new();

    public static float GetIapRevenueMultiplier() => Current.iap_revenue_multiplier;

    public static float GetAdRevenueMultiplier() => Current.ad_revenue_multiplier;

    public sealed class Config
    {
        public float iap_revenue_multiplier = 1;
        public float ad_revenue_multiplier = 1;
    }
}
