using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>
/// Makes every paid order count exactly once, wherever the game is killed. A store reports an order until it is confirmed; the
/// order's id is stored in the same frame as its goods; and it is confirmed only when the disk has them.
/// </summary>
static class PurchaseLedger
{
    const string GrantedKey = "Purchaser.grantedOrders", ReportedKey = "Purchaser.reportedOrders";

    /// <summary>An id is needed only until its confirmation has arrived, so the latest ones are enough.</summary>
    const int Capacity = 100;

    static readonly Dictionary<string, (Action Confirm, Action? WithGrant)> waiting = [];

    public static bool IsGranted(IStoreProduct order) => Read(GrantedKey).Contains(IdOf(order));

    /// <summary>True only the first time. An order that waits for its feature comes again at every start, but is revenue only once.</summary>
    public static bool TryCountAsRevenue(IStoreProduct order)
    {
        if (Read(ReportedKey).Contains(IdOf(order))) return false;

        Append(ReportedKey, order);
        DataStorage.Save(true);
        return true;
    }

    /// <summary>
    /// Reports a paid order unless it is known already. One that was granted before is only confirmed again, and one whose goods only
    /// another device knows stays unconfirmed.
    /// </summary>
    /// <param name="confirm">Tells the store that the player has the goods.</param>
    /// <param name="withGrant">What the store changes in the same frame as the goods.</param>
    /// <returns>Whether the order was new.</returns>
    public static bool Deliver(IProduct product, IStoreProduct order, Action report, Action confirm, Action? withGrant = null)
    {
        if (IsGranted(order))
        {
            DataStorage.WhenSaved(confirm);
            return false;
        }

        if (!product.CanDeliver(order))
        {
            Log.Warning($"[IAP] The order {IdOf(order)} of {product.id} waits for the device on which it was begun.");
            return false;
        }

        if (!waiting.TryAdd(IdOf(order), (confirm, withGrant))) return false;

        report();
        return true;
    }

    /// <summary>Grants an order and lets its store confirm it. One whose grant throws stays unconfirmed, so that it comes again at the next start.</summary>
    /// <param name="grant">May throw only before the player has the goods or is owed them.</param>
    /// <returns>Whether it is granted.</returns>
    public static bool TrySettle(IStoreProduct order, Action grant)
    {
        try
        {
            grant();
        }
        catch (Exception exception)
        {
            Log.Error($"[IAP] The order {IdOf(order)} can't be granted now, and stays unconfirmed.", exception);
            return false;
        }

        PaymentLog.Add($"purchase {IdOf(order)} of {order.productId} delivered", RewardOrigin.For("store"));
        if (!waiting.Remove(IdOf(order), out var store)) return true;

        Log.Guard(store.WithGrant, "The store of a purchase");
        Append(GrantedKey, order);
        DataStorage.WhenSaved(store.Confirm);
        return true;
    }

    public static void ResetAll() => waiting.Clear();

    static string[] Read(string key) => DataStorage.GetString(key, false, "").Split('\n', StringSplitOptions.RemoveEmptyEntries);

    static void Append(string key, IStoreProduct order) =>
        DataStorage.SetString(key, string.Join('\n', Read(key).Append(IdOf(order)).TakeLast(Capacity)), false);

    static string IdOf(IStoreProduct order) => $"{order.paymentSystem}:{order.transactionId}".ReplaceLineEndings(" ");
}
