using Nakama;

namespace Kestova.Game.Social;

/// <summary>A notification of the game server. With the library's own type, merely listening for one would load the library.</summary>
sealed record ServerNotice(ISocialClient.NotificationCode Code, string Id, string Content)
{
    public static ServerNotice Of(IApiNotification notification) =>
        new((ISocialClient.NotificationCode)notification.Code, notification.Id, notification.Content ?? "");
}

/// <summary>
/// Lends the player's client to a feature that calls the game server whether or not the teams have ever been opened. It signs
/// in at its first use, and again after a failure.
/// </summary>
/// <param name="onNotification">Gets what the server pushes while it is signed in.</param>
sealed class BackgroundSession(Action<ServerNotice> onNotification)
{
    SocialClientNakama? client;
    Task? signIn;
    Action? stopListening;

    /// <returns>The payload of the function's answer.</returns>
    public async Task<string> Call(string function, string payload)
    {
        var context = await SignIn();
        return (await context.Client.RpcAsync(context.Session, function, payload, context.Retry)).Payload;
    }

    public async Task<INakamaRpcContext> SignIn()
    {
        if (client is null)
        {
            client = SocialClientNakama.Shared;
            client.onSocketNotification += Forward;
            stopListening = () => client.onSocketNotification -= Forward;
        }

        if (signIn is null or { IsFaulted: true }) signIn = Authenticate(client);
        await signIn;
        return client;
    }

    public void Close() => stopListening?.Invoke();

    void Forward(IApiNotification notification) => onNotification(ServerNotice.Of(notification));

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
}
