/*
 * Shows the main menu of the running game at level 2, with badges, on its tabs, in the middle of a
 * swipe and behind the board. Each exhibit shares the same setup and differs in the script that
 * runs on the host. Event supplies badges with fixed content, so that no real event has to run.
 */
using Kestova.Engine;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The main menu as the game shows it, with a few events in the village.</summary>
static class HomeScene
{
    static readonly GameSetup village = new() { Level = 2 };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Home", village, AddEvents),
        Exhibit.InGame("Greeting", village, Greet),
        Exhibit.InGame("Swiping", village, Swipe),
        Exhibit.InGame("Behind the board", village, Leave),
        Exhibit.InGame("Shop tab of a newcomer", village, Go(-2)),
        Exhibit.InGame("Collections tab of a newcomer", village, Go(-1)),
        Exhibit.InGame("Teams tab of a newcomer", village, Go(1)),
        Exhibit.InGame("Activities tab of a newcomer", village, Go(2)),
    ];

    /// <summary>
    /// Returns the script instead of running it, so the tab number is captured for later. The
    /// exhibits use -2 to 2 without 0.
    /// </summary>
    public static Action<HeadlessHost> Go(int tab) => host =>
    {
        host.Stage.Root.GetBelow<MainScreenTabs>()!.SetTab(tab);
        host.Wait(1.5);
    };

    /// <summary>Half-way between two pages.</summary>
    public static void Swipe(HeadlessHost host)
    {
        // The pointer goes down at 600 and moves left to 280 in steps of 40, with a frame before
        // each move so that the drag is seen as gradual. It is not released, which leaves the
        // pages between two tabs.
        host.Press(new(600, 500));
        for (var x = 600; x >= 280; x -= 40)
        {
            host.Frames();
            host.Move(new(x, 500));
        }

        host.Frames();
    }

    public static void Greet(HeadlessHost host)
    {
        host.Tap(host.Stage.Root.Find("Hedgehog")!);
        host.Wait(0.9);
    }

    /// <summary>Leaves the board for the main menu.</summary>
    public static void Leave(HeadlessHost host)
    {
        // The presenter is hidden while the background is shown again and then painted gray, so
        // only the background is left of the menu.
        var menu = host.Stage.Root.Find("Main menu")!;
        menu.GetBelow<PresenterBehaviour>()!.Hide();
        menu.GetBelow<BackgroundController>()!.Show();
        menu.GetBelow<BackgroundController>()!.PaintGray();
        host.Wait(0.5);
    }

    static void AddEvents(HeadlessHost host)
    {
        var badges = host.Stage.Root.GetBelow<HomeTab>()!.Badges;
        badges.SetupBadgeOrder(new Event(BadgesType.lucky_wheel, "lucky wheel", "02:14:09", hasNews: true), BadgesSide.Left);
        badges.SetupBadgeOrder(new Event(BadgesType.piggy_bank, "piggy bank", "480", hasNews: false), BadgesSide.Left);
        badges.SetupBadgeOrder(new Event(BadgesType.SpecialOffer1, "offer", "3d 4h", hasNews: true), BadgesSide.Right);
        host.Wait(1);
    }

    /// <summary>
    /// The node is built once with the badge, so hiding it and handing it out concern the same
    /// object.
    /// </summary>
    sealed class Event(BadgesType type, string picture, string caption, bool hasNews) : IBadge
    {
        readonly Node node = new(picture, Badge.Size) { new Badge(picture) { Caption = caption, HasNews = hasNews }, new Button() };

        public void SetVisible(bool isVisible) => node.Active = isVisible;

        public BadgesType GetID() => type;

        public Node GetTransform() => node;

        public string GetAdditionalData() => "";
    }
}
