/*
 * Simulates a store on top of the order file that LocalOrders keeps. Buy either reports an
 * obstacle or pauses the game and shows the prompt; its answer runs Finish, which writes a paid
 * order to disk and announces it through PurchasePending. The order stays unconfirmed until
 * Confirm removes it, or marks it as confirmed if the product is known as non-consumable.
 * FetchProducts has to list a product before Buy accepts it. Buy reports its outcome by event
 * after a network delay, while the requests that return a task fail with an IOException from
 * Reach.
 */
using System.Globalization;
using System.Text.Json;

namespace Kestova.Services;

/// <summary>What the player answers when a stand-in asks for a payment.</summary>
public enum TestPayment
{
    Paid,
    Cancelled,
    Declined,
}

/// <summary>Shows a product and its price, says that no money is taken, and calls back once with the answer.</summary>
public delegate void TestPaymentPrompt(string productId, string priceText, Action<TestPayment> answer);

/// <summary>Stands in for the platform's store. It takes no money, and otherwise keeps orders as a real store does.</summary>
public sealed class LocalStore : IPlatformStore
{
    readonly PriceList prices = new();
    /// <summary>
    /// Filled by FetchProducts and read by FindObstacle and Confirm. Connect doesn't clear it, so
    /// products stay buyable after a reconnect.
    /// </summary>
    readonly Dictionary<string, ProductDefinition> products = [];
    /// <summary>
    /// True from the moment Buy shows a prompt until Finish gets the answer; a second Buy is
    /// refused meanwhile.
    /// </summary>
    bool isAsking;

    public event Action<StoreOrder>? PurchasePending;

    public event Action<string, StoreFailureReason>? PurchaseFailed;

    public event Action<string>? Disconnected;

    /// <summary>Without one, nothing can be bought.</summary>
    public TestPaymentPrompt? Prompt { get; set; }

    public string Currency { get; init; } = "USD";

    /// <summary>How much of <see cref="Currency"/> a dollar of the price list costs.</summary>
    public decimal UnitsPerDollar { get; init; } = 1;

    /// <summary>
    /// Reads the file at each access, so a caller that needs a stable list should keep the result.
    /// </summary>
    public static IReadOnlyList<StoreOrder> Orders => LocalOrders.Read();

    /// <summary>Lets every request fail.</summary>
    public bool IsFailing
    {
        get;
        set
        {
            // Each assignment of true raises Disconnected, even if the store was failing already;
            // false raises nothing.
            field = value;
            if (value) Disconnected?.Invoke("The local store was told to fail.");
        }
    }

    public Task Connect()
    {
        // Forgets a prompt that never answered, which would otherwise keep Buy at
        // ExistingPurchasePending.
        isAsking = false;
        return Reach();
    }

    public async Task<IReadOnlyList<StoreListing>> FetchProducts(IReadOnlyList<ProductDefinition> definitions)
    {
        await Reach();
        var orders = LocalOrders.Read();
        var listings = new List<StoreListing>();
        foreach (var definition in definitions)
        {
            // A product without a price is neither listed nor remembered, so Buy answers
            // ProductUnavailable for it.
            if (Describe(definition.Id) is not { } listing) continue;

            products[definition.Id] = definition;
            // An unconfirmed order gives no receipt here; it is found through FetchOrders instead.
            listings.Add(listing with { Receipt = orders.Find(order => order.IsConfirmed && order.ProductId == definition.Id)?.Receipt ?? "" });
        }

        return listings;
    }

    public async Task<IReadOnlyList<StoreOrder>> FetchOrders()
    {
        await Reach();
        return LocalOrders.Read();
    }

    public void Buy(string productId, string tag)
    {
        if (FindObstacle(productId) is { } reason)
        {
            Later(() => PurchaseFailed?.Invoke(productId, reason));
            return;
        }

        // A real store's dialog pauses the game too.
        isAsking = true;
        Stage.Current.Application.Pause(true);
        // Neither value can be null here: FindObstacle has checked the prompt, and a product is
        // remembered only once Describe has found its price.
        Prompt!(productId, Describe(productId)!.PriceText, answer => Finish(productId, tag, answer));
    }

