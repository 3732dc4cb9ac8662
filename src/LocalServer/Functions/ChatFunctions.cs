/*
 * Lets team members post texts, ask for energy and help a team mate who has asked. Each call first
 * matches the claimed player id to the session and finds the team whose channel the payload names.
 * An energy request is kept on its asker and shown as one chat message, posted by RequestEnergy
 * and updated by SendEnergy. Checks come before the first change, because a refusal doesn't roll
 * the state back.
 */
namespace Kestova.LocalServer;

/// <summary>What members post in their team's chat: texts and energy requests.</summary>
static class ChatFunctions
{
    const int LongestText = 500, StillCoolingDown = 302;

    /// <summary>The game's own values come from its configuration, and a changed client could send any.</summary>
    const int MaxHelps = 10, MaxEnergyPerHelp = 20, ShortestCooldownSeconds = 3600, LongestCooldownSeconds = 30 * 24 * 3600;

    /// <summary>Only the text is taken from the content: the author's name and the kind are the server's to say.</summary>
    public static Reply Send(FunctionCall call)
    {
        var team = RequireChannel(call, "user_id");
        // The message travels as JSON text inside the payload's own JSON, so it is parsed a second
        // time.
        var content = Payload.Parse(call.Payload.Text("message", 1, GameServer.LargestRequest));
        if (content.Has("kind") && content.Int("kind", 0, int.MaxValue) != 0) throw Refusal.Forbidden("Players send plain texts only.");

        var textKey = call.Player.IsVillager ? content.Text("textKey") : "";
        var message = call.World.Say(team, call.Player, MessageKind.Default, content.PublicText("message", 1, LongestText), textKey);
        return Reply.With(new
        {
            messageId = message.Id,
            username = message.UserName,
            code = new { Value = message.Code },
            createTime = message.Time.ToUnixTimeSeconds(),
        });
    }

    public static Reply RequestEnergy(FunctionCall call)
    {
        var (world, player, payload) = call;
        var team = RequireChannel(call, "user_id");
        // Asking again too early returns the running request under code 302 and posts nothing.
        if (player.EnergyRequest?.IsCoolingDown(world.Now) is true) return Reply.Of(StillCoolingDown, WireFormat.EnergyRequest(player)).Unchanged;

        var (helps, cooldown) = (payload.Int("max_helps", 1, MaxHelps), payload.Int("cooldown_sec", 0, LongestCooldownSeconds));
        // A cooldown of 0 or 60 becomes 3600 seconds. The request must be stored before MessageOf
        // runs, which reads it from the player.
        player.EnergyRequest = new(World.NewId(), world.Now, helps, Math.Max(cooldown, ShortestCooldownSeconds));
        world.Post(team, MessageOf(player, player.EnergyRequest));
        return Reply.Of(200, WireFormat.EnergyRequest(player));
    }

    public static Reply SendEnergy(FunctionCall call)
    {
        var (world, helper, payload) = call;
        var team = RequireChannel(call, "user_id_from");
        var (asker, amount) = (world.RequirePlayer(payload.Text("user_id_to")), payload.Int("amount", 1, MaxEnergyPerHelp));
        if (asker == helper || !team.HasMember(asker.Id)) throw Refusal.Forbidden("Energy goes to team mates only.");
        // The id of an earlier request no longer matches once the asker has made a new one.
        if (asker.EnergyRequest is not { } request || request.MessageId != payload.Text("message_id")) throw Refusal.NotFound("request");
        if (request.IsComplete || request.Helpers.Contains(helper.Id)) throw Refusal.Conflict("The request takes no more help from the player.");

        // This has to refuse before the help is recorded, or a help would count without its
        // letter.
        world.RequireRoomForLetter(asker);

        request.Helpers.Add(helper.Id);
        helper.Helps++;
        world.Update(team, MessageOf(asker, request));
        world.SendLetter(asker, new(LetterKind.Energy) { From = helper.Id, SenderName = helper.Name, Energy = amount });
        return Reply.Done;
    }

    static Team RequireChannel(FunctionCall call, string ownId)
    {
        call.RequireOwnId(ownId);
        return call.World.RequireChannel(call.Payload.Text("channel_id"), call.Player);
    }

    /// <summary>
    /// The id comes from the request, so the update in SendEnergy carries the id that RequestEnergy
    /// posted.
    /// </summary>
    static ChatMessage MessageOf(Player asker, EnergyRequest request)
    {
        var content = WireFormat.MessageContent(asker, MessageKind.EnergyRequested, WireFormat.EnergyRequest(asker));
        return new(request.MessageId, MessageCode.Message, asker.Id, asker.Name, content, request.Time);
    }
}
