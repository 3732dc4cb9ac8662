namespace Kestova.Purchasing;

/// <summary>
/// Makes every paid order count exactly once, wherever the game is killed. A store reports an order until it is confirmed; the
/// order's id goes to disk in the same write as its goods; and it is confirmed only after that write.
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
        return true;
    }

    /// <summary>Reports a paid order unless it is known already. One that was granted before is only confirmed again.</summary>
    /// <param name="confirm">Tells the store that the player has the goods.</param>
    /// <param name="withGrant">What the store changes in the same write as the goods.</param>
    /// <returns>Whether the order was new.</returns>
    public static bool Deliver(IStoreProduct order, Action report, Action confirm, Action? withGrant = null)
    {
        if (IsGranted(order))
        {
            confirm();
            return false;
        }

        if (!waiting.TryAdd(IdOf(order), (confirm, withGrant))) return false;

        report();
        return true;
    }

    public static void Settle(IStoreProduct? order, Action grant) => DataStorage.SaveTogether(() =>
    {
        Log.Guard(grant, "The grant of a purchase");
        if (order is null || !waiting.Remove(IdOf(order), out var store)) return;

        Log.Guard(store.WithGrant, "The store of a purchase");
        Append(GrantedKey, order);

        // A caller may be saving more together with this, so the write is certain only when the call has ended.
        EngineEventsHelper.CallOnMainThread(store.Confirm);
    });

    public static void ResetAll() => waiting.Clear();

    static string[] Read(string key) => DataStorage.GetString(key, true, "").Split('\n', StringSplitOptions.RemoveEmptyEntries);

    static void Append(string key, IStoreProduct order) =>
        DataStorage.SetString(key, string.Join('\n', Read(key).Append(IdOf(order)).TakeLast(Capacity)), true);

    static string IdOf(IStoreProduct order) => $"{order.paymentSystem}:{order.transactionId}".ReplaceLineEndings(" ");
}
