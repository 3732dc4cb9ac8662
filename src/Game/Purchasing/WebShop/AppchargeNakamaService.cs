/*
 * Carries the web shop's traffic with the game server: creating checkout sessions, claiming or
 * failing purchases, and turning server notices into WebShopOrder events. Notices come in on two
 * paths, through the session's callback and page by page through CheckNotificationList. Both end
 * in Handle, so one order can be raised several times and a listener has to cope with repeats.
 */
using System.Text.Json;
using Kestova.Game.Social;

namespace Kestova.Purchasing;

/// <summary>A paid order of the web shop, as the game server announces it.</summary>
public sealed record WebShopOrder(string purchaseId = "", string productSku = "", string orderId = "")
{
    public string notificationId { get; init; } = "";
}

/// <summary>The web shop's calls to the game server.</summary>
sealed class AppchargeNakamaService
{
    const int PageSize = 50, MaxPages = 20;

    readonly BackgroundSession server;

    public AppchargeNakamaService() => server = new(Handle);

    /// <summary>Raised at once through the socket, and again with each check until the order is claimed.</summary>
    public event Action<WebShopOrder>? onPurchaseAwarded;

    /// <param name="buildRequest">Gets the player's id on the game server.</param>
    public async Task<(string PurchaseId, string Url)> CreateSession(Func<string, string> buildRequest)
    {
        // Signing in comes first because the request is built from the user id that the session
        // holds.
        var response = await server.Call("appcharge_create_session", buildRequest((await server.SignIn()).Session!.UserId));
        var session = JsonUtil.Deserialize<CreateSessionResponse>(response, JsonUtil.SerializerMode.Default);
        // The pattern also rejects a null session, so a JSON null or a missing field ends in the
        // exception and not in a checkout without an address.
        return session is { purchaseId.Length: > 0, parsedUrl.Length: > 0 }
            ? (session.purchaseId, session.parsedUrl)
            : throw new IOException($"Empty checkout session (purchaseId/parsedUrl missing). Response: {response}");
    }

    public Task ClaimPurchase(string purchaseId, string notificationId) =>
        server.Call("appcharge_claim_purchase", JsonUtil.Serialize(new { purchaseId, notificationId }, JsonUtil.SerializerMode.Default));

    public Task FailPurchase(string purchaseId, int errorCode, string errorMessage) =>
        server.Call("appcharge_fail_purchase", JsonUtil.Serialize(new { purchaseId, errorCode, errorMessage }, JsonUtil.SerializerMode.Default));

    public async Task CheckNotificationList()
    {
        var context = await server.SignIn();
        string? cursor = null;
        // With 20 pages of 50, one check reads at most 1000 notifications.
        for (var pages = 0; pages < MaxPages; pages++)
        {
            var page = await context.Client.ListNotificationsAsync(context.Session, PageSize, cursor, context.Retry);
            foreach (var notification in page.Notifications) Handle(ServerNotice.Of(notification));
            // A page with fewer than 50 entries is the last. An empty or unchanged cursor would
            // bring no progress, so it ends the loop too.
            if (page.Notifications.Count() < PageSize || string.IsNullOrEmpty(page.CacheableCursor) || page.CacheableCursor == cursor) return;

            cursor = page.CacheableCursor;
        }
    }

    public void Close()
    {
        // A check that is still running may reach Handle after this; with no listeners left, its
        // orders go nowhere.
        onPurchaseAwarded = null;
        server.Close();
    }

    void Handle(ServerNotice notification)
    {
        if (notification.Code is not ISocialClient.NotificationCode.AppchargePurchaseAwarded) return;

        // Content that can't be parsed is logged and skipped, so the other notices of the page are
        // still handled.
        try
        {
            var order = JsonUtil.Deserialize<WebShopOrder>(notification.Content, JsonUtil.SerializerMode.Default) ?? new();
            // The id is taken from the notice itself, not from its JSON, and is what ClaimPurchase
            // later needs.
            onPurchaseAwarded.Raise(order with { notificationId = notification.Id });
        }
        catch (JsonException exception)
        {
            Log.Error(new InfoException($"Failed to parse Appcharge notification: {exception.Message}"));
        }
    }

    sealed record CreateSessionResponse(string purchaseId = "", string parsedUrl = "");
}
