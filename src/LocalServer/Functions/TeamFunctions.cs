namespace Kestova.LocalServer;

/// <summary>Creating, finding and editing teams.</summary>
static class TeamFunctions
{
    public const int HighestLevel = 100_000;

    /// <summary>Twice what the game lets players type, since a letter may take two UTF-16 units.</summary>
    public const int LongestName = 30;

    const int LongestDescription = 180, LargestTeam = 100, LongestList = 100, HighestActivity = 3;

    public static Reply Create(FunctionCall call)
    {
        var (world, player, _) = call;
        call.RequireOwnId();

        // A client whose answer got lost asks again.
        var own = world.TeamOf(player);
        if (own?.CreatorId == player.Id && own.IsNamed(ReadName(call.Payload, shortest: 1))) return Reply.With(WireFormat.GroupRecord(own)).Unchanged;
        if (own is not null) throw Refusal.Conflict("The player is in a team already.");

        var team = new Team { Id = World.NewId(), CreatorId = player.Id, Roster = { new(player.Id, world.Now) { Rank = Rank.Leader } } };
        Edit(team, call);
        MemberFunctions.WithdrawRequests(world, player);
        world.State.Teams.Add(team.Id, team);
        world.Recount(team);
        return Reply.With(WireFormat.GroupRecord(team));
    }

    /// <summary>The client doesn't read this function's code, so a text that no name can contain finds nothing and isn't refused.</summary>
    public static Reply Find(FunctionCall call)
    {
        var text = call.Payload.Text("name", 0, GameServer.LargestRequest).Trim();
        return List(call, call.World.State.Teams.Values
            .Where(team => team.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
            .OrderByDescending(team => team.IsNamed(text)));
    }

    /// <summary>Within a language, teams that people have founded come before those of the villagers.</summary>
    public static Reply Suggest(FunctionCall call)
    {
        var (level, language) = (call.Payload.Int("level", 0, HighestLevel), call.Payload.Text("lang"));
        return List(call, call.World.State.Teams.Values
            .Where(team => team.Level <= level && !team.IsFull && !team.Bans.Contains(call.Player.Id))
            .OrderByDescending(team => team.Language == language)
            .ThenBy(team => call.World.State.Players[team.CreatorId].IsVillager));
    }

    public static Reply Update(FunctionCall call)
    {
        var team = call.Team;
        team.Require(call.Player, Rank.Leader);
        Edit(team, call);
        while (team is { IsOpen: true, IsFull: false } && team.Enrollees.FirstOrDefault() is { } enrollee)
        {
            MemberFunctions.Admit(call.World, team, enrollee);
        }

        return Reply.Done;
    }

    public static Reply UpdateActivity(FunctionCall call)
    {
        call.Team.Require(call.Player, Rank.Member);
        var (before, activity) = (call.Team.Activity, call.Payload.Int("activity", 0, HighestActivity));
        call.Team.Activity = activity;
        return Reply.Done with { HasChanged = activity != before };
    }

    /// <summary>Reads a name that others will see: one line that isn't blank.</summary>
    public static string ReadName(Payload payload, int shortest)
    {
        var name = payload.PublicText("name", 0, LongestName, maxLines: 1).Trim();
        return name.Length >= shortest ? name : throw Refusal.Invalid("\"name\" must not be blank.");
    }

    static void Edit(Team team, FunctionCall call)
    {
        var payload = call.Payload;
        var name = ReadName(payload, shortest: 1);
        if (name != team.Name && call.World.State.Teams.Values.Any(other => other != team && other.IsNamed(name)))
        {
            throw Refusal.Conflict("Group name in use.");
        }

        // One assignment, so that every member is checked before the first is changed.
        (team.Description, team.Language, team.Logo, team.Level, team.Size, team.IsOpen, team.Name, team.DescriptionKey) = (
            payload.PublicText("description", 0, LongestDescription),
            payload.Text("lang"),
            payload.Text("avatar", shortest: 0),
            payload.Int("level", 0, HighestLevel),
            payload.Int("size", team.Members.Count(), LargestTeam),
            payload.Flag("open"),
            name,
            "");
    }

    static Reply List(FunctionCall call, IEnumerable<Team> teams) =>
        Reply.With(teams.Take(Math.Min(call.Payload.Int("size", 0, int.MaxValue), LongestList)).Select(WireFormat.GroupRow).ToList()).Unchanged;
}
