/*
 * Loads the shop's fixed content from shop.json, registers its packs as store products, and
 * supplies crates and daily deals with prices from remote multipliers. Init has to run before
 * anything reads instance, and UnsubscribeAll ends that until the next Init. Daily deals are drawn
 * here but kept by dailyDealsSave, which calls back into SetupDailyDeal for a new set and
 * refreshes when remote values change or the app resumes.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>What the shop comes with: the packs of currency, the pool of daily deals and the fixed crates.</summary>
public sealed class ShopConifg
{
    /// <summary>
    /// Names the stored deals; with another key, those already saved would no longer be found.
    /// </summary>
    const string DAILY_DEALS_SAVE = "ShopConifg_daily_Deals_Save";
    const int DAILY_FREE_GOODS_AMOUNT = 3;

    static ShopConifg? loaded;

    public CurrencySpriteController currencySpriteController = new();
    public ShopProductData[] diamonds = [], coins = [], energy = [];
    public List<ShopGameProductEntry> dailyFreeGoods = [], crates = [];

    /// <summary>
    /// Throws before Init and again after UnsubscribeAll.
    /// </summary>
    public static ShopConifg instance => loaded ?? throw new InvalidOperationException("The shop's content isn't loaded yet.");

    public static bool AreDailyDealsOpen => ProfileStorage.numLevels >= FlexValues.GetLong("daily_deals_level_from");

    /// <summary>
    /// Not part of the JSON; Init creates it right after reading, so it is null only until then.
    /// </summary>
    [JsonIgnore]
    public ShopSectionManager dailyDealsSave { get; private set; } = null!;

    /// <summary>Reads the content and puts its packs on sale; a step of the loader.</summary>
    public static void Init()
    {
        var text = File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, "shop.json"));
        var config = loaded = JsonUtil.Deserialize<ShopConifg>(text, JsonUtil.SerializerMode.Default)!;
        config.dailyDealsSave = new(
            config.SetupDailyDeal, "daily_deals_reset_time", DAILY_DEALS_SAVE, static () => GetSectionMultiplier(ShopSection.freeGoods));
        // The remote amounts are read before the packs go on sale. The sprite controller checks
        // its remote indexes against the loaded picture sets, so it can start only after the JSON
        // is read.
        ShopProductData.Init();
        config.currencySpriteController.Init();
        FlexValues.onUpdated += config.ForceUpdateDailyDeals;
        EngineEventsHelper.onApplicationUnpaused.Add(config.ForceUpdateDailyDeals);
        // Each selector also stores the new product in its pack, which is how a pack reaches its
        // product later. Hidden packs are included, so that purchases of them are still
        // recognised.
        PurchaserInitializer.AddProducts(
        [
            .. config.diamonds.Select(static pack => pack.productRef = new IAPGems(pack)),
            .. config.coins.Select(static pack => pack.productRef = new IAPCoins(pack)),
            .. config.energy.Select(static pack => pack.productRef = new IAPEnergy(pack)),
        ]);
    }

    /// <summary>Puts "no ads" on sale, unless an offer has done so; a step of the loader after those that add lots.</summary>
    public static void AddNoAdsLot()
    {
        // The check sees only what is registered so far, so running this step earlier could put a
        // second "no ads" product on sale.
        if (!FlexValues.GetBool("noads_active") || LotsManager.GetRegisteredProducts().OfType<IAPNoAds>().Any()) return;
        PurchaserInitializer.AddLots(new NoAdsLot());
    }

    /// <summary>The remote values hold percentages, and 0 for no change.</summary>
    public static float GetSectionMultiplier(ShopSection section)
    {
        // A value of 80 gives 0.8 and 150 gives 1.5; zero, a missing value and negative ones give
        // 1.
        var percent = FlexValues.GetDouble(section is ShopSection.crates ? "packages_price_multiplier" : "daily_deals_price_multiplier", 0);
        return percent > 0 ? (float)(percent / 100) : 1;
    }

    /// <summary>
    /// Only daily deals are bought here. Crates pass without a warning, while a daily deal with
    /// another type of product data ends in the last one.
    /// </summary>
    public static void BuyItem(IShopProductData productData, ShopSection section)
    {
        if (section is ShopSection.freeGoods && productData is ShopGameProductData deal) instance.dailyDealsSave.BuyItem(deal);
        else if (section is ShopSection.flashSale) Log.Warning("BuyItem call for flashSale section is unexpected, consider using FlashSale class");
        else if (section is not ShopSection.crates) Log.Warning($"Unexpected item purchase, section: {section}");
    }

    public static void UnsubscribeAll()
    {
        // The deals are stopped while they can still be reached, before the reference is dropped.
        loaded?.dailyDealsSave?.Stop();
        loaded = null;
        ShopProductData.UnsubscribeAll();
    }

    /// <summary>Nothing is drawn, and nobody reminded, before the player can see the deals.</summary>
    public void ForceUpdateDailyDeals()
    {
        if (AreDailyDealsOpen) dailyDealsSave.RefreshShop();
    }

    /// <summary>
    /// Makes a new list on each call. A crate whose item can't be found is left out, and one
    /// without a price gets the default; of several prices the first counts.
    /// </summary>
    public List<PackagesSectionSlot> GetCrates() =>
    [
        .. from crate in crates
           let item = crate.FindItem()
           where item is not null
           let price = crate.paymentTypes.FirstOrDefault(ShopPrice.Default)
           select new PackagesSectionSlot(item, crate.productsCount, price.Times(GetSectionMultiplier(ShopSection.crates))),
    ];

    List<ShopGameProductData> SetupDailyDeal()
    {
        // FindAll returns a new list, so the shuffle leaves the order of the loaded pool alone.
        var fitting = dailyFreeGoods.FindAll(static entry => entry.Fits(ProfileStorage.numLevels));
        fitting.Shuffle();
        // Evaluated lazily: entries are drawn until three have an item, and those without one are
        // passed over. From a pool with only two usable entries, two deals come out.
        return [.. fitting.Select(DrawPrice).OfType<ShopGameProductData>().Take(DAILY_FREE_GOODS_AMOUNT)];

        static ShopGameProductData? DrawPrice(ShopGameProductEntry entry)
        {
            var prices = entry.paymentTypes;
            var price = prices.Count == 0 ? ShopPrice.Default : prices[Stage.Current.RandomSource.Range(0, prices.Count)];
            // The multiplier is 1 here because dailyDealsSave receives the section's multiplier as
            // a function of its own.
            return entry.FindItem() is { } item ? new(item, entry.productsCount, price.Times(1)) : null;
        }
    }

    sealed class NoAdsLot : LotsManager.IFeatureLotsProvider
    {
        public bool TryGetLots([NotNullWhen(true)] out List<ILot>? lots)
        {
            lots = [new Lot("shop_no_ads", IAPNoAds.PRODUCT_ID, [new(LotUnitNoAds.KEY, 1)])];
            return true;
        }
    }
}
