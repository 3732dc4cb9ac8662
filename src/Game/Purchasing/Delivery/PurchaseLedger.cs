namespace Kestova.Purchasing;

/// <summary>
/// Makes every paid order count exactly once, wherever the game is killed. A store reports an order until it is confirmed; the
/// order's id goes to disk in the same write as its goods; and it is confirmed only after that write.
/// </summary>
static class PurchaseLedger
{
    const string Key = "Purchaser.grantedOrders";

    /// <summary>An id is needed only until its confirmation has arrived, so the latest ones are enough.</summary>
    const int Capacity = 100;

    static readonly Dictionary<string, (Action Confirm, Action? WithGrant)> waiting = [];

    static string[] Granted => DataStorage.GetString(Key, true, "").Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Reports a paid order unless it is known already. One that was granted before is only confirmed again.</summary>
    /// <param name="confirm">Tells the store that the player has the goods.</param>
    /// <param name="withGrant">What the store changes in the same write as the goods.</param>
    /// <returns>Whether the order was new.</returns>
    public static bool Deliver(IStoreProduct order, Action report, Action confirm, Action? withGrant = null)
    {
        var id = IdOf(order);
        if (Granted.Contains(id))
        {
            confirm();
            return false;
        }

        if (!waiting.TryAdd(id, (confirm, withGrant))) return false;

        report();
        return true;
    }

    public static void Settle(IStoreProduct? order, Action grant) => DataStorage.SaveTogether(() =>
    {
        Log.Guard(grant, "The grant of a purchase");
        if (order is null || !waiting.Remove(IdOf(order), out var store)) return;

        Log.Guard(store.WithGrant, "The store of a purchase");
        DataStorage.SetString(Key, string.Join('\n', Granted.Append(IdOf(order)).TakeLast(Capacity)), true);

        // A caller may be saving more together with this, so the write is certain only when the call has ended.
        EngineEventsHelper.CallOnMainThread(store.Confirm);
    });

    public static void ResetAll() => waiting.Clear();

    static string IdOf(IStoreProduct order) => $"{order.paymentSystem}:{order.transactionId}".ReplaceLineEndings(" ");
}
