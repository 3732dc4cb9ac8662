using Kestova.Game.Social;

namespace Kestova.Ads;

/// <summary>Finds the link rewards that wait on the game server. One that isn't claimed is found again by the next check.</summary>
sealed class AlmediaNakamaService
{
    const int PageSize = 10;

    readonly BackgroundSession session;

    public AlmediaNakamaService() => session = new(HandleSocketNotification);

    /// <summary>Raised with the action that claims the reward on the server.</summary>
    public event Action<Action>? almediaRewardReady;

    /// <summary>The partner has to know the player by the server's id, since it tells the server about the link.</summary>
    public Task SignIn() => Try("sign-in", async () => UserIdentifiers.SetNakamaUserId((await session.SignIn()).Session!.UserId));

    public Task CheckNotificationList() => Try("check", async () =>
    {
        var context = await session.SignIn();
        var page = await context.Client.ListNotificationsAsync(context.Session, PageSize);
        foreach (var notification in page.Notifications) HandleSocketNotification(ServerNotice.Of(notification));
    });

    public void Close()
    {
        almediaRewardReady = null;
        session.Close();
    }

    void HandleSocketNotification(ServerNotice notification)
    {
        if (notification.Code is ISocialClient.NotificationCode.AlmediaPending) almediaRewardReady.Raise(() => ClaimReward(notification.Id));
    }

    void ClaimReward(string notificationId) => _ = Try("claim", async () =>
    {
        var answer = await session.Call("almedia_claim_reward", JsonUtil.Serialize(new { notification_id = notificationId }, JsonUtil.SerializerMode.Default));
        if (JsonUtil.Deserialize<SocialClientNakama.Response>(answer, JsonUtil.SerializerMode.Default) is not { hasError: false })
        {
            Log.Error(new InfoException("AlmediaClaimReward has an error."));
        }
    });

    static async Task Try(string what, Func<Task> request)
    {
        try
        {
            await request();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Almedia] The {what} with the game server failed: {exception.Message}");
        }
    }
}
