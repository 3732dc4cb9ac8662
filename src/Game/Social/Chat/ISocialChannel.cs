using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialMessage;

namespace Kestova.Game.Social;

/// <summary>A conversation that the game server keeps.</summary>
public interface ISocialChannel
{
    /// <summary>A new message or a changed one, on the main thread. Those missed during a lost connection follow when it is back.</summary>
    event Action<ISocialMessage>? onMessageReceived;

    string id { get; }

    /// <summary>The newest first.</summary>
    List<ISocialMessage> messages { get; }

    bool connected { get; }

    /// <summary>The present content of a message, also of one that the list leaves out; null if it isn't known.</summary>
    Message? FindContent(string messageId);

    /// <summary>Tries now, instead of waiting for the channel's own next attempt.</summary>
    void Reconnect(Action<Result>? complete);

    /// <summary>Replaces the list by the latest hundred messages, with only the newest open energy request of each member.</summary>
    void LoadMessages(Action<Result, List<ISocialMessage>?>? complete);
}