    public async Task Confirm(StoreOrder order)
    {
        await Reach();
        var orders = LocalOrders.Read();
        // An order that is no longer kept ends the call quietly, so confirming a consumable twice
        // does no harm.
        if (orders.RemoveAll(kept => kept.Id == order.Id) == 0) return;

        // The order put back supplies the receipt in FetchProducts and makes a further Buy a
        // DuplicateTransaction.
        if (products.GetValueOrDefault(order.ProductId) is { IsConsumable: false }) orders.Add(order with { IsConfirmed = true });
        LocalOrders.Write(orders);
    }

    public Task RestoreTransactions() => Reach();

    internal static string Format(decimal price, string currency)
    {
        // 4.9 becomes "$4.90" in USD and "4.90 EUR" in EUR, whatever the machine's culture.
        var number = price.ToString("0.00", CultureInfo.InvariantCulture);
        return currency == "USD" ? $"${number}" : $"{number} {currency}";
    }

    async Task Reach()
    {
        await NetworkDelay.For(0);
        // Checked after the delay, so a switch of IsFailing during the wait still counts.
        if (IsFailing) throw new IOException("The local store was told to fail.");
    }

    StoreListing? Describe(string productId)
    {
        if (prices.Find(productId) is not { } dollars) return null;

        // Halves go to the even digit: "usd_0.25" at 0.5 units per dollar makes 0.125, which
        // becomes 0.12.
        var price = Math.Round(dollars * UnitsPerDollar, 2);
        return new(productId, productId, price, Currency, Format(price, Currency));
    }

    StoreFailureReason? FindObstacle(string productId)
    {
        // The first obstacle wins, so a failing store answers StoreNotConnected even while a
        // prompt is open. Null lets the purchase go on.
        if (IsFailing) return StoreFailureReason.StoreNotConnected;
        if (Prompt is null) return StoreFailureReason.PurchasingUnavailable;
        if (isAsking) return StoreFailureReason.ExistingPurchasePending;
        if (!products.ContainsKey(productId)) return StoreFailureReason.ProductUnavailable;
        // Unconfirmed orders count too, so a consumable can be bought again only after Confirm has
        // removed the last one.
        return LocalOrders.Read().Exists(order => order.ProductId == productId) ? StoreFailureReason.DuplicateTransaction : null;
    }

    void Finish(string productId, string tag, TestPayment answer)
    {
        // Cleared before either event is raised, so that a handler can call Buy again.
        isAsking = false;
        if (answer is TestPayment.Paid && TryPlaceOrder(productId, tag) is { } order)
        {
            Later(() => PurchasePending?.Invoke(order));
        }
        else
        {
            // A Paid answer comes here too when its order couldn't be written, and then counts as
            // PaymentDeclined.
            var reason = answer is TestPayment.Cancelled ? StoreFailureReason.UserCancelled : StoreFailureReason.PaymentDeclined;
            Later(() => PurchaseFailed?.Invoke(productId, reason));
        }

        Stage.Current.Application.Pause(false);
    }

    /// <summary>Null when the disk can't keep the order, as a real store doesn't take money for one that it would forget.</summary>
    static StoreOrder? TryPlaceOrder(string productId, string tag)
    {
        var id = $"LOCAL.{Guid.NewGuid():N}";
        var order = new StoreOrder(id, productId, tag, ReceiptOf(id));
        try
        {
            // Written before PurchasePending is raised, so FetchOrders still returns the order if
            // the game ends in between.
            LocalOrders.Write([.. LocalOrders.Read(), order]);
            return order;
        }
        catch (IOException exception)
        {
            Log.Warning($"A test payment is declined: {exception.Message}");
            return null;
        }
    }

    /// <summary>A receipt is three JSON texts inside each other.</summary>
    static string ReceiptOf(string orderId)
    {
        // For the id "LOCAL.ab" the innermost text is
        // {"orderId":"LOCAL.ab","purchaseToken":"test-LOCAL.ab"}. It becomes a string in the
        // payload, which is itself a string in the receipt, so a reader parses three times.
        var purchase = JsonSerializer.Serialize(new { orderId, purchaseToken = $"test-{orderId}" });
        return JsonSerializer.Serialize(new { Payload = JsonSerializer.Serialize(new { json = purchase, signature = "unsigned" }) });
    }

    /// <summary>
    /// Nobody can await this method or catch what it throws, so the handlers run inside Log.Guard.
    /// </summary>
    static async void Later(Action report)
    {
        await NetworkDelay.For(0);
        Log.Guard(report, nameof(LocalStore));
    }
}
