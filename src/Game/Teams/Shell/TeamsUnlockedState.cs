/*
 * Keeps three sections in one container and shows one of them at a time, with its button marked by
 * the ribbon surface. The constructor adds them hidden; Show, ForceSetJoinState and the buttons
 * all go through SelectState, which hides the old section, recolours the buttons and shows the new
 * one. The field current says which section is chosen, even before the first Show.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The screen of a player without a team: three buttons that switch between suggestions, search and founding.</summary>
public sealed class TeamsUnlockedState : TeamsTabState
{
    const float ButtonHeight = 128;

    readonly List<(TeamsTabState Screen, ButtonFace Face)> sections = [];
    readonly Node container = new("Sections", Layout.Fill(0, ButtonHeight + 22, 0, 0));
    readonly TeamsTabStateJoin stateJoin;
    TeamsTabState current;

    public TeamsUnlockedState(SocialController controller)
    {
        current = stateJoin = new(controller);
        Node.Add(new Node("Buttons", Layout.Top(ButtonHeight))
        {
            new ReadingOrder(),
            new Row { Spacing = 18 },
            AddSection("ui_clubs_info_join_button", stateJoin, EventInteractsSocialBefore.SendJoinSectionEntrance),
            AddSection("ui_clubs_search", new TeamsTabStateSearch(controller, TeamsPlacement.Tab, controller.SwitchToTeamInfo), () =>
                EventInteractsSocialBefore.SendSearchSectionEntrance(TeamsPlacement.Tab)),
            AddSection("ui_clubs_create", new TeamsTabStateCreate(controller), EventInteractsSocialBefore.SendCreateSectionEntrance),
        });
        Node.Add(container);
    }

    /// <summary>Coming back from a team's information, the section is as the player left it.</summary>
    public override void Show()
    {
        base.Show();
        // Founding gives way to the suggestions, and the suggestions are shown anew. Search isn't
        // touched, so the player finds it as it was.
        if (current == stateJoin || current is TeamsTabStateCreate) SelectState(stateJoin);
    }

    public void ForceSetJoinState() => SelectState(stateJoin);

    Node AddSection(string key, TeamsTabState screen, Action report)
    {
        var button = Buttons.Text(Text(key), Surfaces.Other, Layout.Size(378, ButtonHeight), () =>
        {
            // A press on the chosen section, or while the current one still fades in, neither
            // switches nor reports an entrance.
            if (screen == current || current.AnimationInProgress) return;
            SelectState(screen);
            report();
        });
        sections.Add((screen, button.Get<ButtonFace>()!));
        container.Add(screen.Node);
        return button;
    }

    void SelectState(TeamsTabState next)
    {
        // Choosing the current section again skips the hiding but still runs its Show, which
        // starts the fade anew.
        if (next != current) current.Hide();
        current = next;
        foreach (var (screen, face) in sections) face.Surface = screen == next ? Surfaces.Ribbon : Surfaces.Other;
        next.Show();
    }
}
