using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>
/// A product whose contents the selling view decides. They are saved as a debt before the store is asked, so that a purchase that
/// ends in a later run still finds them.
/// </summary>
public abstract class ConsumableObsolete(string id) : Consumable(id)
{
    const string STORAGE_DEBT_DATA_KEY = "Consumable_storageDebtData_";

    /// <summary>As many checkouts as the web shop keeps open for a player.</summary>
    const int MaxOpenAttempts = 20;

    public override string snapshot => "";

    /// <summary>What the latest attempt to buy it owes; null when none is open.</summary>
    public DebtData? debtData => DebtData.Load(storageKeyDebtData) ?? DebtData.Load(legacyStorageKeyDebtData);

    string storageKeyDebtData => STORAGE_DEBT_DATA_KEY + id;

    string legacyStorageKeyDebtData => STORAGE_DEBT_DATA_KEY + storeProductId;

    /// <summary>The debts of earlier attempts that never got an answer and may still be paid.</summary>
    StoredDebts Earlier => new("Consumable_earlierDebts_" + id);

    /// <param name="completed">After a success the goods are granted, and <see cref="IAPDebtClaimManager.TryShow"/> shows them.</param>
    public void SetDebtAndBuy(Action<bool, PurchasePair?> completed, int gems, int coins, int energy, ConfigItemID[]? items,
        List<ItemPack>? albumsProducts, EnumCurrencySourceType pathType, EnumCurrencySource path, string customPath)
    {
        var isStored = false;
        var isEmpty = gems + coins + energy == 0 && items is null or [] && albumsProducts is null or [];
        if (isEmpty) Log.Error($"{customPath} gives nothing, so it isn't sold.");
        else if (Purchaser.canMakePurchases && available && Purchaser.internetAvailable() && !Purchaser.IsRefused(this)) Log.Guard(StoreDebt, this);

        if (!isStored)
        {
            completed(false, null);
            return;
        }

        SetPurchaseCallback(completed);
        Buy();

        void StoreDebt()
        {
            SetDept(gems, coins, energy, items, albumsProducts, pathType, path, customPath);
            isStored = true;
        }
    }

    public virtual void SetAnalyticsData(string lotName, string lotType) =>
        FillAnalyticData(new() { ["lot_id"] = lotName, ["lot_name"] = lotName, ["lot_type"] = lotType });

    public virtual void SetDept(int gems, int coins, int energy, ConfigItemID[]? items, List<ItemPack>? albumsProducts,
        EnumCurrencySourceType pathType, EnumCurrencySource path, string customPath)
    {
        var debt = new DebtData(storageKeyDebtData)
        {
            gems = gems,
            coins = coins,
            energy = energy,
            itmes = [.. (items ?? []).Select(WithEpisode)],
            albumsProducts = albumsProducts ?? [],
            pathType = pathType,
            path = path,
            customPath = customPath,
            checkoutId = "",
        };
        if (DebtData.Load(storageKeyDebtData) is { } open) Earlier.All = [.. Earlier.All.Append(open).TakeLast(MaxOpenAttempts)];
        debt.Save();
    }

    public override void SetCheckout(string checkoutId)
    {
        if (DebtData.Load(storageKeyDebtData) is not { } debt) return;

        debt.checkoutId = checkoutId;
        debt.Save();
    }

    public override bool CanDeliver(IStoreProduct order) => FindDebt(order) is not null;

    public override bool IsAwaited(IStoreProduct order) => hasPurchaseCallback && FindDebt(order) is { storageKey.Length: > 0 };

    /// <summary>Drops the debt of the latest attempt.</summary>
    public void ClearDebt()
    {
        if (debtData is { } debt) Close(debt);
    }

    public override void PurchaseSucceed(IStoreProduct product)
    {
        var isLate = !IsAwaited(product);
        if (FindDebt(product) is { } debt) ReturnDebt(debt, isLate);
        if (!isLate) Log.Guard(() => OnPurchased(true, product), this);
    }

    public override void PurchaseFailed()
    {
        // Without a callback the failure isn't that of the latest attempt, which may still be paid.
        if (hasPurchaseCallback) ClearDebt();
        OnPurchased(false, null);
    }

    /// <summary>Grants the debt.</summary>
    /// <param name="isLate">Whether its seller no longer waits for it.</param>
    protected virtual void ReturnDebt(DebtData debt, bool isLate)
    {
        IAPDebtClaimManager.Claim(debt, isLate);
        Close(debt);
    }

    /// <summary>For a product that always gives the same. Then an order needs no debt on this device.</summary>
    protected virtual DebtData? CreateDebt() => null;

    static ConfigItemID WithEpisode(ConfigItemID item)
    {
        var copy = item.Clone();
        if (string.IsNullOrEmpty(copy.epIndex)) copy.epIndex = ProfileStorage.GetEpisodeIndex().ToString(CultureInfo.InvariantCulture);
        return copy;
    }

    /// <summary>
    /// What the order has paid for. Of a store without checkouts it is the latest attempt. Debts of older versions name no checkout, so
    /// they serve any order that has none of its own.
    /// </summary>
    DebtData? FindDebt(IStoreProduct order)
    {
        List<DebtData> open = [.. Earlier.All, .. DebtData.Load(storageKeyDebtData) is { } latest ? [latest] : Array.Empty<DebtData>()];
        return open.FindLast(debt => debt.checkoutId == order.checkoutId)
            ?? open.FindLast(static debt => debt.checkoutId is null)
            ?? DebtData.Load(legacyStorageKeyDebtData)
            ?? CreateDebt();
    }

    /// <summary>When the latest attempt has ended, the one before it takes its place.</summary>
    void Close(DebtData debt)
    {
        var earlier = Earlier.All;
        if (debt.storageKey.Length > 0)
        {
            DataStorage.DeleteKey(debt.storageKey);
            if (debt.storageKey == storageKeyDebtData && earlier is [.., var previous])
            {
                previous.storageKey = storageKeyDebtData;
                previous.Save();
                earlier.Remove(previous);
            }
        }
        else if (earlier.FindLast(known => known.checkoutId == debt.checkoutId) is { } own)
        {
            earlier.Remove(own);
        }

        Earlier.All = earlier;
        DataStorage.Save(false);
    }
}
