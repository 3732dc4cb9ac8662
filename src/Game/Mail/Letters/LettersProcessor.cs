using Kestova.Game.Economy;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Mail;

/// <summary>Does what the player asks for with a letter, and pays its attachments when its deletion is confirmed.</summary>
public sealed class LettersProcessor
{
    static readonly RewardOrigin origin = new(EnumCurrencySourceType.Mail, EnumCurrencySource.Mail)
    {
        tokenSource = EventTokenEarnData.CurrencySource.letters,
        photoSource = SenderAlbumsEvents.SourceOfRewards.Mailbox,
    };

    readonly Mailbox mailbox;
    readonly TimeSpan lifetime;
    readonly Func<Node?> getFlightStart;

    /// <param name="lifetime">How long a letter stays once it was read.</param>
    /// <param name="getFlightStart">Where rewards fly from; null while the mailbox isn't seen.</param>
    public LettersProcessor(Mailbox mailbox, TimeSpan lifetime, Func<Node?> getFlightStart)
    {
        (this.mailbox, this.lifetime, this.getFlightStart) = (mailbox, lifetime, getFlightStart);
        mailbox.onDeleted += Pay;
    }

    /// <summary>Raised when a letter was read or deleted.</summary>
    public event Action? recalculateLetters;

    /// <summary>What a letter gives. Only energy letters use their own amount; all others carry everything in their items.</summary>
    public static List<ItemPack> RewardsOf(ILetter letter) =>
        letter.kind is LetterKind.Energy ? [new(ItemPack.ENERGY, letter.energyAttached)] : letter.itemsAttached;

    /// <summary>Call it each time a letter is opened, since that renews its lifetime.</summary>
    public void MarkLetterAsRead(ILetter letter)
    {
        var isNew = !letter.markedAsRead;
        mailbox.Read(letter, lifetime);
        if (isNew) recalculateLetters.Raise();
    }

    /// <summary>Deletes the letter, which pays it. If the server refuses, the letter stays and the player is told.</summary>
    public void Claim(ILetter letter) => mailbox.Delete(letter, static result =>
    {
        if (result.succeed) return;
        Log.Warning($"A letter can't be claimed now: {result}");
        UIPoppingAlert.ShowMessage(Stage.Current.Pointer.Position, AlertType.socialGenericError);
    });

    public void ExpireInfoLetterHandler(ILetter letter) => mailbox.Delete(letter, null);

    void Pay(ILetter letter)
    {
        var ofLetter = origin with { cause = $"letter {letter.id}" };
        if (getFlightStart() is { } start) RewardDistributor.GrantWithFlight(RewardsOf(letter), ofLetter, start);
        else RewardDistributor.Grant(RewardsOf(letter), ofLetter);
        recalculateLetters.Raise();
    }
}
