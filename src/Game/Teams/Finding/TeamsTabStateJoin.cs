/*
 * Fills a tab section with teams suggested by the controller, up to the configured limit. Show
 * empties the list and starts a new query whose answer goes to the list's Refresh.
 */
using Kestova.Game.Social;

namespace Kestova.Game.Teams;

/// <summary>The teams that suit the player, loaded anew each time it is shown.</summary>
public sealed class TeamsTabStateJoin : TeamsTabState
{
    readonly SocialController controller;
    readonly TeamsList teamsList;

    public TeamsTabStateJoin(SocialController controller)
    {
        this.controller = controller;
        teamsList = new(controller, Layout.Fill(), TeamsPlacement.Tab, controller.SwitchToTeamInfo);
        Node.Add(teamsList.Node);
    }

    public override void Show()
    {
        base.Show();
        teamsList.Clear();
        teamsList.Loading.Load<List<ISocialTeam>>(done => controller.GetSuitableTeams(controller.config.SearchTeamsLimit, done), teamsList.Refresh);
    }

    public override void Hide()
    {
        base.Hide();
        // Clearing also cancels a query still under way, so its answer doesn't arrive in a hidden
        // section.
        teamsList.Clear();
    }
}
