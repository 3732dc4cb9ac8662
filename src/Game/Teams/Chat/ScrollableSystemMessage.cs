/*
 * Shows a notice whose wording and background follow from the kind of message.
 * `MyTeamChat.CreateEntry` makes this element for joins, leaves and kicks only, and the view
 * relies on that: what is neither a join nor a kick is worded as leaving.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialMessage;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The notice that somebody has joined, left or been removed.</summary>
sealed class ScrollableSystemMessage(ISocialMessage message) : ScrollableListElement<SystemMessageView>, IChatEntry
{
    public ISocialMessage message { get; } = message;

    /// <summary>
    /// Fixed, unlike the height of a written message: the margins of 4 above and below leave 76 for
    /// the text.
    /// </summary>
    protected internal override float GetHeight(float width) => 84;

    protected override SystemMessageView BuildView() => new();

    protected override void Fill(SystemMessageView view) => view.Show(message.content.kind, message.userName);
}

sealed class SystemMessageView : Component
{
    static readonly PanelStyle joined = Surfaces.ReadyMedallion, left = Surfaces.Medallion;

    readonly Panel background = new(joined);
    readonly Label text = Plain(Theme.Small);

    public void Show(MessageKind kind, string userName)
    {
        // A kick shares the background of leaving and differs only in its text.
        background.Style = kind is MessageKind.Join ? joined : left;
        var key = kind switch
        {
            MessageKind.Join => "ui_clubs_chat_joined",
            MessageKind.Kick => "ui_clubs_chat_kicked",
            _ => "ui_clubs_chat_left",
        };
        text.LocalizedText = Text(key, userName);
    }

    protected override void Created() =>
        Node.Add(new Node("Notice", Layout.Fill(90, 0, 90, 0)) { background, Line(text, Layout.Fill(30, 4, 30, 4), align: 0.5f) });
}
