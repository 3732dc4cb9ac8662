/*
 * Turns a letter into what the popup shows: a picture name and the texts for the list and the
 * opened sheet, chosen by the letter's kind alone. Energy and Support letters put words from the
 * letter itself on screen, so they are marked plain; the others show localized keys. LetterSheet
 * asks IsInformation as well, to choose the button's words and to leave out the attachments.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;

namespace Kestova.Game.Mail;

/// <summary>The words and the picture with which a letter is shown.</summary>
/// <param name="Subject">Its line in the list.</param>
/// <param name="IsPlain">Its texts come from outside and hold no markup.</param>
sealed record LetterLook(string Picture, LocalizedText Subject, LocalizedText Title, LocalizedText Body, bool IsPlain = false)
{
    /// <summary>
    /// The Rewards letter has this both in the list and as its title; the ScheduledGift letter only
    /// in the list, with a title of its own on the sheet.
    /// </summary>
    const string RewardsHeader = "ui_activity_mail_rewards_mail_header";

    /// <summary>Null for the kinds that aren't listed.</summary>
    public static LetterLook? Of(ILetter letter) => letter.kind switch
    {
        LetterKind.Energy => Titled("energy", "ui_clubs_mail_energy_mail_header", Text("ui_clubs_mail_energy_mail_body", letter.userNameFrom))
            with
        { IsPlain = true },
        LetterKind.Welcome => Titled("hedgehog happy", letter.userNameFrom, Text(letter.text)),
        LetterKind.CrossPromo => Titled("other games", letter.userNameFrom, Text(letter.text)),
        LetterKind.JoinFacebook => Titled("👍", "ui_facebook_mail_header", Text("ui_facebook_mail_body")),
        LetterKind.JoinInstagram => Titled("📷", "ui_instagram_mail_header", Text("ui_instagram_mail_body")),
        LetterKind.Rewards => Titled("📦", RewardsHeader, new(() =>
            MergeLocalization.GetLocalization("ui_activity_mail_rewards_mail_body", MergeLocalization.GetLocalization(letter.userIdFrom)))),
        LetterKind.ScheduledGift => new(
            "🎁",
            Text(RewardsHeader),
            Text("ui_album_gift_letter_header"),
            Text("ui_album_support_letter_description", "<color=#D9730D>", "</color>")),
        LetterKind.FacebookGift => new(
            "🎁", Text("ui_facebook_gift_letter_notice"), Text("ui_facebook_gift_letter_header"), Text("ui_facebook_gift_letter_description")),
        LetterKind.Support => new("support", letter.userNameFrom, letter.userNameFrom, letter.text, IsPlain: true),
        _ => null,
    };

    /// <summary>Whether the letter only tells something, and goes away by itself.</summary>
    public static bool IsInformation(ILetter letter) =>
        letter.kind is LetterKind.Welcome or LetterKind.CrossPromo or LetterKind.JoinFacebook or LetterKind.JoinInstagram;

    /// <summary>
    /// For Welcome and CrossPromo the key comes from the letter, whose name field holds a text key
    /// instead of a person's name.
    /// </summary>
    static LetterLook Titled(string picture, string titleKey, LocalizedText body) => new(picture, Text(titleKey), Text(titleKey), body);

    /// <summary>
    /// The arguments go in as they are. The Rewards body is built apart from this because its
    /// argument is itself a key, which has to be looked up too.
    /// </summary>
    static LocalizedText Text(string key, params object[] args) => MergeLocalization.Localized(key, args);
}
