using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>A feature that can finish the purchase of one of its lots when the view that began it is gone.</summary>
public interface IUnprocessedPurchaseProcessor
{
    /// <summary>Whether the lot is this feature's own.</summary>
    bool Handles(ConsumableLot product);

    /// <summary>Must grant the lot or store that it is owed before it returns, since the order is never reported again.</summary>
    void ProcessUnprocessed(ConsumableLot product);

    /// <summary>Grants what the feature has stored as owed. Called once after the start, unless a purchase went to it then.</summary>
    void RunInternalDebtDistribution();
}

/// <summary>Finishes the purchases that nobody was waiting for, mostly those that were paid in an earlier run.</summary>
public static class UnprocessedPurchasesManager
{
    static readonly List<IUnprocessedPurchaseProcessor> processors = [];
    static ChestClaimPopup? chestScreen;

    /// <summary>Call it while the main scene is created. A lot that no processor handles stays unconfirmed in its store.</summary>
    public static void Register(IUnprocessedPurchaseProcessor processor) => processors.Add(processor);

    /// <summary>Works off what has come so far, and from now on everything as it comes.</summary>
    public static void Start(ChestClaimPopup popup)
    {
        chestScreen = popup;
        Purchaser.onUnprocessed += static () => TryProcessPurchases(false);
        TryProcessPurchases(true);
    }

    public static void ResetAll()
    {
        processors.Clear();
        chestScreen = null;
    }

    static void TryProcessPurchases(bool runInternalDebtDistribution)
    {
        var served = new List<IUnprocessedPurchaseProcessor>();
        foreach (var pair in Purchaser.GetUnProcessedPurchases())
        {
            DebugEx.Log(LogModule.IAP, $"Processing unprocessed purchase: {pair.product.id}");
            Log.Guard(() => Process(pair, served), pair.product);
        }

        if (!runInternalDebtDistribution) return;

        foreach (var processor in processors.Except(served)) Log.Guard(processor.RunInternalDebtDistribution, processor);
    }

    static void Process(PurchasePair pair, List<IUnprocessedPurchaseProcessor> served)
    {
        switch (pair.product)
        {
            case ConsumableLot lot when processors.Find(known => known.Handles(lot)) is { } processor:
                processor.ProcessUnprocessed(lot);
                served.Add(processor);
                pair.ProcessPurchase();
                break;
            case NonConsumable owned when owned.GetItemPacks() is [_, ..] packs:
                var origin = new RewardOrigin(EnumCurrencySourceType.Shop, EnumCurrencySource.Custom) { isFromIap = true };
                chestScreen!.Give(ChestClaimType.IAP, packs, origin with { pathCustom = owned.storeProductId }, pair.ProcessPurchase);
                break;
            case NonConsumable:
                pair.ProcessPurchase();
                break;
            case ConsumableObsolete:
                pair.ProcessPurchase();
                IAPDebtClaimManager.TryShow(null);
                break;
        }
    }
}
