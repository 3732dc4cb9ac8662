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
    const int MostOpenAttempts = 5;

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
        if (Purchaser.canMakePurchases && available && Purchaser.internetAvailable())
        {
            Log.Guard(StoreDebt, this);
        }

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
        };
        if (DebtData.Load(storageKeyDebtData) is { } open) Earlier.All = [.. Earlier.All.Append(open).TakeLast(MostOpenAttempts)];
        debt.Save();
    }

    /// <summary>Grants the debt.</summary>
    public virtual void ReturnDebt()
    {
        if (debtData is not { } debt) return;

        IAPDebtClaimManager.Claim(debt, isLate: !hasPurchaseCallback);
        Close(debt);
    }

    /// <summary>Drops the debt of the latest attempt.</summary>
    public void ClearDebt()
    {
        if (debtData is { } debt) Close(debt);
    }

    public override void PurchaseSucceed(IStoreProduct? product)
    {
        ReturnDebt();
        OnPurchased(true, product);
    }

    public override void PurchaseFailed()
    {
        // Without a callback the failure isn't that of the latest attempt, which may still be paid.
        if (hasPurchaseCallback) ClearDebt();
        OnPurchased(false, null);
    }

    static ConfigItemID WithEpisode(ConfigItemID item)
    {
        var copy = item.Clone();
        if (string.IsNullOrEmpty(copy.epIndex)) copy.epIndex = ProfileStorage.GetEpisodeIndex().ToString(CultureInfo.InvariantCulture);
        return copy;
    }

    void Close(DebtData debt)
    {
        DataStorage.DeleteKey(debt.storageKey);
        if (Earlier.All is [.., var previous] all)
        {
            Earlier.All = all[..^1];
            previous.storageKey = storageKeyDebtData;
            previous.Save();
        }

        DataStorage.Save(false);
    }
}
