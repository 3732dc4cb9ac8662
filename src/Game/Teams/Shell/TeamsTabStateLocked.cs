/*
 * Builds the page of the locked feature once: three villagers above a card with a text and one
 * place for a button. That place holds joinReady, which runs the action given to the constructor,
 * and joinNotReady, which names the level needed. Whenever the page is enabled, the controller's
 * readyToJoin decides which of the two is active, so that one replaces the other.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>What the tab shows before the player has opened the teams: the level they take, and then the way in.</summary>
public sealed class TeamsTabStateLocked : TeamsTabState, IAutotestPage
{
    const float CardHeight = 520, VillagerSize = 330;

    readonly SocialController socialController;
    readonly Node joinNotReady;

    public TeamsTabStateLocked(SocialController socialController, Action onJoinClick)
    {
        this.socialController = socialController;
        // Shared by the button and its locked counterpart, so that swapping them moves nothing on
        // the card.
        var layout = Layout.At(0.5f, 0, 640, 150).Move(0, 62);
        joinReady = Buttons.Text(Text("ui_clubs_info_join_button"), Surfaces.Go, layout, onJoinClick);
        joinNotReady = new("Not ready", layout)
        {
            new Panel(Surfaces.LightCell),
            Icon(new("lock.svg"), Layout.At(0, 0.5f, 84, 84).Move(36, 0)),
            Line(new(Theme.Number, Text("ui_clubs_locked_button", socialController.socialUnlockLevel)), Layout.Fill(136, 10, 30, 10), align: 0.5f),
        };
        // The row is 3 × 330 − 2 × 30 = 930 units wide. It starts 520 above the lower edge, while
        // the card, raised by 40, ends at 560, so the villagers' lowest 40 units overlap it.
        Node.Add(new Node("Villagers", Layout.Bottom(VillagerSize).Move(0, CardHeight))
        {
            new Row { Spacing = -30 },
            Villager("ferryman", 1.2f),
            Villager("girl", 1.5f),
            Villager("fiddler", 1.35f),
        });
        Node.Add(new Node("Card", Layout.Bottom(CardHeight, 34).Move(0, 40))
        {
            new Panel(Surfaces.Popup),
            Line(new(Theme.Heading, Text("ui_clubs_locked_body")) { Lines = 0 }, Layout.Fill(70, 44, 70, 236), align: 0.5f),
            joinReady,
            joinNotReady,
        });
    }

    public Node joinReady { get; }

    /// <summary>Levels are completed on the board, so the page has been off screen in between.</summary>
    protected override void Enabled() => joinNotReady.Active = !(joinReady.Active = socialController.readyToJoin);

    static Node Villager(string picture, float breath) => new(picture, Layout.Size(VillagerSize, VillagerSize))
    {
        new Node("Picture", Layout.Fill().WithPivot(0.5f, 0))
        {
            new Picture(picture) { Touchable = false },
            IdleMotion.Breathe(0.015f, 0.03f, breath),
        },
    };
}
