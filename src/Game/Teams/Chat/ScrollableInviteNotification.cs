/*
 * Carries a fixed count to the badge of its view and a press on the button back to `onClick`. A
 * changed number takes a new element, which `MyTeamChat.SetPendingInvites` puts in place of the
 * old one.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Tells a leader how many wait to join, and leads to them.</summary>
sealed class ScrollableInviteNotification(int count, Action onClick) : ScrollableListElement<InviteNotificationView>
{
    public int Count { get; } = count;

    protected internal override float GetHeight(float width) => 176;

    protected override InviteNotificationView BuildView() => new(onClick);

    protected override void Fill(InviteNotificationView view) => view.Badge.Count = Count;
}

sealed class InviteNotificationView(Action onClick) : Component
{
    /// <summary>
    /// Passed to the badge alone; `Count` itself isn't limited.
    /// </summary>
    const int MAX_INVITES_COUNT = 50;

    public CountBadge Badge { get; } = new(MAX_INVITES_COUNT);

    /// <summary>
    /// The badge is a child of the picture's node and so keeps its place on it.
    /// </summary>
    protected override void Created() => Node.Add(new Node("Join requests", Layout.Fill(12, 0, 12, 0))
    {
        new ReadingOrder(),
        new Panel(Surfaces.Card),
        new Node("Picture", Layout.At(0, 0.5f, 120, 120).Move(26, -4)) { new Picture("🙋") { Touchable = false }, Badge.Node },
        Line(new(Theme.Number, Text("ui_clubs_admin_invite_body")) { Lines = 2 }, Layout.Fill(190, 12, 300, 22)),
        Buttons.Text(Text("ui_clubs_admin_view_button"), Surfaces.Go, Layout.At(1, 0.5f, 250, 112).Move(-28, 4), onClick),
    });
}
