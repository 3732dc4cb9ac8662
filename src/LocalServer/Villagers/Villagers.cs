/*
 * Seed builds the first state, and HaveWork and Act later ask DueActions what the villagers have
 * to do in it. DueActions only yields closures; Act runs them, and each reaches the server
 * functions through Call with a villager as the caller. Waiting times and choices are drawn from
 * generators seeded with a time, so checking again gives the same answer as long as the state is
 * the same. The turn's time is the one thing that this class stores, in the team's
 * NextVillagerTurn.
 */
namespace Kestova.LocalServer;

/// <summary>
/// Plays the members of the seeded teams, through the same functions as people. What is due follows from the state and the
/// clock alone, so the villagers catch up after the server was off. A team without a human in it stands still.
/// </summary>
sealed class Villagers
{
    const int TeamSize = 50, MediumActivity = 2;

    static readonly TimeSpan greetingDelay = TimeSpan.FromSeconds(20);

    readonly VillagerContent content = VillagerContent.Load();

    /// <summary>
    /// Replaces whatever turn was planned, so a later one is brought forward and one that was about
    /// to come is put off.
    /// </summary>
    public static void NoticeNewcomer(Team team, DateTimeOffset now) => team.NextVillagerTurn = now + greetingDelay;

    public ServerState Seed(DateTime utcNow)
    {
        var state = new ServerState { Players = [], Teams = [] };
        // The fixed seed gives the same levels and helps for the same content, while the ids are
        // new each time.
        var chance = new RandomSource(1);
        foreach (var seed in content.Teams)
        {
            // Numbers run on from the players so far, so teams take successive names and start
            // over at the end of the list: with 40 names, number 45 gets the name at index 5.
            // ToList creates the players once; enumerating the query again would make others with
            // new ids. Login stays unset, which is what makes them villagers.
            var members = Enumerable.Range(state.Players.Count, seed.Members).Select(number => new Player
            {
                Id = World.NewId(),
                UserName = content.Names[number % content.Names.Length],
                Level = seed.Level + chance.Range(10, 30),
                Helps = chance.Range(0, 120),
            }).ToList();
            // The first member is both creator and leader, so a seeded team needs at least one.
            // DueActions later knows the team by this creator and answers requests in the
            // creator's name.
            var team = new Team
            {
                Id = World.NewId(),
                CreatorId = members[0].Id,
                Name = seed.Name,
                Logo = seed.Logo,
                Level = seed.Level,
                IsOpen = seed.Open,
                Size = TeamSize,
                Activity = MediumActivity,
                Description = content.Descriptions[seed.Description],
                DescriptionKey = seed.Description,
                Score = members.Sum(static member => member.Level),
                Roster = [.. members.Select((member, index) => new Membership(member.Id, utcNow) { Rank = RankAt(index) })],
            };
            state.Teams.Add(team.Id, team);
            foreach (var member in members) state.Players.Add(member.Id, member);
        }

        return state;
    }

    /// <summary>
    /// Stops at the first due action and runs none.
    /// </summary>
    public bool HaveWork(World world) => DueActions(world).Any();

    /// <summary>Takes one step for each thing that is due; what follows from it waits for the next call.</summary>
    public void Act(World world)
    {
        // The list is complete before the first action runs, because actions change the rosters,
        // chats and requests that DueActions enumerates.
        foreach (var action in DueActions(world).ToList()) action();
    }

    IEnumerable<Action> DueActions(World world)
    {
        var players = world.State.Players;
        foreach (var team in world.State.Teams.Values)
        {
            // Skips teams that a person created. The roster includes those who ask to join, so a
            // single person waiting is enough to wake a team.
            if (!players[team.CreatorId].IsVillager || team.Roster.TrueForAll(member => players[member.PlayerId].IsVillager)) continue;
            var members = team.Members.Select(member => players[member.PlayerId]).ToList();
            var villagers = members.FindAll(static member => member.IsVillager);

            foreach (var enrollee in team.Enrollees.Where(enrollee => After(enrollee.Since, content.Minutes.Accept) <= world.Now))
            {
                var target = new { group_id = team.Id, user_id = enrollee.PlayerId };
                // IsFull is read when the action runs, so it takes account of members whom earlier
                // actions of the same call let in.
                yield return () => Call(world, players[team.CreatorId], team.IsFull ? "group_decline" : "group_add", target);
            }

            // With people only among the enrollees, the villagers answer requests but neither help
            // nor talk.
            if (members.Count == villagers.Count) continue;
            foreach (var asker in members)
            {
                // At most one helper for each asker in a call, even if several are overdue.
                if (DueHelper(asker, villagers, world.Now) is { } helper) yield return () => Help(world, team, helper, asker);
            }

            // More than a whole turn is left only after the clock was set back.
            var left = team.NextVillagerTurn - world.Now;
            if (left <= TimeSpan.Zero || left.TotalMinutes > content.Minutes.Turn[^1]) yield return () => TakeTurn(world, team, villagers);
        }
    }

