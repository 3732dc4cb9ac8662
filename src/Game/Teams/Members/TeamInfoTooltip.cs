/*
 * Offers promotion, demotion and removal for one member of a team. Show checks the two roles,
 * remembers the target, picks the buttons and puts the bubble above or below the row. A tapped
 * button hides the bubble and passes the target to the controller, which asks for confirmation and
 * acts.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialTeam;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>A bubble beside a member's row with what the player's rank allows to do with them. A tap outside closes it.</summary>
sealed class TeamInfoTooltip
{
    const float Height = 190, Distance = 160;

    readonly TeamInfoTooltipController actions;
    readonly Node bubble, pointer, promoteBtn, demoteBtn;
    /// <summary>
    /// Null until the first Show. The constructor ends with Hide, so no button can be tapped before
    /// a target is set.
    /// </summary>
    ISocialUser targetUser = null!;

    public TeamInfoTooltip(TeamInfoTooltipController actions)
    {
        this.actions = actions;
        promoteBtn = BuildButton("ui_clubs_admin_user_coleader_popup_header", Surfaces.Go, actions.MakeCoLeader);
        demoteBtn = BuildButton("ui_clubs_admin_user_demote_popup_header", Surfaces.Paid, actions.DemoteCoLeader);
        pointer = new("Pointer", Layout.Size(64, 64)) { new Panel(Surfaces.ScrollTrack with { Corner = 8 }) { Touchable = false } };
        (pointer.IgnoresLayout, pointer.Rotation) = (true, 45);
        bubble = new("Bubble", Layout.Size(0, Height))
        {
            new Row { Spacing = 22, Padding = new(36, 0, 36, 10) },
            new Fit(height: false),
            pointer,
            new Node("Plate", Layout.Fill()) { new Panel(Surfaces.Bubble) },
            promoteBtn,
            demoteBtn,
            BuildButton("ui_clubs_admin_user_remove_popup_header", Surfaces.Close, actions.Kick),
        };
        Node = new("Member actions", Layout.Fill())
        {
            new Node("Outside", Layout.Fill()) { new Panel(Surfaces.Card) { Alpha = 0 }, new Tap(Hide) },
            bubble,
        };
        Hide();
    }

    public Node Node { get; }

    public bool IsShown => Node.Active;

    /// <summary>Shows nothing to a player who has no say over that member.</summary>
    public void Show(Role playerRole, Role targetRole, ISocialUser target, Node row)
    {
        var isLeader = playerRole is Role.Leader;
        // A leader may act on members and co-leaders. A co-leader gets past this with any target
        // but sees only the remove button, and Kick checks the target's role again.
        if (isLeader ? targetRole is not (Role.Member or Role.CoLeader) : playerRole is not Role.CoLeader) return;

        (targetUser, Node.Active) = (target, true);
        promoteBtn.Active = isLeader && targetRole is Role.Member;
        demoteBtn.Active = isLeader && targetRole is Role.CoLeader;

        var y = Node.FromWorld(row.WorldCenter).Y;
        // Y grows upwards from the middle. The bubble goes below the row unless its lower edge
        // would leave the area: with a height of 1000, a row at 0 gives -255 > -500, so below; a
        // row at -300 gives -555, so above.
        var side = y - Distance - Height / 2 > -Node.Height / 2 ? -1 : 1;
        bubble.Y = y + side * Distance;
        // The pointer sits 89 from the bubble's middle, on the side that faces the row.
        pointer.Y = -side * (Height / 2 - 6);
        bubble.Appear();
    }

    public void Hide() => Node.Active = false;

    Node BuildButton(string key, PanelStyle surface, Action<ISocialUser> act) => Buttons.Text(
        Text(key),
        surface,
        Layout.Size(380, 120),
        () =>
        {
            // Without a connection the bubble stays open, so the player can tap again.
            if (!actions.IsAvailable()) return;
            Hide();
            act(targetUser);
        },
        ButtonRole.Other);
}
