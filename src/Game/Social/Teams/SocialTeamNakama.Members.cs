/*
 * Keeps the team's member lists in step with the server and carries out joins, departures and
 * changes of rank. LoadMembers rebuilds the lists from the server's answer; between loads, Join,
 * Leave and the On methods patch them through Enter, AddMember and Remove. The leader and
 * co-leaders stand in users as well as in superAdmin and admins, while enrollees are kept apart.
 * Bans and declines are ids in the metadata, and GetUserRole lets them outrank the lists.
 */
using Nakama;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialTeam;

namespace Kestova.Game.Social;

/// <summary>Who is in the team. The checks of rank here only spare a request: the server has the last word.</summary>
public sealed partial class SocialTeamNakama
{
    const int LeaderState = 0, CoLeaderState = 1, MemberState = 2, EnrolleeState = 3, MaxListed = 100, NotFound = 404;

    public event Action? onMembersUpdated;

    public List<ISocialUser> users { get; private set; } = [];

    public ISocialUser? superAdmin { get; private set; }

    public List<ISocialUser> admins { get; } = [];

    public List<ISocialUser> enrollees { get; } = [];

    /// <summary>
    /// The order decides: a leader is in users too, so the higher ranks are tested before Member,
    /// and an id in bans gives Ban even if a list still holds the user. While users is empty,
    /// nothing can be concluded about someone who isn't listed, hence Unknown instead of NotMember.
    /// </summary>
    public Role GetUserRole(ISocialUser? user) => user switch
    {
        null => Role.Unknown,
        _ when metadata.bans.Contains(user.userId) => Role.Ban,
        _ when metadata.declines.Contains(user.userId) => Role.Declined,
        _ when enrollees.Contains(user) => Role.Enrollee,
        _ when superAdmin == user => Role.Leader,
        _ when admins.Contains(user) => Role.CoLeader,
        _ when users.Contains(user) => Role.Member,
        _ => users.Count > 0 ? Role.NotMember : Role.Unknown,
    };

    public bool IsRegularMember(ISocialUser? user) => GetUserRole(user) is Role.Leader or Role.CoLeader or Role.Member;

    /// <summary>
    /// Nakama raises the target by one rank, so a co-leader is refused here, as the next rank up is
    /// the leader's. Success doesn't change the lists; the chat's Promoted message has them loaded
    /// again.
    /// </summary>
    public void Promote(ISocialUser actor, ISocialUser target, Action<Result>? complete) => SetRank(
        GetUserRole(actor) is Role.Leader && GetUserRole(target) is not Role.CoLeader,
        () => client.Client.PromoteGroupUsersAsync(client.Server.Required, id, [target.userId]),
        complete);

    public void Demote(ISocialUser actor, ISocialUser target, Action<Result>? complete) => SetRank(
        GetUserRole(actor) is Role.Leader,
        () => client.Client.DemoteGroupUsersAsync(client.Server.Required, id, [target.userId]),
        complete);

    public void Accept(ISocialUser actor, ISocialUser target, Action<Result>? complete) =>
        Manage("group_add", actor, target, AddMember, complete);

    public void Decline(ISocialUser actor, ISocialUser target, Action<Result>? complete) =>
        Manage("group_decline", actor, target, Remove, complete);

    public void Ban(ISocialUser actor, ISocialUser target, Action<Result>? complete) => Manage("group_ban", actor, target, Remove, complete);

    /// <summary>
    /// The caller hears the result before the event is raised, and a failed load raises no event.
    /// </summary>
    internal void GetTeamUsers(Action<Result, List<ISocialUser>?>? complete, bool triggerUpdateEvent) => client.MakeRequest<List<ISocialUser>>(
        (result, members) =>
        {
            complete.Raise(result, members);
            if (result.succeed && triggerUpdateEvent) onMembersUpdated.Raise();
        },
        async () => (Result.Success, await LoadMembers()));

    /// <summary>Ends also when it fails, and the lists then stay as they were.</summary>
    Task ReloadMembers(bool triggerUpdateEvent)
    {
        var end = new TaskCompletionSource();
        GetTeamUsers((_, _) => end.SetResult(), triggerUpdateEvent);
        return end.Task;
    }

    internal async Task<(Result, ISocialTeam?)> Join(SocialUserNakama user)
    {
        if (!user.canJoinTeams) return (new(ResultCode.FailureServer), this);

        // The server knows the member under this spelling.
        var payload = new { group_id = id, user_id = user.userId, username = user.userName, dispalay_name = user.userName, user.level };
        var response = await client.Call("group_join", payload);
        if (response.hasError) return (response.userBanned ? new(ResultCode.UserBanned, response.message) : response.Result, null);

        // The player is entered before the reload, so the team and lists already show the join
        // even when the reload fails.
        Enter(user);
        if (!isPrivate) AddMember(user);
        else if (!enrollees.Contains(user)) enrollees.Add(user);

        // Others may have come since the player looked at the team, and the chat leaves out what strangers ask for.
        await ReloadMembers(triggerUpdateEvent: false);
        return (Result.Success, this);
    }

    internal async Task<Result> Leave(SocialUserNakama user)
    {
        var payload = new { group_id = id, user_id = user.userId, username = user.userName, dispalay_name = user.userName };
        var response = await client.Call("group_leave", payload);
        if (!response.hasError) OnLeft(user, isBanned: false);
        return response.Result;
    }