    /// <summary>
    /// Returns the villager who should help the asker now, or null if there is no open request, the
    /// time hasn't come or nobody is left to help.
    /// </summary>
    Player? DueHelper(Player asker, List<Player> villagers, DateTimeOffset now)
    {
        if (asker.EnergyRequest is not { IsComplete: false } request) return null;
        var due = After(request.Time, asker.IsVillager ? content.Minutes.HelpVillager : content.Minutes.FirstHelp);
        // Rebuilds the schedule from the request's time, one further wait for each helper so far,
        // people included. If the first wait is 3 minutes and the next ones are 5 and 4, a request
        // of 12:00 with two helpers is due again at 12:12.
        for (var given = 0; given < request.Helpers.Count; given++) due = After(due, content.Minutes.NextHelp);

        // Villagers neither help themselves nor help twice with the same request.
        var willing = villagers.FindAll(villager => villager != asker && !request.Helpers.Contains(villager.Id));
        return due <= now && willing.Count > 0 ? Pick(willing, ChanceAt(due)) : null;
    }

    /// <summary>
    /// The message id is read when the action runs, not when it was listed.
    /// </summary>
    void Help(World world, Team team, Player helper, Player asker) => Call(world, helper, "energy_send", new
    {
        user_id_from = helper.Id,
        user_id_to = asker.Id,
        channel_id = team.ChannelId,
        message_id = asker.EnergyRequest?.MessageId,
        amount = content.EnergyPerHelp,
    });

    /// <summary>A villager greets a newcomer or makes a remark, and another asks for energy unless one is asking already.</summary>
    void TakeTurn(World world, Team team, List<Player> villagers)
    {
        var chance = ChanceAt(world.Now);
        // Looks for the latest message that is either an arrival or a villager's. An arrival
        // followed only by people's messages still gets a greeting; once a villager has spoken
        // after it, or if the chat is empty, a remark is made.
        var hasNewcomer = team.Chat.LastOrDefault(message => message.Code is MessageCode.Joined or MessageCode.Added
            || world.State.Players[message.SenderId].IsVillager) is { Code: MessageCode.Joined or MessageCode.Added };
        var (speaker, (textKey, text)) = (Pick(villagers, chance), Pick([.. hasNewcomer ? content.Greetings : content.Remarks], chance));
        var message = ServerResponse.ToJson(new { message = text, textKey });
        Call(world, speaker, "chat_send_message", new { channel_id = team.ChannelId, user_id = speaker.Id, message });
        // Counts from now and not from the missed time, so a long pause leads to one turn and not
        // to a series of them.
        team.NextVillagerTurn = After(world.Now, content.Minutes.Turn);
        // An open request stops blocking new ones when its cooldown ends, even if it never got all
        // its helps.
        if (villagers.Any(villager => villager.EnergyRequest is { IsComplete: false } open && open.IsCoolingDown(world.Now))) return;

        var asker = Pick(villagers, chance);
        Call(world, asker, "energy_request", new
        {
            channel_id = team.ChannelId,
            user_id = asker.Id,
            max_helps = content.HelpsPerRequest,
            cooldown_sec = content.RequestCooldownHours * 3600,
        });
    }

    /// <summary>
    /// The payload becomes JSON because the functions take their arguments in that form.
    /// </summary>
    static void Call(World world, Player villager, string function, object payload) =>
        ServerFunctions.Run(function, world, villager, ServerResponse.ToJson(payload));

    /// <summary>A moment within the span of minutes, always the same for the same start.</summary>
    static DateTimeOffset After(DateTimeOffset start, float[] minutes) => start.AddMinutes(ChanceAt(start).Range(minutes[0], minutes[1]));

    /// <summary>
    /// Index 0 gives Leader, 1 CoLeader, and 2 or more Member, so no seeded player is an Enrollee.
    /// </summary>
    static Rank RankAt(int index) => (Rank)Math.Min(index, (int)Rank.Member);

    static RandomSource ChanceAt(DateTimeOffset time) => new((ulong)time.Ticks);

    /// <summary>
    /// The list must not be empty, which is why DueHelper checks the count first.
    /// </summary>
    static T Pick<T>(List<T> choices, RandomSource chance) => choices[chance.Range(0, choices.Count)];
}
