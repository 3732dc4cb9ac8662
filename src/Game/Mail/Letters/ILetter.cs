using Kestova.Game.Social;

namespace Kestova.Game.Mail;

/// <summary>Any letter in the mailbox, be it from the server or made by the game itself.</summary>
public interface ILetter : ISocialLetter
{
    bool hasItems { get; }

    bool hasAttachments { get; }
}
