using Kestova.Game.Economy;

namespace Kestova.Game.Social;

/// <summary>
/// The game server as the teams feature sees it. Every operation reports through its callback, on the main thread; a payload
/// is absent on failure. Only a local refusal is reported inside the call.
/// </summary>
public interface ISocialClient
{
    /// <summary>Carries the player's team as it was when the notification came.</summary>
    event Action<NotificationCode, ISocialTeam?>? onNotificationReceived;

    bool authenticated { get; }

    /// <summary>None until the account is loaded.</summary>
    ISocialMailbox? mailbox { get; }

    void Auth(string userId, Action<Result>? complete);

    void GetAccount(Action<Result, ISocialUser?>? complete);

    void GetUsersTeam(ISocialUser user, Action<Result, ISocialTeam?>? complete);

    void UpdateAccount(int level, string? name, Action<Result>? complete);

    void GetUsers(string[] ids, Action<Result, List<ISocialUser>?>? complete);

    void CreateTeam(
        string name, int size, string avatar, int levelRequired, string description, bool open, string language,
        Action<Result, ISocialTeam?>? complete);

    void GetTeamByUniqueName(string name, Action<Result, ISocialTeam?>? complete);

    /// <summary>Open teams come first.</summary>
    void GetTeamsByName(string name, int limit, Action<Result, List<ISocialTeam>?>? complete);

    /// <summary>Open teams come first.</summary>
    void GetSuitableTeams(int level, string language, int limit, Action<Result, List<ISocialTeam>?>? complete);

    void JoinTeam(ISocialTeam team, Action<Result, ISocialTeam?>? complete);

    void GetTeamUsers(ISocialTeam team, Action<Result, List<ISocialUser>?>? complete);

    void UpdateTeamActivity(ISocialTeam.Activity activity, ISocialTeam team);

    /// <summary>A failure may still bring the channel, which goes on trying to connect.</summary>
    void JoinTeamChat(ISocialTeam team, Action<Result, ISocialChannel?>? complete);

    void LeaveTeam(ISocialTeam team, Action<Result>? complete);

    void LoadMessages(ISocialChannel channel, Action<Result, List<ISocialMessage>?>? complete);

    /// <summary>The channel's list learns of the message through the socket, like everybody's.</summary>
    void SendMessage(ISocialMessage.Message content, ISocialChannel channel, Action<Result, ISocialMessage?>? complete);

    void GetLeaderboard(string leaderboardName, int limit, Action<Result, ISocialLeaderboard?>? complete);

    void SubmitScore(string leaderboardName, int score, Action<Result>? complete);

    void JoinTournament(ISocialTournament tournament, Action<Result, ISocialTournament?>? complete);

    void JoinTournament(string tournamentId, Action<Result, ISocialTournament?>? complete);

    void GetTournamentsList(Action<Result, List<ISocialTournament>?>? complete);

    /// <summary>During the cooldown it reports <see cref="ResultCode.FailureValidationServer"/> with the earlier request.</summary>
    void RequestEnergy(int maxHelps, int cooldownSeconds, Action<Result, EnergyRequestData?>? complete);

    /// <param name="message">The chat message that carries the request.</param>
    void SendEnergy(EnergyRequestData request, ISocialMessage message, int amount, Action<Result>? complete);

    /// <summary>Mails rewards to the player. Sending the same kind and id again succeeds without a second letter.</summary>
    void SendMailWithRewards(string kind, string id, ItemPack[] rewards, Action<Result>? complete);

    void ValidatePurchase(string googleReceipt, Action<Result>? complete);

    /// <param name="message">The server's text for some failures.</param>
    readonly record struct Result(ResultCode code, string message = "")
    {
        public static Result Success => new(ResultCode.Success);

        public bool succeed => code is ResultCode.Success;

        public override string ToString() => $"{code} {message}";
    }

    enum ResultCode
    {
        Unknown,
        Success,
        FailureServer,
        FailureInternet,
        CancelledByUser,
        FailureValidation,
        FailureValidationServer,
        UserBanned,
        ServerNonAvailable,
    }

    enum NotificationCode
    {
        Default = 101,
        Accepted,
        Declined,
        Ban,
        MailboxNewMessage,
        Deleted,
        AlmediaPending,
        AppchargePurchaseAwarded,
    }
}
