namespace Kestova.Game.Core;

/// <summary>What several features ask when they report.</summary>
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
}
