using Kestova.Game.Social;

namespace Kestova.Game.Mail;

/// <summary>The mail's way to the game server. It is only used when a letter needs it, since the client is costly to load.</summary>
public interface IMailServer
{
    bool isReachable { get; }

    /// <summary>Signs in without telling the player, unless that is done already. The answer is null if it fails.</summary>
    void SignIn(Action<ISocialClient?> complete);
}
