namespace Kestova.LocalServer;

/// <param name="Content">The game's own JSON: author, text and kind.</param>
public sealed record ChatMessage(string Id, MessageCode Code, string SenderId, string UserName, string Content, DateTimeOffset Time)
{
    /// <summary>Whether it tells of a change of the members, unlike what they have written themselves.</summary>
    public bool IsNotice { get; init; }
}

/// <summary>What a message means for the channel. Clients keep their member lists by it.</summary>
public enum MessageCode
{
    Message = 0,
    Update = 1,
    Joined = 3,
    Added = 4,
    Left = 5,
    Kicked = 6,
    Promoted = 7,
    Demoted = 9,
}

/// <summary>What the chat shows for a message.</summary>
public enum MessageKind
{
    Default = 0,
    EnergyRequested = 1,
    Join = 3,
    Leave = 4,
    Kick = 5,
    JoinRequest = 6,
    JoinRequestDeclined = 7,
}
