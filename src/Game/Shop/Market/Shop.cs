/*
 * Takes a purchase from price check to delivery, and gives static access to the flash sale and the
 * packages. BuyItem checks stock and money, hands a shortage to the Shortages object, and
 * otherwise charges, puts the item into the rewards box and lowers the stock, either at once or
 * when a requested video answers. The two sections are static and set by the constructor, so the
 * static lookups find nothing until a Shop exists, and again after ResetAll.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Ads;
using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>Sells the board's items for coins, gems, a video or nothing, whichever screen asks for them.</summary>
public sealed class Shop
{
    static FlashSale? flashSale;
    static PackagesSection? packagesSection;

    readonly Shortages shortages;

    /// <summary>
    /// Publishes the sections to static fields, so the static methods use those of the newest Shop.
    /// The relays read the static delegates at the moment of raising, which lets listeners sign up
    /// after construction.
    /// </summary>
    public Shop(Shortages shortages, FlashSale flashSale, PackagesSection packagesSection)
    {
        (this.shortages, Shop.flashSale, Shop.packagesSection) = (shortages, flashSale, packagesSection);
        flashSale.onStateUpdated += static () => onFlashSaleUpdated.Raise();
        packagesSection.onStateUpdated += static () => onPackagesSectionUpdated.Raise();
    }

    public static Action? onFlashSaleUpdated { get; set; }

    public static Action? onPackagesSectionUpdated { get; set; }

    /// <summary>Whether the shop does without coin packs and bundles.</summary>
    public static bool IsEarthquakeShop => FlexValues.GetBool("earthquake_shop", false);

    public static bool IsFlashSaleItemAvailable(ItemData itemData) => flashSale?.IsAvailableForSale(itemData) is true;

    public static bool TryGetFlashSaleProductData(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        // Set first, because a null section skips the call that would otherwise fill the out
        // parameter.
        productData = null;
        return flashSale is not null && flashSale.TryGetProductData(itemData, out productData);
    }

    public static bool TryGetPackagesProductData(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        productData = null;
        return packagesSection is not null && packagesSection.TryGetProductData(itemData, out productData);
    }

    /// <summary>
    /// Spending gems or coins needs a sink, and any section but these three throws, so goods for
    /// gems or coins must come from one of them.
    /// </summary>
    public static EnumCurrencySink ShopSectionToSink(ShopSection shopSection) => shopSection switch
    {
        ShopSection.flashSale => EnumCurrencySink.S_FlashSale,
        ShopSection.freeGoods => EnumCurrencySink.S_DailyDeal,
        ShopSection.crates => EnumCurrencySink.S_Package,
        _ => throw new ArgumentOutOfRangeException(nameof(shopSection), shopSection, null),
    };

    public static void ResetAll()
    {
        onFlashSaleUpdated = onPackagesSectionUpdated = null;
        (flashSale, packagesSection) = (null, null);
    }

    /// <summary>Takes the price and puts the item into the rewards box. For a video, true only means that it was requested.</summary>
    public bool BuyItem(ItemData itemData, IShopProductData productData, ShopSection shopSection)
    {
        // Kept in a local so that the check, the charge and the analytics share one payment, even
        // when a video answers later.
        var payment = productData.GetPaymentType();
        if (!Enum.IsDefined(payment.currencyType))
        {
            Log.Error(new InfoException("Unknown currency type!"));
            return false;
        }

        // A crate's stock isn't checked, since a negative one stands for no limit.
        var isSoldOut = productData.GetProductsCount() < 1 && shopSection is not ShopSection.crates;
        // At a price of 30 gems, a player with 12 misses 18, while one with 50 gets -20, which
        // counts as enough.
        var missing = CountMissing(payment);
        if (isSoldOut || missing > 0)
        {
            SoundController.PlaySound(Tracks.Refused);
            // Being sold out goes before being short of money, so no offer for gems or coins
            // appears for goods that can't be had.
            if (isSoldOut) return false;
            if (payment.currencyType is ShopCurrencyType.gems) shortages.OnNotEnoughGemsInShop(missing, SinkData(shopSection));
            else shortages.OnNotEnoughCoins();
            return false;
        }

        SoundController.PlaySound(Tracks.CurrencyChanged);
        // A video calls Sell later with its outcome; other payments, free goods included, go
        // through before BuyItem returns.
        if (payment.currencyType is ShopCurrencyType.rv) RewardedAd.Request(AdsPlacement.DailyGift, Sell);
        else Sell(true);
        MergeAnalytics.ShopItemPurchase(shopSection, payment);
        return true;

        void Sell(bool isAgreed)
        {
            if (!isAgreed) return;
            Charge(payment, shopSection);
            // Stays open to the end of Sell, so the reward and the stock change fall within this
            // record, and the charge before it.
            using var purchase = PaymentLog.Begin(RewardOrigin.For($"shop {shopSection} for {payment.GetValue()} {payment.currencyType}"));
            RewardsBox.AddRewardItem(itemData.ChainName, itemData.Order, itemData.fieldGroup);
            TakeFromStock(productData, shopSection);
        }
    }

    static int CountMissing(ShopPaymentType payment) => payment.currencyType switch
    {
        ShopCurrencyType.gems => payment.GetValue() - ProfileStorage.numGems,
        ShopCurrencyType.coins => payment.GetValue() - ProfileStorage.numCoins,
        _ => 0,
    };

    static CurrencySinkDataContainer SinkData(ShopSection section) =>
        new(EnumNotEnoughTrigger.not_enough_gems_shop_buy_item, ShopSectionToSink(section), EnumCurrencySinkType.Shop);

    static void Charge(ShopPaymentType payment, ShopSection section)
    {
        var price = payment.GetValue();
        // A video or free goods match no case, so nothing is deducted.
        switch (payment.currencyType)
        {
            case ShopCurrencyType.gems:
                MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(MTPlayerActionType.ShopPurchase, 0, price, 0, 0));
                var notes = MergeLocalization.GetLocalization("ui_top_up_description_buy_item");
                CurrencyManager.instance.gemsSystem.SpendGems(price, null, notes, SinkData(section));
                break;
            case ShopCurrencyType.coins:
                MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(MTPlayerActionType.ShopPurchase, price, 0, 0, 0));
                CurrencyManager.instance.coinsSystem.SpendCoins(price, EnumCurrencySinkType.Shop, ShopSectionToSink(section));
                break;
        }
    }

    static void TakeFromStock(IShopProductData product, ShopSection section)
    {
        // Section and slot type must both fit; a product that matches neither pair is left to
        // ShopConifg.
        if (section is ShopSection.crates && product is PackagesSectionSlot crate) packagesSection!.BuyItem(crate);
        else if (section is ShopSection.flashSale && product is FlashSaleSlot slot) flashSale!.BuyItem(slot);
        else ShopConifg.BuyItem(product, section);
    }
}
