/*
 * Moves players in and out of teams and between ranks by editing a team's Roster, where an
 * Enrollee entry is a request still waiting. An open team makes a joining player a member at once,
 * while a closed one keeps an Enrollee until somebody decides. Admissions end in Welcome and
 * departures in Remove, apart from a declined request; both recount the team and announce the
 * change. Bans and Declines remember who was turned away, so a repeated call succeeds quietly.
 * Checks precede changes, because a refusal doesn't restore the state.
 */
namespace Kestova.LocalServer;

/// <summary>
/// Who is in a team, and with which rank. A change takes two posts: an announcement, by which clients keep their lists, and a
/// notice that the chat shows.
/// </summary>
static class MemberFunctions
{
    const int MaxEnrollees = 50;

    public static Reply UpdateUser(FunctionCall call)
    {
        var (world, player, payload) = call;
        call.RequireOwnId();
        // All values are read before the first is assigned, so a refused level can't leave a new
        // name behind. A blank name is allowed here.
        var (name, level, team) = (TeamFunctions.ReadName(payload, shortest: 0), ReadLevel(payload), world.TeamOf(player));
        var hasChanged = (player.DisplayName, player.Level) != (name, level);
        (player.DisplayName, player.Level) = (name, level);
        if (team is not null) world.Recount(team);
        return Reply.With(team is null ? new { } : WireFormat.GroupRecord(team)) with { HasChanged = hasChanged };
    }

    public static Reply Join(FunctionCall call)
    {
        var (world, player, payload) = call;
        call.RequireOwnId();
        var (team, level) = (call.Team, ReadLevel(payload));
        if (team.Bans.Contains(player.Id)) throw Refusal.Forbidden("The player is banned from this team.");

        // A client whose answer got lost asks again.
        if (team.Find(player.Id) is not null) return Reply.Done.Unchanged;
        if (world.TeamOf(player) is not null) throw Refusal.Conflict("The player is in a team already.");
        // Waiting players have a limit apart from the team's size: with 50 of them, the next is
        // refused even if the team has room.
        if (team.IsFull || team.Enrollees.Count() >= MaxEnrollees) throw Refusal.Conflict("The team is full.");
        if (level < team.Level) throw Refusal.Conflict($"The team takes players from level {team.Level} on.");

        world.CountJoin(player);
        // Must come before the new entry is added, since it removes the player's Enrollee entries
        // from all teams, this one included.
        WithdrawRequests(world, player);
        player.Level = level;
        // An old decline would make Decline answer at once and leave the new request in the
        // roster.
        team.Declines.Remove(player.Id);
        team.Roster.Add(new(player.Id, world.Now) { Rank = team.IsOpen ? Rank.Member : Rank.Enrollee });
        if (team.IsOpen) Welcome(world, team, player, MessageCode.Joined);
        else world.Say(team, player, MessageKind.JoinRequest);
        return Reply.Done;
    }

    public static Reply Leave(FunctionCall call)
    {
        var (world, player, _) = call;
        call.RequireOwnId();

        // Who isn't in the team, or whose team is gone, has what they ask for.
        var team = world.State.Teams.GetValueOrDefault(call.Payload.Text("group_id"));
        if (team?.Find(player.Id) is not { } member) return Reply.Done.Unchanged;

        // The leaver goes first, so that HandOver can't pick them as heir. Their rank can still be
        // read from the removed entry.
        Remove(world, team, member, MessageCode.Left);
        if (member.Rank is not Rank.Enrollee) world.Say(team, player, MessageKind.Leave);
        if (member.Rank is Rank.Leader) HandOver(world, team);
        return Reply.Done;
    }

    public static Reply Accept(FunctionCall call)
    {
        var (team, target) = RequireTarget(call);
        if (target.Rank is not Rank.Enrollee) return Reply.Done.Unchanged;
        if (team.IsFull) throw Refusal.Conflict("The team is full.");
        Admit(call.World, team, target);
        return Reply.Done;
    }

    public static Reply Decline(FunctionCall call)
    {
        // Comes before RequireTarget, which would no longer find the player in the roster once the
        // first call has removed them.
        if (IsAmong(call, call.Team.Declines)) return Reply.Done.Unchanged;

        var (team, target) = RequireTarget(call);
        if (target.Rank is not Rank.Enrollee) throw Refusal.Conflict("The player is a member already.");

        var player = call.World.RequirePlayer(target.PlayerId);
        team.Roster.Remove(target);
        team.Declines.Add(player.Id);
        call.World.Say(team, player, MessageKind.JoinRequestDeclined);
        call.World.Notify(player, NotificationCode.Declined);
        return Reply.Done;
    }

