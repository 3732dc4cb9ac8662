/*
 * Shows one team with its members and lets the player join, leave, recall a request or manage
 * members. SetTeam must come before Show, which draws what is known and then loads the members.
 * The answer, the MembersChanged event and the end of a join or leave all pass through
 * ShowMembers, which rebuilds the list and calls ShowTeam for the card. Roles are looked up in
 * lastTeam each time, so the buttons follow the team's current state.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialTeam;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>One team: what it is like, who is in it, and the player's way in or out.</summary>
public sealed class TeamsTabStateTeamInfo : TeamsTabState
{
    /// <summary>
    /// Holds the summary of 446 and the actions of 124, raised by 46, with 24 left between them.
    /// The member list begins 18 below the card.
    /// </summary>
    const float CardHeight = 640;

    readonly TeamSummary summary = new();
    readonly Label status = new(Theme.Small) { Lines = 2 };
    readonly ScrollableDynamicList membersList = NewList();
    readonly SocialController controller;
    readonly Action close;
    readonly string placement;
    readonly LoadingArea loading;
    readonly TeamInfoTooltip tooltip;
    readonly Node joinLeaveBtn, editBtn, statusLine;
    /// <summary>
    /// True from the start of a join or leave until Done, so a second tap sends nothing.
    /// </summary>
    bool isBusy;

    /// <param name="close">Returns to the screen before.</param>
    public TeamsTabStateTeamInfo(SocialController controller, Action close, string placement)
    {
        (this.controller, this.close, this.placement) = (controller, close, placement);
        // Has no text yet, because ShowTeam sets its label and colour by the player's role.
        joinLeaveBtn = Buttons.Text("", Surfaces.Go, Layout.Size(420, 124), JoinOrLeave);
        // The lambda reads lastTeam at the tap; in the constructor it is still null.
        editBtn = Buttons.Text(Text("ui_clubs_edit"), Surfaces.Other, Layout.Size(420, 124), () => controller.EditTeam(lastTeam));
        statusLine = Line(status, Layout.Size(560, 124), align: 0.5f);
        var card = new Node("Card", Layout.Top(CardHeight))
        {
            new ReadingOrder(),
            new Panel(Surfaces.Popup),
            summary.Node,
            new Node("Actions", Layout.Bottom(124).Move(0, 46)) { new Row { Spacing = 28 }, statusLine, editBtn, joinLeaveBtn },
        };
        if (placement is TeamsPlacement.Tab) card.Add(Buttons.Close(Layout.At(1, 1, 108, 112).Move(12, 22), close));

        var tray = Tray(membersList, Layout.Fill(0, CardHeight + 18, 0, 0));
        loading = new(tray);
        tooltip = new(new(controller));
        Node.Add(card);
        Node.Add(tray);
        Node.Add(tooltip.Node);
    }

    public override string TitleKey => "ui_clubs_info_header";

    public ISocialTeam lastTeam { get; private set; } = null!;

    Role PlayerRole => lastTeam.GetUserRole(controller.socialUser);

    /// <summary>A member, or waiting to become one.</summary>
    bool IsJoined => PlayerRole is Role.Leader or Role.CoLeader or Role.Member or Role.Enrollee;

    /// <summary>Comes before <see cref="Show"/>.</summary>
    public void SetTeam(ISocialTeam team) => lastTeam = team;

    public override void Show()
    {
        base.Show();
        tooltip.Hide();
        membersList.SetElements([]);
        ShowTeam();
        // The loaded list itself is not used, since ShowMembers reads lastTeam.users. LoadingArea
        // drops late answers and offers another try after a failure or 30 seconds.
        loading.Load<List<ISocialUser>>(done => controller.GetTeamMembers(lastTeam, done), _ => ShowMembers());
    }

    public override bool HandleBack()
    {
        // The first back closes an open tooltip, the next one leaves the screen.
        if (tooltip.IsShown) tooltip.Hide();
        else close();
        return true;
    }

    protected override void Enabled() => controller.MembersChanged += ShowMembers;

    protected override void Disabled() => controller.MembersChanged -= ShowMembers;

    void ShowMembers()
    {
        // The sort is stable, so members of equal level keep their order and still get different
        // positions.
        var ranked = lastTeam.users.OrderByDescending(static user => user.level);
        membersList.SetElements(ranked.Select((user, index) =>
            new TeamMemberScrollableElement(user, index + 1, lastTeam.GetUserRole(user), user == controller.socialUser, Select)));
        ShowTeam();
    }

    void ShowTeam()
    {
        var role = PlayerRole;
        summary.Show(lastTeam);
        editBtn.Active = role is Role.Leader && placement is TeamsPlacement.Tab;

        // Only outsiders are held back by level: with 20 levels and 30 required the join button is
        // hidden, with 20 required it is shown. Those who have joined can still leave.
        var isTooEarly = !IsJoined && ProfileStorage.numLevels < lastTeam.levelRequired;
        joinLeaveBtn.Active = role is not (Role.Ban or Role.Declined) && !isTooEarly;
        var face = joinLeaveBtn.Get<ButtonFace>()!;
        face.Surface = IsJoined ? Surfaces.Close : Surfaces.Go;
        face.LocalizedText = Text(role is Role.Enrollee ? "ui_clubs_info_recall_button"
            : IsJoined ? "ui_clubs_info_leave_button"
            : "ui_clubs_info_join_button");

        // The line explains a waiting request or a missing button. When it is visible, the last
        // case below can only mean a level that is too low, since the other reasons have their own
        // texts.
        statusLine.Active = role is Role.Enrollee || !joinLeaveBtn.Active;
        status.LocalizedText = role switch
        {
            Role.Enrollee => Text("ui_clubs_list_request_info_header"),
            Role.Ban => Text("ui_clubs_disclaimer_join_unvailable"),
            Role.Declined => Text("ui_clubs_list_request_denied_body"),
            _ => Text("ui_clubs_locked_button", lastTeam.levelRequired),
        };
    }

    void Select(ISocialUser member, Node row)
    {
        // Members can be managed only in the player's own team, and never the player's own row.
        // The tooltip then checks the roles.
        if (lastTeam == controller.team && member != controller.socialUser) tooltip.Show(PlayerRole, lastTeam.GetUserRole(member), member, row);
    }

    void JoinOrLeave()
    {
        if (isBusy) return;
        // Only joining needs a free place, so members and enrollees can still leave a full team.
        // Returning here leaves isBusy false.
        if (!IsJoined && lastTeam.count >= lastTeam.size)
        {
            Alert(AlertType.socialUserJoinClubFull);
            return;
        }

        isBusy = true;
        // An enrollee counts as joined, so the same button takes back the request.
        if (IsJoined) controller.LeaveTeam(lastTeam, _ => Done(), placement is TeamsPlacement.Settings, declineRequest: PlayerRole is Role.Enrollee);
        else controller.JoinTeam(lastTeam, (result, _) => Joined(result));
    }

    void Joined(Result result)
    {
        // Comes first, so the button works again and the list is fresh whatever the result.
        Done();
        if (result.code is ResultCode.Success or ResultCode.CancelledByUser) return;

        Alert(result.code is ResultCode.UserBanned ? AlertType.socialClubUnavailable
            : controller.team is not null ? AlertType.socialAlreadyInClub
            : AlertType.socialGenericJoinError);
    }

    void Done()
    {
        isBusy = false;
        ShowMembers();
    }
}
