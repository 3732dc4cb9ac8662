/*
 * Adds three team buttons to the settings and passes their taps to the controller. Created must
 * run before Enabled, which uses the leave button it stores. While enabled, the component follows
 * the controller's team status and turns the leave button on only when there is a team.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The team buttons of the settings: find a team, leave it, and choose a name.</summary>
public sealed class TeamsSettingsButtons(SocialController controller) : Component
{
    Node leave = null!;

    protected override void Created()
    {
        Node.Add(new Row { Spacing = 16 });
        AddButton("ui_settings_button_search_club", Search);
        AddButton("ui_clubs_name_header", () => controller.ShowUserNamePopup(TeamsPlacement.Settings));
        leave = AddButton("ui_settings_button_leave_club", Leave);
    }

    protected override void Enabled()
    {
        controller.teamStatusWasUpdated += UpdateLeaveButtonState;
        // Changes made while the component was disabled raised no update here, so the state is
        // read once at the start.
        UpdateLeaveButtonState();
    }

    protected override void Disabled() => controller.teamStatusWasUpdated -= UpdateLeaveButtonState;

    Node AddButton(string key, Action click)
    {
        var button = Buttons.Text(Text(key), Surfaces.Other, Layout.Size(284, 104), click);
        Node.Add(button);
        return button;
    }

    void Search()
    {
        // The controller answers false when the search can't be shown, and the player is told that
        // it is locked.
        if (!controller.ShowSettingsPopupSearchTeam()) Alert(AlertType.socialIsLocked);
    }

    void Leave()
    {
        // The team is looked up at the tap, and without one nothing is sent.
        if (controller.team is { } team) controller.LeaveTeam(team, null, fromSettingsPopup: true, declineRequest: false);
    }

    void UpdateLeaveButtonState()
    {
        leave.Get<Button>()!.Interactable = controller.team is not null;
        leave.Get<ButtonFace>()!.Surface = controller.team is null ? Surfaces.Idle : Surfaces.Close;
    }
}
