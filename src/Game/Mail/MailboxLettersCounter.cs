using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Mail;

/// <summary>Counts the letters that want the player's attention, and shows their number on the mail button.</summary>
public sealed class MailboxLettersCounter
{
    public const int MAX_LETTERS_COUNTER = 50;

    /// <summary>Raised after each count with the number of energy letters.</summary>
    public event Action<int>? numberOfEnergyEmailsWasUpdated;

    public CountBadge View { get; } = new(MAX_LETTERS_COUNTER);

    /// <summary>A letter with something in it counts until it is claimed, any other until it is read.</summary>
    public int numberOfUnreadEmails => View.Count;

    public int numberOfEmailsWithEnergy { get; private set; }

    public void UpdateLetters(IReadOnlyList<ILetter> letters)
    {
        // A purchase letter stays after it was paid, marked as read.
        var open = letters.Where(
            static letter => !letter.markedAsRead || (letter.hasAttachments && letter.kind is not LetterKind.Purchase)).ToList();
        View.Count = open.Count;
        numberOfEmailsWithEnergy = open.Count(static letter => letter.energyAttached > 0);
        numberOfEnergyEmailsWasUpdated.Raise(numberOfEmailsWithEnergy);
    }
}
