using System.Text.Json;
using Kestova.Game.App;
using Kestova.Game.Config;
using Kestova.Game.Social;
using Nakama;

namespace Kestova.Purchasing;

/// <summary>A paid order of the web shop, as the game server announces it.</summary>
public sealed record WebShopOrder(string purchaseId = "", string productSku = "", string orderId = "")
{
    public string notificationId { get; init; } = "";
}

/// <summary>
/// The web shop's calls to the game server. It signs in by itself at the first of them, since a player can buy long before
/// joining a team.
/// </summary>
sealed class AppchargeNakamaService
{
    const int PageSize = 50, MostPages = 20;

    SocialClientNakama? client;
    Task? signIn;

    /// <summary>Raised at once through the socket, and again with each check until the order is claimed.</summary>
    public event Action<WebShopOrder>? onPurchaseAwarded;

    public static Services.IServerLink Link =>
        SocialClientNakama.LinkTo(FlexValues.GetString("nakama_url"), FlexValues.GetString("nakama_key"));

    /// <param name="buildRequest">Gets the player's id on the game server.</param>
    public async Task<(string PurchaseId, string Url)> CreateSession(Func<string, string> buildRequest)
    {
        var response = await Call("appcharge_create_session", buildRequest((await SignIn()).Session!.UserId));
        var session = JsonUtil.Deserialize<CreateSessionResponse>(response, JsonUtil.SerializerMode.Default);
        return session is { purchaseId.Length: > 0, parsedUrl.Length: > 0 }
            ? (session.purchaseId, session.parsedUrl)
            : throw new IOException($"Empty checkout session (purchaseId/parsedUrl missing). Response: {response}");
    }

    public Task ClaimPurchase(string purchaseId, string notificationId) =>
        Call("appcharge_claim_purchase", JsonUtil.Serialize(new { purchaseId, notificationId }, JsonUtil.SerializerMode.Default));

    public Task FailPurchase(string purchaseId, int errorCode, string errorMessage) =>
        Call("appcharge_fail_purchase", JsonUtil.Serialize(new { purchaseId, errorCode, errorMessage }, JsonUtil.SerializerMode.Default));

    public async Task CheckNotificationList()
    {
        var context = await SignIn();
        string? cursor = null;
        for (var pages = 0; pages < MostPages; pages++)
        {
            var page = await context.Client.ListNotificationsAsync(context.Session, PageSize, cursor, context.Retry);
            foreach (var notification in page.Notifications) Handle(notification);
            if (page.Notifications.Count() < PageSize || string.IsNullOrEmpty(page.CacheableCursor) || page.CacheableCursor == cursor) return;

            cursor = page.CacheableCursor;
        }
    }

    public void Close()
    {
        onPurchaseAwarded = null;
        client?.Close();
    }

    async Task<string> Call(string function, string payload)
    {
        var context = await SignIn();
        return (await context.Client.RpcAsync(context.Session, function, payload, context.Retry)).Payload;
    }

    async Task<INakamaRpcContext> SignIn()
    {
        if (client is null)
        {
            client = new(Link, storesTokens: false);
            client.onSocketNotification += Handle;
        }

        if (signIn is null or { IsFaulted: true }) signIn = Authenticate(client);
        await signIn;
        return client;
    }

    /// <summary>The client passes notifications on only when it has the account.</summary>
    static async Task Authenticate(SocialClientNakama client)
    {
        await Request(done => client.Auth(UserIdentifiers.userId2, done));
        await Request(done => client.GetAccount((result, _) => done(result)));

        static async Task Request(Action<Action<ISocialClient.Result>> send)
        {
            var answer = new TaskCompletionSource<ISocialClient.Result>();
            send(result => answer.TrySetResult(result));
            if (await answer.Task is { succeed: false } failure) throw new IOException($"The sign-in to the game server failed: {failure}");
        }
    }

    void Handle(IApiNotification notification)
    {
        if (notification.Code != (int)ISocialClient.NotificationCode.AppchargePurchaseAwarded) return;

        try
        {
            var order = JsonUtil.Deserialize<WebShopOrder>(notification.Content ?? "", JsonUtil.SerializerMode.Default) ?? new();
            onPurchaseAwarded.Raise(order with { notificationId = notification.Id });
        }
        catch (JsonException exception)
        {
            Log.Error(new InfoException($"Failed to parse Appcharge notification: {exception.Message}"));
        }
    }

    sealed record CreateSessionResponse(string purchaseId = "", string parsedUrl = "");
}
