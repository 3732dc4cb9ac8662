/*
 * Draws one row of the mailbox list and ties a letter to the scrolling list. The list entry keeps
 * the letter, its look and the selected flag; filling a row hands them to Setup, along with a
 * click handler that passes the entry itself back. Setup writes every property that depends on the
 * letter, so filling the same row again leaves nothing of an earlier letter behind.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Mail;

/// <summary>A row of the mailbox's list: what the letter is about, when it came and how long it stays.</summary>
public sealed class MailListElement : Component
{
    static readonly PanelStyle selected = Surfaces.ReadyCard with { Shadow = 0 }, other = Surfaces.Card with { Shadow = 0 };

    readonly Panel card = new(other);
    readonly Picture picture = new((Sprite?)null) { Touchable = false };
    readonly Label subject = new(Theme.Number) { Align = new(0, 0.5f), Touchable = false };
    readonly Label times = new(Theme.Faint) { Align = new(0, 0.5f), Touchable = false };
    readonly Node dot = RedDot.Build(Layout.At(1, 0.5f, 46, 46).Move(-34, 0));
    readonly Button button = new() { Repeats = true };

    public ILetter? Letter { get; private set; }

    internal void Setup(ILetter letter, LetterLook look, bool isSelected, Action onClick)
    {
        (Letter, button.OnClick) = (letter, onClick);
        card.Style = isSelected ? selected : other;
        picture.Sprite = Stage.Pictures[look.Picture];
        (subject.IsPlain, subject.LocalizedText) = (look.IsPlain, look.Subject);
        // Given as a function and not as a finished string, so the text can be worked out again
        // from the clock.
        times.LocalizedText = new(() => DescribeTimes(letter));
        // Worked out only here, so the row must be filled again after the letter changes. A letter
        // with attachments keeps its dot even once it has been read.
        dot.Active = letter.hasAttachments || !letter.markedAsRead;
    }

    protected override void Created() => Node.Add(new Node("Letter", Layout.Fill(14, 0, 14, 0))
    {
        card,
        button,
        new ReadingOrder(),
        new Node("Picture", Layout.At(0, 0.5f, 112, 112).Move(28, 4)) { picture },
        new Node("Subject", Layout.Fill(164, 18, 100, 82)) { subject },
        new Node("Times", Layout.Fill(164, 82, 100, 28)) { times },
        dot,
    });

    static string DescribeTimes(ILetter letter)
    {
        var now = Stage.Clock.Now;
        // Counts full 24-hour spans, not calendar days: 23 hours give 0 and read as today even
        // across midnight, while 49 hours give 2. A date in the future also reads as today.
        var received = (now - letter.dateReceived).Days is > 0 and var days
            ? MergeLocalization.GetLocalization("ui_clubs_mail_timestamp", MergeLocalization.GetLocalization("ui_time_day", days))
            : MergeLocalization.GetLocalization("ui_clubs_mail_timestamp_today");
        // DateTime.MaxValue stands for no end, so such a letter shows only when it came.
        if (!LetterLook.IsInformation(letter) || !letter.canExpire || letter.dateExpired == DateTime.MaxValue) return received;
        // A letter that is past its end but still listed shows zero, not a negative time.
        var left = letter.dateExpired > now ? letter.dateExpired - now : TimeSpan.Zero;
        var kept = MergeLocalization.GetLocalization("ui_clubs_mail_expiration_timestamp", left.FormatDynamicFromDoubleIncludeZero());
        return $"{received} · {kept}";
    }
}

/// <summary>A letter's entry in the list.</summary>
sealed class MailScrollableListElement(ILetter letter, LetterLook look, Action<MailScrollableListElement> onClick)
    : ScrollableListElement<MailListElement>
{
    const float Height = 166;

    public ILetter Letter => letter;

    public LetterLook Look => look;

    /// <summary>
    /// Setting this only stores the flag. The row takes it over at the next Fill, which is why the
    /// popup calls Refresh after a change.
    /// </summary>
    public bool IsSelected { get; set; }

    protected internal override float GetHeight(float width) => Height;

    protected override MailListElement BuildView() => new();

    protected override void Fill(MailListElement view) => view.Setup(letter, look, IsSelected, () => onClick(this));
}
