namespace Kestova.Game.Social;

public interface ISocialMessage
{
    string id { get; }

    /// <summary>In local time.</summary>
    DateTime createTime { get; }

    string userName { get; }

    string userId { get; }

    Message content { get; }

    MessageCode messageCode { get; }

    /// <summary>Whether its sender has left the team, of their own will or not.</summary>
    bool hasLeft => messageCode is MessageCode.Left or MessageCode.Kicked or MessageCode.Banned;

    /// <summary>Whether it ends its sender's open energy requests, because they have left or ask anew.</summary>
    bool endsEnergyRequests => hasLeft || content.kind is MessageKind.EnergyRequested;

    /// <param name="userName">Empty to show the account's name.</param>
    /// <param name="message">The text, or the JSON of an <see cref="EnergyRequestData"/>.</param>
    readonly record struct Message(string? userName, string message, MessageKind kind);

    /// <summary>What the chat shows for a message.</summary>
    enum MessageKind
    {
        Default,
        EnergyRequested,
        EnergySent,
        Join,
        Leave,
        Kick,
        JoinRequest,
        JoinRequestDeclined,
        Deleted,
    }

    /// <summary>What a message means for the channel and its member list.</summary>
    enum MessageCode
    {
        Message,
        Update,
        Remove,
        Joined,
        Added,
        Left,
        Kicked,
        Promoted,
        Banned,
        Demoted,
    }
}
