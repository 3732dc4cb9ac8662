using Nakama;

namespace Kestova.Game.Social;

/// <summary>What the client lends to other features that have server functions of their own.</summary>
public interface INakamaRpcContext
{
    /// <summary>Every notification, on the main thread and before the client acts on it, once the account is loaded.</summary>
    event Action<IApiNotification>? onSocketNotification;

    IClient Client { get; }

    ISession? Session { get; }

    RetryConfiguration Retry { get; }
}
