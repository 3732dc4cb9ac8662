/*
 * Records each completed purchase, keeps the list in DataStorage and derives the revenue
 * properties from it. Init loads the list and subscribes to purchases, exchange rates, remote
 * values and unpausing. New purchases and new rates go through Store, which saves, updates the
 * properties and raises onPurchasesUpdated; the other two only run UpdateValues, since they leave
 * the purchases as they are.
 */
using System.Globalization;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Analytics;

/// <summary>The player's purchases with their value in US dollars, and the user properties that follow from them.</summary>
public static class SegmentationRFM
{
    const string PURCHASES_KEY = "SegmentationRFM.purchases", IAP_REVENUE_TOTAL_KEY = "SegmentationRFM.iapRevenueTotal";

    static readonly List<SegmentationPurchaseData> purchases = [];

    /// <summary>Raised when a purchase was added or the dollar values have changed.</summary>
    public static event Action? onPurchasesUpdated;

    /// <summary>
    /// The total that UpdateValues last stored, not a fresh sum.
    /// </summary>
    public static float iapRevenueTotal => DataStorage.GetFloat(IAP_REVENUE_TOTAL_KEY, true, 0);

    public static int TotalPurchasesCount => purchases.Count;

    public static void Init()
    {
        // Adds to the list without clearing it, so the list must be empty here or purchases would
        // count twice.
        purchases.AddRange(DataStorage.GetObject<SegmentationPurchaseData[]>(PURCHASES_KEY, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? []);
        Purchaser.onPurchased += OnPurchased;
        CurrencyConverter.onExchangeRateUpdated += RecalculatePurchasesUsdAccurateValue;
        FlexValues.onUpdated += UpdateValues;
        EngineEventsHelper.onApplicationUnpaused.Add(UpdateValues);
        UpdateValues();
    }

    /// <summary>In dollars, both ends included. A purchase that couldn't be converted counts by its base price.</summary>
    public static List<float> GetPurchasesValuesWithinPeriod(DateTime startDateUtc, DateTime endDateUtc)
    {
        var useBasePrices = FlexValues.GetBool("segmentation_use_base_prices");
        return
        [
            .. from purchase in purchases
               let date = TimeExtensions.FromSeconds(purchase.timestamp)
               where date >= startDateUtc && date <= endDateUtc
               select (float)(useBasePrices || purchase.valUsdAccurate is 0 or double.NaN ? purchase.valUsd : purchase.valUsdAccurate),
        ];
    }

    public static void ResetAll()
    {
        // Empties only the list in memory; the stored purchases remain for Init to load. Listeners
        // of onPurchasesUpdated have to subscribe again.
        purchases.Clear();
        onPurchasesUpdated = null;
    }

    /// <summary>The start of a window that ends now; a length beyond the calendar takes in everything.</summary>
    internal static DateTime DaysAgo(double days)
    {
        var now = Stage.Current.Clock.UtcNow;
        // With 30 the window starts 30 days ago, and a negative length gives now. With 100000,
        // more days than have passed since 1970, it gives DateTime.MinValue, which keeps AddDays
        // from leaving the range of DateTime.
        return days < (now - DateTime.UnixEpoch).TotalDays ? now.AddDays(-Math.Max(0, days)) : DateTime.MinValue;
    }

    static void OnPurchased(PurchasePair pair, PurchaseState state)
    {
        if (state is not PurchaseState.Purchased) return;

        var product = pair.product;
        // The outcome isn't checked, because a purchase without a rate is still recorded: its
        // converted value of 0 makes the sums use the base price until a later rate fills it in.
        CurrencyConverter.TryConvertToUsd(product.currency, product.priceNum, out var converted);
        purchases.Add(new()
        {
            timestamp = Stage.Current.Clock.UtcNow.TotalSeconds(utc: true),
            currency = product.currency,
            val = product.priceNum,
            valUsd = UserAttributionHelper.GetUsdBasePriceByProductId(product.storeProductId),
            valUsdAccurate = converted,
        });
        Store();
    }

    static void RecalculatePurchasesUsdAccurateValue()
    {
        foreach (var purchase in purchases)
        {
            // One purchase that can't be converted ends the pass before Store, so this pass
            // neither saves nor raises the event.
            if (!CurrencyConverter.TryConvertToUsd(purchase.currency, purchase.val, out var converted)) return;

            purchase.valUsdAccurate = converted;
        }

        if (purchases.Count > 0) Store();
    }

    static void Store()
    {
        DataStorage.SetString(PURCHASES_KEY, JsonUtil.Serialize(purchases, JsonUtil.SerializerMode.Default), false);
        // Must come before the event: PDSegmentation reads iapRevenueTotal in its handler and
        // would otherwise see the old total.
        UpdateValues();
        DataStorage.Save(false);
        onPurchasesUpdated.Raise();
    }

    static void UpdateValues()
    {
        var total = GetPurchasesValuesWithinPeriod(DateTime.MinValue, DateTime.MaxValue).Sum();
        // The window moves with the clock, so this sum can fall without any new purchase; that is
        // why unpausing also leads here.
        var recent = GetPurchasesValuesWithinPeriod(DaysAgo(FlexValues.GetDouble("rfm_days_to_calculate", 30)), DateTime.MaxValue).Sum();
        // Compared before the new total is stored, as afterwards the two would be equal.
        var hasChanged = total != iapRevenueTotal;
        DataStorage.SetFloat(IAP_REVENUE_TOTAL_KEY, total, true);
        // No purchases give "0", whereas purchases that all lie outside the window give "0."
        // through Format. An amount of 1234.5 becomes "1,234.5".
        Analytics.AddParameter("rfm_monetary", purchases.Count == 0 ? "0" : Format(recent));
        // A total of 0 is replaced by the revenue that UserAttributionHelper holds.
        Analytics.AddParameter("IAP_LTV", Format(total == 0 ? UserAttributionHelper.iapRevenueTotal : total));
        if (hasChanged) MonsterEventTriggerSystem.OnDataChanged();
    }

    /// <summary>The reports expect the point to stay: ten dollars are "10.".</summary>
    static string Format(float dollars) => dollars.ToString("N2", CultureInfo.InvariantCulture).TrimEnd('0');

    /// <summary>
    /// A class and not a value type, so that the recalculation can change valUsdAccurate on the
    /// entries inside the list.
    /// </summary>
    sealed class SegmentationPurchaseData
    {
        /// <summary>Whole seconds since 1970, in universal time.</summary>
        public double timestamp;

        public string currency = "";
        public double val;

        /// <summary>The base price.</summary>
        public double valUsd;

        /// <summary>The converted price; 0 without a rate.</summary>
        public double valUsdAccurate;
    }
}
