/*
 * Lists the players who asked to join and sends the answer to each. Show and the controller's
 * MembersChanged event both lead to UpdateRequestsList, which matches the rows to the team's
 * enrollees. A row's button calls Answer, which sends the request and updates the list again on
 * success. The event is followed only while the popup is enabled.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Those who wait to join the player's private team, to accept or decline one by one.</summary>
public sealed class TeamInviteRequestsPopup : FramedPopup
{
    readonly ScrollableDynamicList list = NewList();
    readonly Label nobody = new(Theme.Heading, Text("ui_clubs_requests_empty")) { Lines = 0 };
    readonly SocialController controller;

    public TeamInviteRequestsPopup(SocialController controller)
    {
        this.controller = controller;
        var tray = Tray(list, Layout.Fill());
        tray.Add(Line(nobody, Layout.Fill(80), align: 0.5f));
        Frame = PopupFrame.Build(Text("ui_clubs_requests_header"), new(1080, 1200), Dismiss, tray);
    }

    public override bool Show()
    {
        if (!base.Show()) return false;
        UpdateRequestsList();
        return true;
    }

    protected override void Enabled() => controller.MembersChanged += UpdateRequestsList;

    protected override void Disabled() => controller.MembersChanged -= UpdateRequestsList;

    /// <summary>Keeps the rows that stay, so that only the changed ones move.</summary>
    void UpdateRequestsList()
    {
        var enrollees = controller.team?.enrollees ?? [];
        // With rows A, B, C and enrollees B, C, D, row A goes and D is added at the end. The cast
        // holds because only this method adds rows.
        list.Elements.RemoveAll(row => !enrollees.Contains(((TeamRequestSLE)row).user));
        var newcomers = enrollees.Except(list.Elements.Cast<TeamRequestSLE>().Select(static row => row.user)).ToList();
        list.Elements.AddRange(newcomers.Select(user => new TeamRequestSLE(user, Answer)));
        list.UpdateLayout();
        nobody.On = enrollees.Count == 0;
    }

    void Answer(ISocialUser enrollee, bool accepts)
    {
        // The team and player are taken at the moment of the tap, and the callback keeps using
        // that team.
        if (!controller.CheckConnection() || controller is not { team: { } team, socialUser: { } player }) return;

        if (accepts) team.Accept(player, enrollee, Answered);
        else team.Decline(player, enrollee, Answered);

        void Answered(Result result)
        {
            // After a failure the row stays, so the player can answer again. A full team is named
            // as the reason only when accepting.
            if (result.succeed) UpdateRequestsList();
            else Alert(accepts && team.count >= team.size ? AlertType.socialLeaderJoinSmbClubFull : AlertType.socialGenericError);
        }
    }
}
