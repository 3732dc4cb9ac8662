using System.Text.Json;

namespace Kestova.LocalServer;

/// <summary>A checkout of the web shop that isn't paid yet.</summary>
public sealed record Checkout(string ProductSku, int PriceInCents, string Currency, DateTimeOffset Time);

/// <summary>The web shop's side of the game server. A paid order is listed as a notification until its player claims it.</summary>
public static class WebShopFunctions
{
    const string KeyPrefix = "checkout:";
    const int MaxOpenCheckouts = 20;

    public static Checkout? Find(World world, string purchaseId) =>
        OwnerOf(world, purchaseId) is { } player ? Read(player.Records[KeyPrefix + purchaseId]) : null;

    /// <summary>What the web shop reports when the money has come. No player can call it, and a checkout is paid only once.</summary>
    public static void Pay(World world, string purchaseId)
    {
        var player = OwnerOf(world, purchaseId) ?? throw Refusal.NotFound("checkout");
        var productSku = Read(player.Records[KeyPrefix + purchaseId]).ProductSku;
        player.Records.Remove(KeyPrefix + purchaseId);
        var content = new { purchaseId, productSku, internalPurchaseId = purchaseId, orderId = World.NewId() };
        world.Notify(player, NotificationCode.WebShopPurchase, JsonSerializer.Serialize(content), isListed: true);
    }

    internal static Reply CreateSession(FunctionCall call)
    {
        var (payload, player) = (call.Payload, call.Player);
        var checkout = new Checkout(
            payload.Text("productSku"), payload.Int("priceInCents", 1, int.MaxValue), payload.Text("currency", 3, 3), call.World.Now);
        player.MakeRoom(KeyPrefix, MaxOpenCheckouts, static record => Read(record).Time);
        var purchaseId = World.NewId();
        player.Records[KeyPrefix + purchaseId] = JsonSerializer.Serialize(checkout);
        return Reply.Bare(new { purchaseId, parsedUrl = $"http://localhost/checkout/{purchaseId}" });
    }

    internal static Reply Claim(FunctionCall call)
    {
        var id = call.Payload.Text("notificationId");
        var removed = call.Player.Notifications.RemoveAll(notification => notification.Id == id && notification.Code is NotificationCode.WebShopPurchase);
        return Reply.Done with { HasChanged = removed > 0 };
    }

    internal static Reply Fail(FunctionCall call) =>
        Reply.Done with { HasChanged = call.Player.Records.Remove(KeyPrefix + call.Payload.Text("purchaseId")) };

    static Player? OwnerOf(World world, string purchaseId) =>
        world.State.Players.Values.FirstOrDefault(player => player.Records.ContainsKey(KeyPrefix + purchaseId));

    static Checkout Read(string record) => JsonSerializer.Deserialize<Checkout>(record)!;
}