    public static Reply Ban(FunctionCall call)
    {
        if (IsAmong(call, call.Team.Bans)) return Reply.Done.Unchanged;

        var (team, target) = RequireTarget(call);
        var player = call.World.RequirePlayer(target.PlayerId);
        team.Bans.Add(player.Id);

        // The notification goes first: it names the team that the client still takes for the player's own.
        call.World.Notify(player, NotificationCode.Ban);
        Remove(call.World, team, target, MessageCode.Kicked);
        call.World.Say(team, player, MessageKind.Kick);
        return Reply.Done;
    }

    public static void SetRank(World world, Team team, Player actor, Player target, Rank rank)
    {
        team.Require(actor, Rank.Leader);
        // Only CoLeader and Member can be exchanged here. Leadership passes on in HandOver, and an
        // Enrollee rises in Admit.
        if (team.Find(target.Id) is not { Rank: Rank.CoLeader or Rank.Member } member) throw Refusal.Conflict("The rank is fixed.");
        if (member.Rank == rank) return;
        member.Rank = rank;
        world.Announce(team, target, rank is Rank.CoLeader ? MessageCode.Promoted : MessageCode.Demoted);
    }

    /// <summary>
    /// The caller checks that the team has room. The new rank takes the player out of the team's
    /// Enrollees, which is what moves the loop in TeamFunctions.Update on.
    /// </summary>
    public static void Admit(World world, Team team, Membership enrollee)
    {
        var player = world.RequirePlayer(enrollee.PlayerId);
        enrollee.Rank = Rank.Member;
        Welcome(world, team, player, MessageCode.Added);
        world.Notify(player, NotificationCode.Accepted);
    }

    /// <summary>A player waits for one team at most, so that two can't accept them.</summary>
    public static void WithdrawRequests(World world, Player player)
    {
        foreach (var team in world.State.Teams.Values)
        {
            if (team.Find(player.Id) is { Rank: Rank.Enrollee } request) Remove(world, team, request, MessageCode.Left);
        }
    }

    static int ReadLevel(Payload payload) => payload.Int("level", 0, TeamFunctions.HighestLevel);

    /// <summary>Whether the player has been removed already. A client whose answer got lost asks again.</summary>
    static bool IsAmong(FunctionCall call, List<string> removed) => removed.Contains(call.Payload.Text("user_id"));

    /// <summary>Leaders and co-leaders may act on those below them.</summary>
    static (Team Team, Membership Target) RequireTarget(FunctionCall call)
    {
        var team = call.Team;
        var actor = team.Require(call.Player, Rank.CoLeader);
        var target = team.Find(call.Payload.Text("user_id")) ?? throw Refusal.NotFound("player in the team");
        // A greater value is a lower rank. A co-leader can act on members and enrollees but not on
        // another co-leader, as equal ranks are refused too.
        return target.Rank > actor.Rank ? (team, target) : throw Refusal.Forbidden("The player's rank is too high for that.");
    }

    static void Welcome(World world, Team team, Player player, MessageCode code)
    {
        world.Recount(team);
        world.Announce(team, player, code);
        world.Say(team, player, MessageKind.Join);
        Villagers.NoticeNewcomer(team, world.Now);
    }

    /// <summary>
    /// Posts no chat notice: Leave and Ban add their own, and a withdrawn request passes without
    /// one.
    /// </summary>
    static void Remove(World world, Team team, Membership member, MessageCode code)
    {
        team.Roster.Remove(member);
        world.Recount(team);
        world.Announce(team, world.RequirePlayer(member.PlayerId), code);
    }

    static void HandOver(World world, Team team)
    {
        // The first co-leader inherits, or else the member of the highest level: of two at 12 and
        // 40, the one at 40. MaxBy gives null when no member is left.
        var heir = team.Members.FirstOrDefault(static member => member.Rank is Rank.CoLeader)
            ?? team.Members.MaxBy(member => world.RequirePlayer(member.PlayerId).Level);
        if (heir is not null)
        {
            heir.Rank = Rank.Leader;
            world.Announce(team, world.RequirePlayer(heir.PlayerId), MessageCode.Promoted);
            return;
        }

        // A team without members is deleted, and its waiting requests end with it, so those
        // players are told.
        world.State.Teams.Remove(team.Id);
        foreach (var enrollee in team.Enrollees) world.Notify(world.RequirePlayer(enrollee.PlayerId), NotificationCode.TeamDeleted);
    }
}
