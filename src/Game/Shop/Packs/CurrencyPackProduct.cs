/*
 * Sells packs of gems, coins or energy through the store and records what the player is owed as a
 * debt. Each subclass only states its contents, with the amount in one of the three places; the
 * base class uses them both when a purchase starts and when a debt has to be created. Gems and
 * coins also report the purchase to analytics once it succeeds.
 */
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>The store product of a pack of currency.</summary>
/// <param name="kind">Ends the product's id, under which its debts are stored.</param>
public abstract class CurrencyPackProduct(ShopProductData shopProduct, string kind) : ConsumableObsolete($"{shopProduct.iapId};{kind}")
{
    public override string storeProductId => shopProduct.iapId;

    /// <summary>
    /// Asks the pack each time, so a remote change of the amount applies without a new product.
    /// </summary>
    public int amount => shopProduct.GetAmount();

    protected abstract (int Gems, int Coins, int Energy) Contents { get; }

    string Path => $"S_{storeProductId}";

    /// <param name="completed">Called whatever the outcome; the chest of a paid pack follows by itself.</param>
    public void BuyInShop(Action completed)
    {
        var (gems, coins, energy) = Contents;
        SetAnalyticsData(storeProductId, "shop");
        SetDebtAndBuy(Complete, gems, coins, energy, null, null, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, Path);

        // The outcome isn't looked at: the caller is told first, so that it can end its waiting
        // state, and then any debt is offered for claiming.
        void Complete(bool isPaid, PurchasePair? pair)
        {
            completed();
            IAPDebtClaimManager.TryShow(null);
        }
    }

    /// <summary>
    /// Has to match what BuyInShop passes, in contents, source and path, so that a debt made here
    /// equals one made from the shop.
    /// </summary>
    protected override DebtData? CreateDebt()
    {
        var (gems, coins, energy) = Contents;
        return new()
        {
            gems = gems,
            coins = coins,
            energy = energy,
            pathType = EnumCurrencySourceType.Shop,
            path = EnumCurrencySource.Custom,
            customPath = Path,
        };
    }
}

/// <summary>
/// The class name becomes part of the debt id, as in "someId;IAPGems", so renaming the class would
/// cut it off from debts already stored.
/// </summary>
public sealed class IAPGems(ShopProductData shopProduct) : CurrencyPackProduct(shopProduct, nameof(IAPGems))
{
    protected override (int Gems, int Coins, int Energy) Contents => (amount, 0, 0);

    public override void PurchaseSucceed(IStoreProduct product)
    {
        base.PurchaseSucceed(product);
        MergeAnalytics.ShopCurrencyPurchase(storeProductId, ShopCurrencyType.gems, amount, priceNum);
    }
}

public sealed class IAPCoins(ShopProductData shopProduct) : CurrencyPackProduct(shopProduct, nameof(IAPCoins))
{
    protected override (int Gems, int Coins, int Energy) Contents => (0, amount, 0);

    public override void PurchaseSucceed(IStoreProduct product)
    {
        base.PurchaseSucceed(product);
        MergeAnalytics.ShopCurrencyPurchase(storeProductId, ShopCurrencyType.coins, amount, priceNum);
    }
}

public sealed class IAPEnergy(ShopProductData shopProduct) : CurrencyPackProduct(shopProduct, nameof(IAPEnergy))
{
    protected override (int Gems, int Coins, int Energy) Contents => (0, 0, amount);
}
