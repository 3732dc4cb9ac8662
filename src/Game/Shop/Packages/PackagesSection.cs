/*
 * Connects the packages' settings, their save and the crate generator with the timer and refresh
 * logic of the base class. RefreshSlots is where new goods come in: it picks the source by mode,
 * saves the slots, reports them and then updates the state. TryInitializeFirstSlots covers the
 * cases that don't wait for a refresh.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>Sells crates for coins: those of the chains that the orders need, or else the shop's fixed ones.</summary>
public sealed class PackagesSection : RefreshableSection
{
    public const string PACKAGES_CONFIG_KEY = "shop_packages_config";

    /// <summary>
    /// Without a remote setting, the defaults of the config class hold.
    /// </summary>
    readonly PackagesSectionConfig config = FlexValues.GetObject<PackagesSectionConfig>(PACKAGES_CONFIG_KEY) ?? new();
    readonly PackagesSectionSave save = new();
    readonly PackagesGenerationAlgorithm generationAlgorithm;
    readonly Func<List<PackagesSectionSlot>> getLegacySlots;

    public PackagesSection(Func<List<Goal>> getCurrentGoals, Func<List<Goal>> getNextLevelGoals, Func<List<PackagesSectionSlot>> getLegacySlots)
        : base(AdsPlacement.RefreshPackages, EnumCurrencySink.S_PackagesRefresh)
    {
        generationAlgorithm = new(getCurrentGoals, getNextLevelGoals, config);
        this.getLegacySlots = getLegacySlots;
        StartTimer(new("PackagesSectionTimer", config.refreshAutoTimerH, save));
    }

    public override int RefreshPriceGem => config.refreshPriceGem;

    /// <summary>
    /// The level counts only when crates follow the orders: with levelFrom at 5, level 4 is closed
    /// and level 5 open. Fixed crates are sold at any level.
    /// </summary>
    public override bool IsFeatureEnabled() => !config.useEarthquakeLogic || ProfileStorage.numLevels >= config.levelFrom;

    public override bool AreRefreshButtonsEnabled() => config.useEarthquakeLogic;

    public override IReadOnlyList<ShopSlot> GetSlots() => save.slots;

    /// <summary>Finds a crate, whatever its stock.</summary>
    public bool TryGetProductData(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        // A disabled section finds nothing, even if crates are still saved.
        productData = IsFeatureEnabled() ? save.slots.Find(slot => slot.GetItemCode() == itemData.itemCode) : null;
        return productData is not null;
    }

    /// <summary>Fills a section that has just opened, or whose mode has changed.</summary>
    public void TryInitializeFirstSlots()
    {
        if (!IsFeatureEnabled() || (save.slots.Count > 0 && save.useEarthquakeLogic == config.useEarthquakeLogic)) return;
        // Must come before the timer reset: the analytics measure the time since the last refresh,
        // which the reset overwrites with the present.
        RefreshSlots(RefreshType.Auto);
        Timer.ResetTimer();
    }

    public override void RefreshSlots(RefreshType type)
    {
        // The mode is saved along with the slots, so that TryInitializeFirstSlots can notice when
        // it has changed.
        save.UpdateSlots(config.useEarthquakeLogic ? generationAlgorithm.GetNewSlots() : getLegacySlots(), config.useEarthquakeLogic);
        SendSlotsGeneratedAnalytics(type);
        UpdateState();
    }

    internal void BuyItem(PackagesSectionSlot slot) => TakeFromStock(slot, "packages", save.Save);

    void SendSlotsGeneratedAnalytics(RefreshType type)
    {
        // Fixed crates are reported as an empty list.
        var newSlotsIds = config.useEarthquakeLogic ? string.Concat(save.slots.Select(static slot => $"{slot.GetItemCode()}, ")) : "";
        if (config.useEarthquakeLogic) Log.Info($"PackagesAlgorithm result: {newSlotsIds}");
        AnalyticsHub.SendEvent("shop_packages_slots_generated", new Dictionary<string, object>
        {
            ["refresh_type"] = type.ToString(),
            ["time"] = (long)(Stage.Current.Clock.UtcNow - save.GetLastRefreshTime()).TotalSeconds,
            ["generated_list"] = newSlotsIds,
        });
    }
}
