/*
 * Edits an existing team's description, openness and required level. Fill copies the team's values
 * into the form and must run before the popup is shown, since Save reads the team from it. Save
 * locks the form and sends the update, and Saved unlocks it again. Success then tells the caller
 * and closes the popup, while failure leaves it open with the input intact.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Lets the leader change the description and who may join. Name and logo stay for good.</summary>
public sealed class TeamEditView : FramedPopup
{
    const float LOADING_TIMEOUT = 60;

    readonly CheckedField description = new("ui_clubs_description", TextRule.EditedDescription, Layout.Top(240), wraps: true);
    readonly Picture logoImage = new(TeamLogos.Names[0]);
    readonly Label teamName = Plain(Theme.Heading);
    readonly TeamTerms terms = new();
    readonly LoadingIndicator loadingIndicator = new();
    readonly Group form = new();
    readonly SocialController controller;
    ISocialTeam currentTeam = null!;
    Action? onTeamChanged;

    public TeamEditView(SocialController controller)
    {
        this.controller = controller;
        Frame = PopupFrame.Column(
            Text("ui_clubs_edit"),
            Dismiss,
            PopupParts.Picture(logoImage, 220),
            PopupParts.Text(teamName),
            description.Node,
            terms.Node,
            PopupParts.Continue(Text("ui_clubs_save"), Save));
        Frame.Add(form);
    }

    /// <summary>
    /// The locked form also blocks closing, so the popup is still there when the answer comes.
    /// </summary>
    protected override bool IsHideBlocked => base.IsHideBlocked || !form.Interactable;

    public void Fill(ISocialTeam team, Action changed)
    {
        (currentTeam, onTeamChanged) = (team, changed);
        (logoImage.Sprite, teamName.Text) = (TeamLogos.Load(team.avatar), team.name);
        (terms.IsOpen, terms.LevelRequired) = (!team.isPrivate, team.levelRequired);
        description.Reset(team.description);
    }

    void Save()
    {
        // An empty description skips the rule, so a leader can remove the text; any other must
        // pass it. The connection is checked first, so nothing is validated without one.
        if (!controller.CheckConnection() || (description.Text != "" && !description.Validate())) return;

        form.Interactable = false;
        // The timeout goes to the indicator alone. The form is unlocked only in Saved.
        loadingIndicator.HideAndShow(Frame, LOADING_TIMEOUT);
        // The update takes the whole set of values, so name, avatar and size are passed on as they
        // were.
        currentTeam.Update(currentTeam.name, description.Text, currentTeam.avatar, terms.LevelRequired, terms.IsOpen, currentTeam.size, Saved);
    }

    void Saved(Result result)
    {
        // This must come before Dismiss, because IsHideBlocked refuses to close while the form is
        // locked.
        form.Interactable = true;
        loadingIndicator.Hide();
        if (result.succeed)
        {
            onTeamChanged?.Invoke();
            Dismiss();
            return;
        }

        Alert(AlertType.socialGenericError);
        if (!result.IsConnectionFailure()) Log.Error($"Team editing failed with code: {result.code}");
    }
}
