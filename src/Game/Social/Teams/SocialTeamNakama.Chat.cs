using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialMessage;

namespace Kestova.Game.Social;

/// <summary>The team's chat, the member changes that arrive through it, and energy requests.</summary>
public sealed partial class SocialTeamNakama
{
    const int StillCoolingDown = 302;

    SocialChannelNakama? chat;

    public ISocialChannel? channel => chat;

    /// <summary>A team keeps its one channel, so that whoever listens to it goes on hearing when the chat is joined again.</summary>
    internal async Task<(Result, ISocialChannel?)> JoinTeamChat()
    {
        if (chat is null)
        {
            chat = new(client, id, message => users.Count == 0 || users.Exists(user => user.userId == message.userId));
            chat.onMessageReceived += UpdateMembers;
        }

        var joining = chat;
        var connection = await joining.Connect();

        // The chat doesn't tell of those who came or went before it was open.
        if (connection.succeed) await ReloadMembers(triggerUpdateEvent: true);
        return (connection, joining);
    }

    internal void CloseChannel()
    {
        chat?.Close();
        chat = null;
    }

    internal async Task<(Result, EnergyRequestData?)> RequestEnergy(SocialUserNakama user, int maxHelps, int cooldownSeconds)
    {
        if (chat is not { connected: true }) return (new(ResultCode.FailureServer), null);

        var response = await client.Call("energy_request", new
        {
            group_id = id,
            user_id = user.userId,
            channel_id = chat.id,
            name = user.userName,
            max_helps = maxHelps,
            cooldown_sec = cooldownSeconds,
        });
        if (response is { hasError: true, code: not StillCoolingDown }) return (response.Result, null);

        // One that the game hasn't known is this very request: it was sent again because the first answer got lost.
        var request = SocialClientNakama.Read<EnergyRequestData>(response.message);
        var isEarlier = request.date == user.energyRequest?.date;
        user.SetEnergyRequest(request);
        return (response.hasError && isEarlier ? new(ResultCode.FailureValidationServer) : Result.Success, request);
    }

    internal async Task<Result> SendEnergy(SocialUserNakama user, EnergyRequestData request, ISocialMessage message, int amount)
    {
        if (chat is not { connected: true }) return new(ResultCode.FailureServer);
        if (user.userId == request.userId) return new(ResultCode.FailureValidation);

        var response = await client.Call("energy_send", new
        {
            group_id = id,
            user_id_from = user.userId,
            user_id_to = request.userId,
            channel_id = chat.id,
            name = user.userName,
            message_id = message.id,
            name_requester = message.userName,
            amount,
        });
        return response.Result;
    }

    /// <summary>A player who has left on another device hears of it here.</summary>
    void UpdateMembers(ISocialMessage message)
    {
        var isAboutPlayer = message.userId == client.user?.userId;
        switch (message.messageCode)
        {
            case MessageCode.Joined or MessageCode.Added or MessageCode.Promoted or MessageCode.Demoted:
            case MessageCode.Message when message.content.kind is MessageKind.JoinRequest or MessageKind.JoinRequestDeclined:
            case MessageCode.Left when isAboutPlayer:
                GetTeamUsers(null, triggerUpdateEvent: true);
                break;

            // The notification of a ban needs the player's team still in place.
            case MessageCode.Left or MessageCode.Kicked or MessageCode.Banned when !isAboutPlayer:
                var gone = users.Concat(enrollees).FirstOrDefault(user => user.userId == message.userId);
                if (gone is SocialUserNakama user) OnLeft(user, isBanned: false);
                onMembersUpdated.Raise();
                break;
        }
    }
}
