/*
 * Hosts the team search and the team information in one frame and shows one of them at a time.
 * Choosing a team in the search leads to ShowTeam, and the information gets ShowCurrentTeams as
 * its way back. The title changes with each switch.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The team search as a popup of the settings. A chosen team's information takes the search's place in it.</summary>
public sealed class TeamsSettingsPopupSearchTeam : FramedPopup
{
    readonly Label title = new(Theme.Title);
    readonly TeamsTabStateSearch search;
    readonly TeamsTabStateTeamInfo teamInfo;

    public TeamsSettingsPopupSearchTeam(SocialController controller)
    {
        search = new(controller, TeamsPlacement.Settings, ShowTeam);
        teamInfo = new(controller, ShowCurrentTeams, TeamsPlacement.Settings);
        Frame = PopupFrame.Build(title, new(1180, 1720), () => HandleBack(), new("Content") { search.Node, teamInfo.Node });
    }

    public override bool Show()
    {
        if (!base.Show()) return false;

        // Puts the search in front again, in case the popup was last closed on a team's
        // information. Only then does search.Show reset its list and hint.
        ShowCurrentTeams();
        search.Show();
        EventInteractsSocialBefore.SendSearchSectionEntrance(TeamsPlacement.Settings);
        return true;
    }

    public override bool HandleBack() => teamInfo.isShown ? teamInfo.HandleBack() : TryHide();

    void ShowTeam(ISocialTeam team)
    {
        title.LocalizedText = Text(teamInfo.TitleKey);
        search.Hide();
        teamInfo.SetTeam(team);
        teamInfo.Show();
    }

    void ShowCurrentTeams()
    {
        title.LocalizedText = Text("ui_settings_button_search_club");
        teamInfo.Hide();
        // Only the node is activated here, as search.Show would clear the teams already found.
        search.Node.Active = true;
    }
}
