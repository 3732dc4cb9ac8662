/*
 * Shows one opened letter in a sheet and all letters in a list below it. FillLetters turns letters
 * into entries and may run before Show, which hands the entries to the list and opens the first.
 * The opened entry changes only in Select, which updates the sheet and has the processor mark the
 * letter as read. A press in the sheet leads to UseLetter, which acts by the letter's kind. From
 * Show until it is hidden or destroyed, the popup listens to the timer to refresh or expire
 * letters.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Mail;

/// <summary>The mailbox screen: the opened letter above the list of all letters. It changes letters only through the processor.</summary>
public sealed class TeamsMailboxPopup : FramedPopup, ITimerUpdater
{
    /// <summary>
    /// Also sets where the tray begins, so the sheet and the list move together.
    /// </summary>
    const float SheetHeight = 900;

    readonly ScrollableDynamicList list = new() { Spacing = 14, StartIndent = 14, EndIndent = 14 };
    readonly LettersProcessor processor;
    /// <summary>
    /// Asked at each press on an energy letter, so a limit that has changed meanwhile counts.
    /// </summary>
    readonly Func<int> getEnergyLimit;
    readonly Action crosspromoBtnClick;
    readonly LetterSheet sheet;
    List<MailScrollableListElement> entries = [];
    MailScrollableListElement? selected;

    /// <param name="getEnergyLimit">With this much energy, energy letters can't be claimed.</param>
    public TeamsMailboxPopup(LettersProcessor processor, Func<int> getEnergyLimit, Action crosspromoBtnClick)
    {
        (this.processor, this.getEnergyLimit, this.crosspromoBtnClick) = (processor, getEnergyLimit, crosspromoBtnClick);
        sheet = new(Layout.Top(SheetHeight, 10), UseLetter);
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_mail_header"), new(1060, 1680), Dismiss, new("Content")
        {
            sheet.Node,
            new Node("Tray", Layout.Fill(10, SheetHeight + 24, 10, 0))
            {
                new Panel(Surfaces.DarkCell),
                new Node("Letters", Layout.Fill(0, 8, 0, 4)) { list },
                ScrollBars.Build(list.ScrollRect, Layout.Right(16, 20).Move(24, 0)),
            },
        });
    }

    /// <summary>Where claimed rewards fly from.</summary>
    public Node EnergyAnimationStart => sheet.Rewards;

    public override bool Show()
    {
        // A refused Show sends no event and adds no timer listener.
        if (!base.Show()) return false;
        Report("entrance");
        list.SetElements(entries);
        Select(entries.FirstOrDefault());
        TimerController.AddListener(this);
        return true;
    }

    /// <summary>Lists these letters. When the opened one is gone, the one that takes its place is opened.</summary>
    public void FillLetters(IEnumerable<ILetter> letters)
    {
        // Taken before the entries are replaced. With A, B, C and B opened, the index is 1; once B
        // is gone, A, C has C there. Had C been the opened one, index 2 would be past the end and
        // the first entry is opened.
        var index = selected is null ? 0 : entries.IndexOf(selected);
        entries = [.. letters.Select(EntryFor).OfType<MailScrollableListElement>()];
        // While hidden, only the entries are kept; Show passes them to the list and selects
        // afresh.
        if (!IsShown) return;
        list.Elements.Clear();
        list.Elements.AddRange(entries);
        list.UpdateLayout();
        if (selected is null || !entries.Contains(selected)) Select(entries.ElementAtOrDefault(index) ?? entries.FirstOrDefault());
    }

    protected override void Hidden() => TimerController.RemoveListener(this);

    protected override void Destroyed() => TimerController.RemoveListener(this);

    /// <summary>The currencies stay bright, since rewards fly to them.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Node, 1);

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        // FindAll gives a separate list, so the loop keeps to this tick's entries even if an
        // expiry leads to FillLetters. Letters with attachments are not expired here.
        foreach (var entry in entries.FindAll(static entry => entry.Letter is { hasAttachments: false, canExpire: true }))
        {
            // Compares with the clock that the row's text uses, not with the parameter. An expiry
            // that falls into an animation is put off: the letter still matches at a later tick.
            if (entry.Letter.dateExpired > Stage.Clock.Now) entry.Refresh();
            else if (!AnimationInProgress) processor.ExpireInfoLetterHandler(entry.Letter);
        }
    }

    /// <summary>
    /// Reusing the entry keeps its identity, by which FillLetters finds out whether the opened
    /// letter is still there. The search sees the old entries, since the field is assigned only
    /// after the new list is complete. A letter without a look gets null and is left out.
    /// </summary>
    MailScrollableListElement? EntryFor(ILetter letter) =>
        entries.Find(entry => entry.Letter == letter) ?? (LetterLook.Of(letter) is { } look ? new(letter, look, Select) : null);

    void Select(MailScrollableListElement? entry)
    {
        var previous = selected;
        selected = entry;
        // Cleared before the new flag is set, so that selecting the same entry again leaves it
        // selected.
        previous?.IsSelected = false;
        entry?.IsSelected = true;
        if (entry is null)
        {
            // Happens only when no entries are left, so there is no previous row to refresh.
            sheet.ShowEmpty();
            return;
        }

        sheet.Show(entry.Letter, entry.Look);
        // Comes before the refresh below, so that the row is redrawn with the letter's read state.
        processor.MarkLetterAsRead(entry.Letter);
        previous?.Refresh();
        entry.Refresh();
    }

    void UseLetter()
    {
        if (selected?.Letter is not { } letter) return;
        switch (letter.kind)
        {
            // At a limit of 100, an energy of 100 only shows the message, while 99 falls through
            // to the default case and claims the letter.
            case LetterKind.Energy when ProfileStorage.numEnergy >= getEnergyLimit():
                UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.socialTeamEnergyIsFull);
                break;
            case LetterKind.CrossPromo:
                crosspromoBtnClick();
                break;
            case LetterKind.JoinFacebook:
                Report("join_facebook");
                // The letter is claimed only if the remote flag is on and the browser has taken
                // the page; otherwise it stays.
                SocialMediaLinksOpener.OpenFacebook(FlexValues.GetBool("fb_letter_delete") ? () => processor.Claim(letter) : null);
                break;
            case LetterKind.JoinInstagram:
                Report("join_instagram");
                SocialMediaLinksOpener.OpenInstagram();
                break;
            default:
                Report(NameClaim(letter.kind));
                processor.Claim(letter);
                break;
        }
    }

    static string NameClaim(LetterKind kind) => kind switch
    {
        LetterKind.Energy => "use_energy",
        LetterKind.ScheduledGift => "album_chest_claim",
        _ => "reward_claim",
    };

    static void Report(string action) => AnalyticsHub.SendEvent("use_mailbox", new Dictionary<string, object> { ["action"] = action });
}