    internal void OnCreated(SocialUserNakama user)
    {
        Enter(user);
        AddMember(user);
        superAdmin = user;
    }

    /// <summary>The lists change at once, so that whoever hears of it finds the player a member.</summary>
    internal void OnAccepted(SocialUserNakama user)
    {
        AddMember(user);
        client.JoinTeamChat(this, null);
        GetTeamUsers(null, triggerUpdateEvent: true);
    }

    /// <summary>
    /// The user's team is left in place, and the id in declines makes GetUserRole answer Declined.
    /// </summary>
    internal void OnDeclined(SocialUserNakama user)
    {
        enrollees.Remove(user);
        metadata.declines.Add(user.userId);
    }

    internal void OnLeft(SocialUserNakama user, bool isBanned)
    {
        Remove(user);
        if (isBanned) metadata.bans.Add(user.userId);
        // A user who has already moved to another team keeps that one.
        if (user.team == this) user.team = null;
        if (user == client.user) CloseChannel();
    }

    async Task<List<ISocialUser>> LoadMembers()
    {
        // This must be awaited before anything is cleared, or a failed request would leave the
        // team empty. Afterwards users is a new list, while admins and enrollees are emptied in
        // place, so a reference to the earlier users goes out of date.
        var entries = await ListMembers();
        (users, superAdmin) = ([], null);
        admins.Clear();
        enrollees.Clear();
        foreach (var entry in entries)
        {
            var user = client.GetUser(entry.User);
            Enter(user);
            if (entry.State is LeaderState) superAdmin = user;
            if (entry.State is CoLeaderState) admins.Add(user);
            if (entry.State is LeaderState or CoLeaderState or MemberState) users.Add(user);
            else if (entry.State is EnrolleeState) enrollees.Add(user);
            else Log.Warning($"The user {user.userId} has the unknown state {entry.State} in the team {id} and is left out.");
        }

        // The check needs the finished lists, so it comes after the loop. An enrollee gets here
        // too, being no regular member, and loses the chat but keeps the team.
        if (client.user is { } player && player.team == this && !IsRegularMember(player)) OnFoundOutside(player);
        return users;
    }

    /// <summary>Nobody is in a team that has been dissolved, which the server no longer knows.</summary>
    async Task<IEnumerable<IGroupUserListGroupUser>> ListMembers()
    {
        try
        {
            return (await client.Client.ListGroupUsersAsync(client.Server.Required, id, state: null, MaxListed, cursor: null)).GroupUsers;
        }
        catch (ApiResponseException refusal) when (refusal.StatusCode == NotFound)
        {
            return [];
        }
    }

    /// <summary>The player may have left on another device, or missed the news. A ban or refusal keeps its team, to be shown.</summary>
    void OnFoundOutside(SocialUserNakama player)
    {
        CloseChannel();
        // A dissolved team loads as an empty list, for which the role is Unknown and not
        // NotMember, so both must clear the team.
        if (GetUserRole(player) is Role.NotMember or Role.Unknown) player.team = null;
    }

    /// <summary>A new request replaces one to another team, and an earlier refusal by this one.</summary>
    void Enter(SocialUserNakama user)
    {
        if (user.team != this) user.team?.enrollees.Remove(user);
        user.team = this;
        // Otherwise GetUserRole would go on answering Declined, which it tests before Enrollee and
        // Member.
        metadata.declines.RemoveAll(declined => declined == user.userId);
    }

    /// <summary>
    /// The caller works out isAllowed before the request is made, whereas Manage looks up the
    /// actor's role inside it.
    /// </summary>
    void SetRank(bool isAllowed, Func<Task> call, Action<Result>? complete) => client.MakeRequest(complete, async () =>
    {
        if (!isAllowed) return new(ResultCode.FailureValidation);
        await call();
        return Result.Success;
    });

    /// <summary>
    /// The lists change through apply only after the server has agreed. An error in its response
    /// becomes a plain FailureServer, without the server's own code or message.
    /// </summary>
    void Manage(string function, ISocialUser actor, ISocialUser target, Action<ISocialUser> apply, Action<Result>? complete) =>
        client.MakeRequest(complete, async () =>
        {
            if (GetUserRole(actor) is Role.Unknown or Role.Member or Role.Enrollee) return new(ResultCode.FailureValidation);
            var response = await client.Call(function, new { group_id = id, user_id = target.userId, user_name = target.userName });
            if (response.hasError) return new(ResultCode.FailureServer);
            apply(target);
            return Result.Success;
        });

    /// <summary>
    /// Join and OnAccepted may both add the same user, so a second call must not make a duplicate.
    /// </summary>
    void AddMember(ISocialUser user)
    {
        enrollees.Remove(user);
        if (!users.Contains(user)) users.Add(user);
    }

    /// <summary>
    /// Each rank is cleared, so that GetUserRole doesn't go on finding a departed leader or
    /// co-leader.
    /// </summary>
    void Remove(ISocialUser user)
    {
        users.Remove(user);
        admins.Remove(user);
        enrollees.Remove(user);
        if (superAdmin == user) superAdmin = null;
    }
}
