using Nakama;

namespace Kestova.Game.Social;

/// <summary>What the client lends to other features that have server functions of their own.</summary>
public interface INakamaRpcContext
{
    IClient Client { get; }

    ISession? Session { get; }

    RetryConfiguration Retry { get; }
}
