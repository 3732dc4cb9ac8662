/*
 * Turns the operations on teams, chat, energy and reward mail into server calls. Creating and
 * searching happen here, and their answers pass through GetTeam, which keeps one object for each
 * team id; joining, leaving, messages and energy are handed on to the team, channel or user
 * object. What runs inside MakeRequest may throw freely, since the error becomes a result.
 * Operations that act for the player need a loaded account, as Player throws before that.
 */
using System.Globalization;
using Kestova.Game.Economy;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>Creating and finding teams, and the operations that teams and channels do themselves.</summary>
public sealed partial class SocialClientNakama
{
    /// <summary>
    /// The reply code by which SendMailWithRewards recognises a letter that was mailed before.
    /// </summary>
    const int AlreadySent = 409;

    /// <summary>
    /// Read inside the request lambdas, so a player without a team gets FailureServer through the
    /// callback and the caller sees no exception.
    /// </summary>
    SocialTeamNakama PlayersTeam => Player.team as SocialTeamNakama ?? throw new InvalidOperationException("The player has no team.");

    public void CreateTeam(
        string name, int size, string avatar, int levelRequired, string description, bool open, string language,
        Action<Result, ISocialTeam?>? complete) => MakeRequest<ISocialTeam>(complete, async () =>
    {
        // Nothing has been awaited yet, so this refusal reaches the callback before CreateTeam
        // returns.
        if (!Player.canJoinTeams) return (new(ResultCode.FailureValidation), Player.team);

        var (lang, level) = (language, levelRequired.ToString(CultureInfo.InvariantCulture));
        // The payload's field names come from the names of these variables: renaming a local or a
        // parameter changes what the server receives. The level travels as text here, but as a
        // number in GetSuitableTeams.
        var response = await Call("create_group", new { user_id = Player.userId, name, lang, size, level, open, avatar, description });
        if (response.hasError)
        {
            // Only the text tells a taken name from other errors. "Group name in use" gives
            // FailureValidationServer; any other text stays FailureServer.
            var isNameTaken = response.message.Contains("group name in use", StringComparison.OrdinalIgnoreCase);
            return (isNameTaken ? new(ResultCode.FailureValidationServer, response.message) : response.Result, null);
        }

        // On success the message holds the new group as JSON. The team must be registered by
        // GetTeam first, so that OnCreated works on the shared object.
        var team = GetTeam(Read<ApiGroupDataRPC>(response.message).ToRecord());
        team.OnCreated(Player);
        return (Result.Success, team);
    });

    public void GetTeamByUniqueName(string name, Action<Result, ISocialTeam?>? complete) => MakeRequest(complete, async () =>
    {
        var groups = await Client.ListGroupsAsync(Server.Required, name, limit: 1);
        // The server's name filter may match loosely, so the name is compared exactly. No match is
        // still a success, with a null team.
        return (Result.Success, groups.Groups.LastOrDefault(group => group.Name == name) is { } found ? GetTeam(GroupRecord.Of(found)) : null);
    });

    public void GetTeamsByName(string name, int limit, Action<Result, List<ISocialTeam>?>? complete) => MakeRequest(complete, async () =>
        (Result.Success, ReadTeams(await Call("find_groups", new { name, size = limit }))));

    public void GetSuitableTeams(int level, string language, int limit, Action<Result, List<ISocialTeam>?>? complete) =>
        MakeRequest(complete, async () =>
        {
            var response = await Call("get_suitable_groups", new { lang = language, size = limit, level });
            // An error's message isn't a list of teams, so it is left unread and passed on in the
            // result.
            return (response.Result, response.hasError ? null : ReadTeams(response));
        });

    /// <summary>
    /// The cast runs before MakeRequest, so a user of another implementation throws at the caller,
    /// unlike the casts inside the lambdas below.
    /// </summary>
    public void GetUsersTeam(ISocialUser user, Action<Result, ISocialTeam?>? complete) => MakeRequest(complete, ((SocialUserNakama)user).GetTeam);

    public void JoinTeam(ISocialTeam team, Action<Result, ISocialTeam?>? complete) => MakeRequest(complete, () => Own(team).Join(Player));

    public void LeaveTeam(ISocialTeam team, Action<Result>? complete) => MakeRequest(complete, () => Own(team).Leave(Player));

    public void GetTeamUsers(ISocialTeam team, Action<Result, List<ISocialUser>?>? complete) =>
        Own(team).GetTeamUsers(complete, triggerUpdateEvent: false);

    /// <summary>
    /// There is no callback, so the outcome is dropped; a thrown error is only logged.
    /// </summary>
    public void UpdateTeamActivity(ISocialTeam.Activity activity, ISocialTeam team) =>
        MakeRequest(null, () => Own(team).UpdateActivity(activity));

    /// <summary>
    /// An Enrollee is refused locally, before any chat connection is tried.
    /// </summary>
    public void JoinTeamChat(ISocialTeam team, Action<Result, ISocialChannel?>? complete) => MakeRequest(complete, async () =>
        team.GetUserRole(Player) is ISocialTeam.Role.Enrollee ? (new(ResultCode.FailureValidation), null) : await Own(team).JoinTeamChat());

    public void LoadMessages(ISocialChannel channel, Action<Result, List<ISocialMessage>?>? complete) => channel.LoadMessages(complete);

    public void SendMessage(ISocialMessage.Message content, ISocialChannel channel, Action<Result, ISocialMessage?>? complete) =>
        MakeRequest(complete, () => ((SocialChannelNakama)channel).SendMessage(Player, content));

    public void RequestEnergy(int maxHelps, int cooldownSeconds, Action<Result, EnergyRequestData?>? complete) =>
        MakeRequest(complete, () => PlayersTeam.RequestEnergy(Player, maxHelps, cooldownSeconds));

    /// <summary>
    /// The energy goes through the team the player has when the request runs, whichever channel the
    /// message came from.
    /// </summary>
    public void SendEnergy(EnergyRequestData request, ISocialMessage message, int amount, Action<Result>? complete) =>
        MakeRequest(complete, () => PlayersTeam.SendEnergy(Player, request, message, amount));

    public void SendMailWithRewards(string kind, string id, ItemPack[] rewards, Action<Result>? complete) => MakeRequest(complete, async () =>
    {
        var response = await Call("send_rewards", new { activity_kind = kind, activity_id = id, items = rewards });
        // Call may repeat a request that got no answer. If the first one did mail the letter, the
        // second is answered with 409, which therefore counts as success.
        return response.code == AlreadySent ? Result.Success : response.Result;
    });

    /// <summary>
    /// False sorts before true and the sort is stable, so the server's order survives within each
    /// group: private A, open B, open C becomes B, C, A.
    /// </summary>
    List<ISocialTeam> ReadTeams(Response response) =>
        [.. Read<List<ApiGroupDataSql>>(response.message).Select(row => GetTeam(row.ToRecord())).OrderBy(static team => team.isPrivate)];

    static SocialTeamNakama Own(ISocialTeam team) => (SocialTeamNakama)team;
}
