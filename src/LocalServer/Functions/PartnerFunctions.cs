namespace Kestova.LocalServer;

/// <summary>The offerwall partner's side of the game server. A link reward is listed as a notification until its player claims it.</summary>
public static class PartnerFunctions
{
    /// <summary>What the partner reports when a player has linked. No player can call it; an account that isn't here gets nothing.</summary>
    public static void ReportLink(World world, string playerId)
    {
        if (world.State.Players.TryGetValue(playerId, out var player)) world.Notify(player, NotificationCode.OfferwallReward, "{}", isListed: true);
    }

    internal static Reply Claim(FunctionCall call)
    {
        var id = call.Payload.Text("notification_id");
        var removed = call.Player.Notifications.RemoveAll(notification => notification.Id == id && notification.Code is NotificationCode.OfferwallReward);
        return Reply.Done with { HasChanged = removed > 0 };
    }
}
