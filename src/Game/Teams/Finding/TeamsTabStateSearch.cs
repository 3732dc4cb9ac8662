/*
 * Searches teams by name or lists suitable ones, with a hint in place of the list until a query
 * starts. The search button and the finished text field lead to SearchClick, the hint's button to
 * ShowRelevantTeams. Both go through Find, which hides the hint, clears the list and loads. The
 * answer goes to the list's Refresh, or to ShowNoResult when a search found nothing.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Finds teams by a part of their name, in the tab and in the settings.</summary>
public sealed class TeamsTabStateSearch : TeamsTabState
{
    const float RowHeight = 120;
    const int NameSearchLimit = 50, LongestName = 50;

    readonly TextField inputField = new(TextInputPanel.Style) { Limit = LongestName };
    readonly Label hintText = new(Theme.Heading) { Lines = 0 };
    readonly SocialController controller;
    readonly string placement;
    readonly TeamsList teamsList;
    readonly Node hint;

    public TeamsTabStateSearch(SocialController controller, string placement, Action<ISocialTeam> view)
    {
        (this.controller, this.placement) = (controller, placement);
        // The list starts 120 + 20 = 140 below the top, which leaves a gap of 20 under the query
        // row.
        teamsList = new(controller, Layout.Fill(0, RowHeight + 20, 0, 0), placement, view);
        hint = new("Hint", Layout.Size(780, 640))
        {
            Icon(new("🔍"), Layout.Top(220)),
            Line(hintText, Layout.Fill(0, 230, 0, 160), align: 0.5f),
            Buttons.Text(Text("ui_clubs_search_show"), Surfaces.Go, Layout.At(0.5f, 0, 560, 140), ShowRelevantTeams),
        };
        // Ending the input in another way than with Done starts no search.
        inputField.Ended += how =>
        {
            if (how is EditEndReason.Done) SearchClick();
        };
        // The field leaves 426 free on the right: 286 for the search button, 14 of gap, 112 for
        // the cross and 14 more. The cross empties the text but leaves the found teams alone.
        Node.Add(new Node("Query", Layout.Top(RowHeight))
        {
            new ReadingOrder(),
            TextInputPanel.Build(inputField, Layout.Fill(0, 0, 426, 0)),
            Buttons.Sign("cross", Surfaces.Other, Layout.At(1, 0.5f, 112, RowHeight).Move(-300, 0), () => inputField.Text = ""),
            Buttons.Text(Text("ui_clubs_search"), Surfaces.Go, Layout.At(1, 0.5f, 286, RowHeight), SearchClick),
        });
        Node.Add(teamsList.Node);
        // The hint shares the list's area with the list's own empty notice. They don't overlap,
        // because the hint is shown only after Clear has switched that notice off.
        teamsList.Node.Add(hint);
    }

    public override void Show()
    {
        base.Show();
        teamsList.Clear();
        ShowHint("ui_clubs_search_hint");
    }

    protected override void Enabled() => inputField.Placeholder = MergeLocalization.GetLocalization("ui_clubs_team_name");

    void SearchClick()
    {
        // A second tap or Done during a query is dropped, so it neither restarts the query nor
        // sends the event again.
        if (teamsList.Loading.IsLoading) return;

        var name = inputField.Text;
        EventInteractsSocialBefore.SendTeamNameSearch(name, placement);
        // An empty name asks for suitable teams instead, just like the hint's button.
        Find(name == "" ? FindRelevantTeams : done => controller.GetTeamsByName(name, NameSearchLimit, done), teams =>
        {
            if (teams.Count > 0) teamsList.Refresh(teams);
            else ShowNoResult();
        });
    }

    void ShowRelevantTeams()
    {
        EventInteractsSocialBefore.SendTeamSearchShow(placement);
        Find(FindRelevantTeams, teamsList.Refresh);
    }

    /// <summary>
    /// The limit comes from the flexible value if there is one, and otherwise from the
    /// configuration.
    /// </summary>
    void FindRelevantTeams(Action<Result, List<ISocialTeam>?> complete) =>
        controller.GetSuitableTeams((int)FlexValues.GetLong("suitable_teams_limit", controller.config.SearchTeamsLimit), complete);

    void Find(Action<Action<Result, List<ISocialTeam>?>> query, Action<List<ISocialTeam>> show)
    {
        hint.Active = false;
        teamsList.Clear();
        teamsList.Loading.Load(query, show);
    }

    /// <summary>
    /// Refresh isn't called on this path, so the list stays cleared, without the request card, and
    /// the hint returns with another text.
    /// </summary>
    void ShowNoResult()
    {
        Alert(AlertType.socialSearchClubError);
        ShowHint("ui_clubs_disclaimer_search");
    }

    void ShowHint(string key) => (hint.Active, hintText.LocalizedText) = (true, Text(key));
}
