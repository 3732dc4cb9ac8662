/*
 * Splits a written message into a list element, which holds the data and tells its height, and a
 * view that draws it. `Measure` finds the height without a view, from the same body style and
 * margins that `Created` uses, so the two must change together.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>What a member has written.</summary>
/// <param name="timestampHidden">For a message that has only just arrived.</param>
sealed class ScrollableChatMessage(ISocialMessage message, ChatAuthor author, bool timestampHidden)
    : ScrollableListElement<ChatMessageView>, IChatEntry
{
    public ISocialMessage message { get; } = message;

    protected internal override float GetHeight(float width) => ChatMessageView.Measure(message.content.message, width);

    protected override ChatMessageView BuildView() => new();

    protected override void Fill(ChatMessageView view) =>
        view.Show(author, message.content.message, timestampHidden ? null : message.createTime);
}

sealed class ChatMessageView : Component
{
    const float Side = 34, Top = 72, Bottom = 30, TimestampWidth = 300;

    readonly ChatBubble bubble = new();
    readonly Label title = Plain(Theme.Small with { Color = Theme.FaintInk }), timestamp = new(Theme.Faint), body = NewBody();
    DateTime? sent;

    public static float Measure(string text, float rowWidth)
    {
        var label = NewBody();
        label.Text = text;
        // The text gets what the bubble leaves: a row 1000 wide gives 1000 - 132 - 110 - 68 = 690.
        // A text 120 high then makes a row of 120 + 72 + 30 = 222. Rounding up keeps a fraction of
        // the last line from being cut.
        return MathF.Ceiling(label.Measure(rowWidth - ChatBubble.FaceRoom - ChatBubble.FreeRoom - 2 * Side).Y) + Top + Bottom;
    }

    /// <param name="time">In local time; none to show no age.</param>
    public void Show(ChatAuthor author, string text, DateTime? time)
    {
        bubble.Show(author);
        title.Text = author.IsComputer ? InReadingDirection($"{author.Name}  {ComputerMark()}") : author.Name;
        body.Text = text;
        sent = time;
        // Without this call, a view filled while it is running could show the previous message's
        // age until the next round of `FollowAge`, up to 60 seconds later.
        ShowAge();
    }

    protected override void Created()
    {
        bubble.Body.Add(new Node("Heading", Layout.Top(54, Side).Move(0, -16))
        {
            Line(title, Layout.Fill(0, 0, TimestampWidth, 0)),
            Line(timestamp, Layout.Right(TimestampWidth), align: 1),
        });
        bubble.Body.Add(Line(body, Layout.Fill(Side, Top, Side, Bottom)));
        Node.Add(bubble.Node);
    }

    protected override void Enabled() => Run(FollowAge());

    /// <summary>Seconds that tick on every message would make the chat restless.</summary>
    IEnumerator<Wait> FollowAge()
    {
        while (true)
        {
            ShowAge();
            yield return Wait.RealSeconds(60);
        }
    }

    void ShowAge()
    {
        // With no `sent` the difference is null and the comparison false, which leaves the label
        // empty. The same goes for a time that lies ahead of the clock.
        var age = Stage.Current.Clock.Now - sent;
        timestamp.Text = age > TimeSpan.Zero ? MergeLocalization.GetLocalization("ui_clubs_chat_timestamp", age.Value.FormatDouble()) : "";
    }

    static Label NewBody() => Plain(Theme.Body, lines: 0);
}
