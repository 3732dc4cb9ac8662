/*
 * Lists teams and keeps the card of the player's pending request on top of them. An owner calls
 * Clear, starts a query through Loading and hands the answer to Refresh, which fills the list or
 * shows the empty notice. The card is rebuilt on Refresh, on each change of the controller's
 * pending team and whenever the list is enabled.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialTeam;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Teams to choose from, below the card of the player's own request to join one.</summary>
sealed class TeamsList : Component
{
    readonly ScrollableDynamicList list = NewList();
    readonly SocialController controller;
    readonly Action<ISocialTeam> onViewClick;
    readonly Node noTeams = new("No teams", Layout.Size(780, 460))
    {
        Icon(new("🏕️"), Layout.Top(220)),
        Line(new(Theme.Heading, Text("ui_clubs_list_empty")) { Lines = 0 }, Layout.Fill(0, 240, 0, 0), align: 0.5f),
    };

    /// <summary>
    /// True from Refresh to Clear, even if the answer held no teams. It keeps the request card out
    /// of a list that is still empty or loading.
    /// </summary>
    bool hasTeams;

    /// <param name="placement">Reported with each team that the player looks at.</param>
    public TeamsList(SocialController controller, Layout layout, string placement, Action<ISocialTeam> view)
    {
        this.controller = controller;
        onViewClick = team =>
        {
            EventInteractsSocialBefore.SendViewTeamInfo(team, placement);
            view(team);
        };
        Tray(list, layout).Add(this);
        Node.Add(noTeams);
        noTeams.Active = false;
        Loading = new(Node);
    }

    public LoadingArea Loading { get; }

    public void Refresh(List<ISocialTeam> teams)
    {
        hasTeams = true;
        noTeams.Active = teams.Count == 0;
        list.SetElements(teams.Select(team => new JoinTeamScrollableElement(team, onViewClick)));
        UpdatePendingTeam();
    }

    /// <summary>
    /// Cancels the running query too, so that its answer doesn't fill a list that was just emptied.
    /// </summary>
    public void Clear()
    {
        hasTeams = noTeams.Active = false;
        Loading.Cancel();
        list.SetElements([]);
    }

    /// <summary>A team may have changed while its information was open.</summary>
    protected override void Enabled()
    {
        // Changes are heard only while enabled, hence the extra update below for those missed in
        // between. Disabled has to remove the same handler, or it would run twice after the next
        // Enabled.
        controller.pendingTeamState.Changed += UpdatePendingTeam;
        foreach (var element in list.Elements) element.Refresh();
        UpdatePendingTeam();
    }

    protected override void Disabled() => controller.pendingTeamState.Changed -= UpdatePendingTeam;

    void UpdatePendingTeam()
    {
        // A refusal is reported as seen further down, so nothing may happen here while the list
        // isn't running.
        if (!hasTeams || !IsRunning) return;

        // The old card goes first, so there is at most one, and none once no team is pending.
        list.Elements.RemoveAll(static element => element is PrivateRequestScrollableElement);
        if (controller.pendingTeamState.CurrentTeam is { } team)
        {
            var isDenied = team.GetUserRole(controller.socialUser) is Role.Declined;
            list.Elements.Insert(0, new PrivateRequestScrollableElement(team, isDenied, onViewClick, Recall));
            if (isDenied) controller.pendingTeamState.DeclinedMessageAppearance();
        }

        list.UpdateLayout();
    }

    /// <summary>
    /// Calls done whatever the result, so a recall that failed can be tried again.
    /// </summary>
    void Recall(ISocialTeam team, Action done) => controller.LeaveTeam(team, _ => done(), fromSettingsPopup: false, declineRequest: true);
}
