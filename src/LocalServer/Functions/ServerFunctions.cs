namespace Kestova.LocalServer;

/// <summary>One call of a server function.</summary>
/// <param name="Player">Who calls, as the session says. No payload can change that.</param>
public sealed record FunctionCall(World World, Player Player, Payload Payload)
{
    /// <summary>The team that "group_id" names.</summary>
    public Team Team => World.RequireTeam(Payload.Text("group_id"));

    /// <summary>Refuses a payload that claims to come from somebody else.</summary>
    public void RequireOwnId(string member = "user_id")
    {
        if (Payload.Text(member) != Player.Id) throw Refusal.Unauthenticated($"\"{member}\" isn't the player of the session.");
    }
}

/// <summary>The payload with which a function answers.</summary>
/// <param name="HasChanged">Whether the function may have changed the state, which must then be written.</param>
public readonly record struct Reply(string Text, bool HasChanged = true)
{
    public static Reply Done => Of(200, "");

    public Reply Unchanged => this with { HasChanged = false };

    /// <summary>Success, with a result that travels as JSON text inside the message.</summary>
    public static Reply With(object result) => Of(200, ServerResponse.ToJson(result));

    public static Reply Of(int code, string message) => Bare(new { code, message });

    /// <summary>A record without the usual code and message around it.</summary>
    public static Reply Bare(object record) => new(ServerResponse.ToJson(record));
}

/// <summary>The game's server functions by id. A new one is one line in this list.</summary>
static class ServerFunctions
{
    static readonly Dictionary<string, Func<FunctionCall, Reply>> functions = new()
    {
        ["create_group"] = TeamFunctions.Create,
        ["find_groups"] = TeamFunctions.Find,
        ["get_suitable_groups"] = TeamFunctions.Suggest,
        ["update_group"] = TeamFunctions.Update,
        ["update_group_activity"] = TeamFunctions.UpdateActivity,
        ["group_join"] = MemberFunctions.Join,
        ["group_leave"] = MemberFunctions.Leave,
        ["group_add"] = MemberFunctions.Accept,
        ["group_decline"] = MemberFunctions.Decline,
        ["group_ban"] = MemberFunctions.Ban,
        ["update_user"] = MemberFunctions.UpdateUser,
        ["chat_send_message"] = ChatFunctions.Send,
        ["energy_request"] = ChatFunctions.RequestEnergy,
        ["energy_send"] = ChatFunctions.SendEnergy,
        ["mailbox_get_messages"] = MailFunctions.List,
        ["mailbox_read_message"] = MailFunctions.Read,
        ["send_rewards"] = MailFunctions.SendRewards,
        ["almedia_claim_reward"] = PartnerFunctions.Claim,
        ["appcharge_create_session"] = WebShopFunctions.CreateSession,
        ["appcharge_claim_purchase"] = WebShopFunctions.Claim,
        ["appcharge_fail_purchase"] = WebShopFunctions.Fail,
    };

    /// <summary>Runs a function for a player. Its refusal is a reply like any other, with the status as its code.</summary>
    public static Reply Run(string id, World world, Player player, string payload)
    {
        var function = functions.GetValueOrDefault(id) ?? throw Refusal.NotFound("function");
        try
        {
            return function(new(world, player, Payload.Parse(payload)));
        }
        catch (Refusal refusal)
        {
            return Reply.Of(refusal.Status, refusal.Message).Unchanged;
        }
    }
}
