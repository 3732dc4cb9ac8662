/*
 * Hosts the teams page: SocialController picks the screen, and the tab swaps it in below the
 * shared ribbon. Created builds the page and asks the controller for the first screen; Show and
 * Hide tell it when the player comes and goes. Screens arrive through Open, while WaitForSignIn
 * puts a loading area in their place until the account is there. Current is the open screen, and
 * null during that wait.
 */
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The page of the teams at the ferry landing: a title, and one screen at a time below it.</summary>
public sealed class TeamsTab(SocialController socialController) : MainScreenTab
{
    const string Scenery = "ferry landing";

    readonly Label title = new(Theme.Title, Text("ui_clubs_header"));
    readonly Node contentWithHeader = new("Screens", Layout.Fill(36, 372, 36, TabBar.Height + 54));

    /// <summary>From the start of the move to this page until the player leaves it.</summary>
    public bool IsShown { get; private set; }

    public TeamsTabState? Current { get; private set; }

    internal bool IsBuilt { get; private set; }

    LoadingArea SignIn => field ??= new(contentWithHeader);

    public override void Prepare() => Stage.Pictures[Scenery].Prepare(Stage.Screen.Size.X);

    public override void Show()
    {
        if (IsShown) return;
        base.Show();
        IsShown = true;
        // Tracked before the controller picks a screen; if that pick changes Current, Open tracks
        // again, since IsShown is already true.
        Track();
        socialController.OnSocialTabShown();
    }

    public override void Hide()
    {
        if (!IsShown) return;
        base.Hide();
        IsShown = false;
        ScreensTracker.Deactivate(this);
        socialController.OnSocialTabHidden();
    }

    public override bool HandleBack() => Current?.HandleBack() is true || base.HandleBack();

    internal void Open(TeamsTabState screen)
    {
        SignIn.Cancel();
        if (screen == Current) return;

        Current?.Hide();
        Current = screen;
        title.LocalizedText = Text(screen.TitleKey);
        if (screen.Node.Parent is null) contentWithHeader.Add(screen.Node);
        screen.Show();
        if (IsShown) Track();
    }

    internal void WaitForSignIn()
    {
        Current?.Hide();
        // Otherwise Open would take the screen just hidden for the current one, return early and
        // leave it invisible.
        Current = null;
        SignIn.Load<ISocialUser>(socialController.Auth, _ => socialController.SwitchToActiveState());
    }

    protected override void Created()
    {
        var picture = new Node("Picture", Layout.Fill()) { new Picture(Scenery) { FitMode = FitMode.Cover } };
        Node.Add(new Node("Scenery", Layout.Fill()) { new Backdrop(), picture });
        Node.Add(Ribbon.Build(title, Layout.At(0.5f, 1, 820, 156).Move(0, -186)));
        Node.Add(contentWithHeader);
        // Set before the call below, because SwitchToActiveState returns at once while this is
        // false.
        IsBuilt = true;
        socialController.SwitchToActiveState();
    }

    void Track() => ScreensTracker.Activate(this, Current is TeamsTabStateMyTeam ? EnumInteractionScreen.social_chat : EnumInteractionScreen.social);
}
