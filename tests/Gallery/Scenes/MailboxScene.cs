/*
 * Shows the mailbox and the energy popup that is linked to it. Two exhibits run in the game and
 * reach the popup through its MailFeature; the other three open the mailbox popup alone, through a
 * PopupOpener filled with letters made here. Letters writes the sample post, and Build takes it
 * whole, without its first letter, or empty.
 */
using Kestova.Engine;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The mailbox as a new player finds it, with the kinds of letters that a server sends, and empty.</summary>
static class MailboxScene
{
    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Mailbox", new() { Level = 3 }, static host => Show(host, static mail => mail.ShowMailBoxPopup())),
        new("Mailbox with rewards", static () => Build(Letters()), 1),
        new("Mailbox with energy", static () => Build(Letters()[1..]), 1),
        new("Empty mailbox", static () => Build([]), 1),
        Exhibit.InGame("Energy in the mailbox", new() { Level = 5, Values = { ["out_of_energy_v2"] = false } }, static host => Show(host, mail =>
        {
            // The counter is set before the popup is shown, so it opens with three mails already
            // counted.
            var popup = host.Stage.Root.GetBelow<BuyEnergyPopup>()!;
            popup.UpdateMailsCounter(3, canAsk: true);
            popup.Show();
        })),
    ];

    /// <summary>
    /// The letters run from the newest to the oldest. The one with rewards must stay first, because
    /// the energy exhibit leaves it out with [1..].
    /// </summary>
    static Letter[] Letters()
    {
        var rewards = Write(LetterKind.Rewards, "", "ui_workshop_name", daysAgo: 0);
        // Coins, gems and the river chest appear twice with separate amounts, which gives a long
        // list with repeated kinds.
        rewards.items =
        [
            new("coins", 250), new("gems", 10), new("cc2", 1), new("random_chest_river", 1), new("endless_energy", 600),
            new("coins", 80), new("album_chest_basic", 1), new("en3", 2), new("gems", 5), new("random_chest_river", 1), new("energy", 130),
        ];
        var energy = Write(LetterKind.Energy, "Marta", "", daysAgo: 1);
        energy.energy = 5;
        return
        [
            rewards,
            energy,
            Write(LetterKind.Support, "Your question", "", daysAgo: 2),
            Write(LetterKind.JoinFacebook, "", "", daysAgo: 3),
            Write(LetterKind.JoinInstagram, "", "", daysAgo: 12),
        ];
    }

    /// <summary>
    /// Dates count back from the stage's clock, not the system's, so a letter's age is the same in
    /// every run.
    /// </summary>
    static Letter Write(LetterKind kind, string name, string sender, int daysAgo) =>
        Letter.Create(kind, name, sender, "", Stage.Current.Clock.UtcNow.AddDays(-daysAgo), TimeSpan.FromHours(60));

    static Node Build(Letter[] letters)
    {
        var lifetime = TimeSpan.FromDays(14);
        var opener = new PopupOpener<TeamsMailboxPopup>(() => new(
            new(new(lifetime), lifetime, static () => null), static () => 100, static () => { }));
        // Posted rather than called, because the opener joins a node only in the return below; the
        // popup is shown and filled after that.
        Stage.Current.MainThread.Post(() => opener.Show(popup => popup.FillLetters(letters)));
        return new("Popups", Layout.Fill()) { opener };
    }

    /// <summary>
    /// Needs a MailFeature in the running game, and waits a second for what show opened.
    /// </summary>
    static void Show(HeadlessHost host, Action<MailFeature> show)
    {
        show(host.Stage.Root.GetBelow<MailFeature>()!);
        host.Wait(1);
    }
}
