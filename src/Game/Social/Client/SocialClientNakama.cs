using Kestova.Services;
using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>The game-server client: sign-in, account and notifications. It keeps one object for each user and each team.</summary>
public sealed partial class SocialClientNakama : ISocialClient, INakamaRpcContext
{
    static readonly List<SocialClientNakama> running = [];
    static SocialClientNakama? shared;

    readonly Dictionary<string, SocialUserNakama> users = [];
    readonly Dictionary<string, SocialTeamNakama> teams = [];

    SocialSocket? socialSocketHandler;

    /// <param name="storesTokens">False for a further player in the same process, who has no store.</param>
    public SocialClientNakama(IServerLink link, bool storesTokens)
    {
        Server = new(link, storesTokens);
        running.Add(this);
    }

    public event Action<NotificationCode, ISocialTeam?>? onNotificationReceived;

    /// <summary>Every notification, on the main thread and before the client acts on it, once the account is loaded.</summary>
    public event Action<IApiNotification>? onSocketNotification;

    /// <summary>Raised when notifications arrive again after a gap, in which some may have been lost.</summary>
    public event Action? onReconnected;

    /// <summary>The player's client, for teams, mail, web shop and offerwall alike. It is made by its first use.</summary>
    public static SocialClientNakama Shared => shared ??= new(GameServerChoice.Link, storesTokens: true);

    public bool authenticated => Session is not null;

    /// <summary>Whether a request can leave. Ask this instead of the device's network: the local server needs none.</summary>
    public bool isReachable => Server.Link.IsReachable;

    public ISocialMailbox? mailbox { get; private set; }

    public IClient Client => Server.Client;

    public ISession? Session => Server.Session;

    public RetryConfiguration Retry => Client.GlobalRetryConfiguration;

    internal ServerSession Server { get; }

    /// <summary>The signed-in player; none until the account is loaded.</summary>
    internal SocialUserNakama? user { get; private set; }

    SocialUserNakama Player => user ?? throw new InvalidOperationException("The account isn't loaded.");

    /// <summary>Forgets the stored session and closes every client, since another profile may go on here.</summary>
    public static void ResetAll()
    {
        EncryptedStorage.SetString(ServerSession.AUTH_TOKEN, "");
        EncryptedStorage.SetString(ServerSession.REFRESH_TOKEN, "");
        foreach (var client in running.ToList()) client.Close();
        shared = null;
    }

    /// <summary>Without a network it fails at once, but a stored session is still taken up, and then reported as a success too.</summary>
    public void Auth(string userId, Action<Result>? complete)
    {
        if (authenticated)
        {
            complete.Raise(Result.Success);
            return;
        }

        var signIn = SignIn(userId);
        if (!isReachable) complete.Raise(new(ResultCode.FailureInternet));
        if (isReachable || authenticated) Report(signIn, complete);
    }

    public void GetAccount(Action<Result, ISocialUser?>? complete) => MakeRequest(complete, async () =>
    {
        var account = await Client.GetAccountAsync(Server.Required);
        user = GetUser(account.User);
        await user.GetEnergyRequest();
        mailbox = new SocialMailboxNakama(this, user);
        return (Result.Success, user);
    });

    public void UpdateAccount(int level, string? name, Action<Result>? complete) =>
        MakeRequest(complete, () => Player.UpdateAccount(level, name));

    public void GetUsers(string[] ids, Action<Result, List<ISocialUser>?>? complete) => MakeRequest(complete, async () =>
        (Result.Success, [.. (await Client.GetUsersAsync(Server.Required, ids)).Users.Select(GetUser)]));

    /// <summary>Closes the sockets. No callback or event comes after this.</summary>
    public void Close()
    {
        running.Remove(this);
        isClosed = true;
        Server.Close();
        socialSocketHandler?.Close();
        foreach (var team in teams.Values) team.CloseChannel();
    }

    internal SocialUserNakama GetUser(IApiUser record)
    {
        if (!users.TryGetValue(record.Id, out var known)) users[record.Id] = known = new(this, record.Id);
        known.Apply(record);
        return known;
    }

    internal SocialTeamNakama GetTeam(GroupRecord record)
    {
        if (!teams.TryGetValue(record.Id, out var known)) teams[record.Id] = known = new(this, record);
        known.Apply(record);
        return known;
    }

    internal void UpdateMetadata(GroupRecord record) => teams.GetValueOrDefault(record.Id)?.ApplyMetadata(record);

    /// <summary>A socket that doesn't connect goes on trying, and doesn't fail the sign-in.</summary>
    async Task<Result> SignIn(string userId)
    {
        try
        {
            await Server.SignIn(userId);
        }
        finally
        {
            // A stored session stays when its renewal fails, and then no later sign-in comes here.
            if (authenticated && !isClosed) await ConnectSocket();
        }

        return Result.Success;
    }

    Task<Result> ConnectSocket()
    {
        if (socialSocketHandler is null)
        {
            socialSocketHandler = new("main", Server, appearsOnline: true, _ =>
            {
                if (user is not null) onReconnected.Raise();
                return Task.CompletedTask;
            });
            socialSocketHandler.OnReceivedNotification += OnNotification;
        }

        return socialSocketHandler.Connect();
    }

    void OnNotification(IApiNotification notification)
    {
        if (user is null) return;
        onSocketNotification.Raise(notification);

        var (code, team) = ((NotificationCode)notification.Code, user.team as SocialTeamNakama);
        switch (code)
        {
            case NotificationCode.AlmediaPending or NotificationCode.AppchargePurchaseAwarded:
                return;
            case NotificationCode.Accepted when team is null:
                Log.Error("NotificationCode.Accepted but team is null");
                break;
            case NotificationCode.Accepted:
                team.OnAccepted(user);
                break;
            case NotificationCode.Declined:
                team?.OnDeclined(user);
                break;
            case NotificationCode.Ban or NotificationCode.Deleted:
                team?.OnLeft(user, isBanned: code is NotificationCode.Ban);
                break;
        }

        onNotificationReceived.Raise(code, team);
    }
}
