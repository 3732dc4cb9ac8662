using Kestova.Game.Social;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Mail;

/// <summary>All of the player's letters: the copy of those on the server, the game's own two, and the gifts from the schedule.</summary>
public sealed partial class Mailbox
{
    public const string WELCOME_LETTER = "Mailbox.WELCOME_LETTER";
    public const string CROSSPROMO_LETTER = "Mailbox.CROSSPROMO_LETTER";

    readonly Letter welcome;
    Letter? crossPromo;

    /// <param name="expirationTimeValue">How long the welcome letter stays.</param>
    public Mailbox(TimeSpan expirationTimeValue)
    {
        const string Key = "ui_clubs_mail_welcome_mail";
        welcome = ReadOwn(LetterKind.Welcome)
            ?? StoreOwn(Letter.Create(LetterKind.Welcome, $"{Key}_header", $"{Key}_sender", $"{Key}_body", UtcNow, expirationTimeValue));
    }

    /// <summary>Raised once for each letter, in the frame that stores its deletion: the place to pay its attachments.</summary>
    public event Action<ILetter>? onDeleted;

    public LocalMailDistributor Gifts { get; } = new();

    /// <summary>The newest first.</summary>
    public List<ILetter> allLetters =>
    [
        .. Gifts.runtimeLocalLetters.Reverse()
            .Concat(new[] { welcome, crossPromo }.OfType<Letter>().Where(static letter => letter.dateExpired > Stage.Current.Clock.Now))
            .Concat(serverLetters ?? [])
            .Where(static letter => !letter.deleted)
            .OrderByDescending(static letter => letter.dateReceived),
    ];

    /// <summary>0 until the server's letters have been loaded once.</summary>
    public int unreadCount => serverLetters is null ? 0 : allLetters.Count(static letter => !letter.markedAsRead);

    static DateTime UtcNow => Stage.Current.Clock.UtcNow;

    /// <summary>Only a running promotion brings its stored letter back, since the letter's button would otherwise lead nowhere.</summary>
    public void RestoreCrosspromoLetter() => crossPromo ??= ReadOwn(LetterKind.CrossPromo);

    public void CreateOrInitCrosspromoLetter(TimeSpan expirationTimeValue)
    {
        const string Key = "ui_cross_promo_mail";

        // The date is its id, which must differ from that of a welcome letter of the same moment.
        crossPromo ??= ReadOwn(LetterKind.CrossPromo) ?? StoreOwn(
            Letter.Create(
                LetterKind.CrossPromo, $"{Key}_header", $"{Key}_header", $"{Key}_body", UtcNow.AddMilliseconds(1), expirationTimeValue));
    }

    /// <summary>Marks a letter as read at once. The server hears of it now, or after the next successful load.</summary>
    /// <param name="expiration">How long a letter on the server stays from now on.</param>
    public void Read(ILetter letter, TimeSpan? expiration)
    {
        if (letter is not Letter record) return;
        record.read = true;
        if (record.IsGift) Gifts.Store(record);
        else if (IsOwn(record)) StoreOwn(record);
        else ReadOnServer(record, expiration);
    }

    /// <summary>A letter from the server stays until the server has confirmed its deletion.</summary>
    public void Delete(ILetter letter, Action<Result>? complete)
    {
        if (letter is Letter { deleted: false } record)
        {
            if (!record.IsGift && !IsOwn(record))
            {
                DeleteOnServer(record, complete);
                return;
            }

            ConfirmDeletion(record);
        }

        complete?.Invoke(Result.Success);
    }

    void ConfirmDeletion(Letter letter)
    {
        if (letter.deleted) return;
        letter.deleted = true;
        if (letter.IsGift) Gifts.Store(letter);
        else if (IsOwn(letter)) StoreOwn(letter);
        else StoreServerLetters();
        onDeleted.Raise(letter);
    }

    bool IsOwn(Letter letter) => letter == welcome || letter == crossPromo;

    static string KeyOf(LetterKind kind) => kind is LetterKind.Welcome ? WELCOME_LETTER : CROSSPROMO_LETTER;

    static Letter? ReadOwn(LetterKind kind)
    {
        var letter = DataStorage.GetObject<Letter>(KeyOf(kind), JsonUtil.SerializerMode.Default, deviceSpecific: false);
        letter?.k = kind;
        return letter;
    }

    static Letter StoreOwn(Letter letter)
    {
        DataStorage.SetString(KeyOf(letter.k), JsonUtil.Serialize(letter, JsonUtil.SerializerMode.Default), false);
        DataStorage.Save(false);
        return letter;
    }
}
