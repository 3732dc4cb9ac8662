using Nakama;

namespace Kestova.Services;

/// <summary>The way to one of the game's own servers: over the network, or to the one inside the process. For the main thread.</summary>
public interface IServerLink
{
    /// <summary>Ends with a slash.</summary>
    Uri Address { get; }

    /// <summary>The game server's key, or the prefix with which cloud-save requests are signed.</summary>
    string Key { get; }

    bool IsLocal { get; }

    /// <summary>Whether a request can leave at all. The server inside the process needs no network.</summary>
    bool IsReachable { get; }

    /// <summary>Always ends with a reply, in a later frame.</summary>
    Task<WebReply> Send(WebRequest request);

    ISocketAdapter CreateSocketAdapter();
}
