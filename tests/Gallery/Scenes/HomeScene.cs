using Kestova.Analytics;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Core;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The main menu as the game shows it, with a few events in the village.</summary>
static class HomeScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Home", Build, Seconds: 1.5),
        new("Greeting", Build, Seconds: 1.5, Play: Greet),
        new("Swiping", Build, Seconds: 1.5, Play: Swipe),
        new("Behind the board", Build, Seconds: 1.5, Play: Leave),
        new("Shop soon", Build, Play: Go(-2)),
        new("Collections soon", Build, Play: Go(-1)),
        new("Teams soon", Build, Play: Go(1)),
        new("Activities soon", Build, Play: Go(2)),
    ];

    public static Node Build()
    {
        JsonUtil.CaptureMainThread();
        EngineEventsHelper.Init();
        CloudPlatformHelper.Start(new LocalCloudPlatform());
        return new("Screen", Layout.Fill()) { new ApplicationLoader(), new Opening() };
    }

    public static Action<HeadlessHost> Go(int tab) => host =>
    {
        host.Stage.Root.GetBelow<MainScreenTabs>()!.SetTab(tab);
        host.Wait(1.5);
    };

    /// <summary>Half-way between two pages.</summary>
    public static void Swipe(HeadlessHost host)
    {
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

    /// <summary>What lies behind the board.</summary>
    public static void Leave(HeadlessHost host)
    {
        var menu = host.Stage.Root.Find("Main menu")!;
        menu.GetBelow<PresenterBehaviour>()!.Hide();
        menu.GetBelow<BackgroundController>()!.Show();
        menu.GetBelow<BackgroundController>()!.PaintGray();
        host.Wait(0.5);
    }

    /// <summary>The menu needs what the loader loads.</summary>
    sealed class Opening : Component
    {
        protected override void Started()
        {
            CurrencyManager.Init();
            var menu = new MainMenu(new HomeTab(static () => { }, static () => { }, static () => { }));
            Node.Add(menu.Node);
            Node.Add(CurrencyBar.Build().Node);
            menu.Home.AddSign(SeasonsBtnController.Build(Layout.Fill()));
            Add(menu.Home, BadgesSide.Left, BadgesType.lucky_wheel, "lucky wheel", "02:14:09", hasNews: true);
            Add(menu.Home, BadgesSide.Left, BadgesType.piggy_bank, "piggy bank", "480", hasNews: false);
            Add(menu.Home, BadgesSide.Right, BadgesType.SpecialOffer1, "offer", "3d 4h", hasNews: true);
        }

        static void Add(HomeTab home, BadgesSide side, BadgesType type, string picture, string caption, bool hasNews) =>
            home.Badges.SetupBadgeOrder(new Event(type, picture, caption, hasNews), side);
    }

    sealed class Event(BadgesType type, string picture, string caption, bool hasNews) : IBadge
    {
        readonly Node node = new(picture, Badge.Size) { new Badge(picture) { Caption = caption, HasNews = hasNews }, new Button() };

        public void SetVisible(bool isVisible) => node.Active = isVisible;

        public BadgesType GetID() => type;

        public Node GetTransform() => node;

        public string GetAdditionalData() => "";
    }
}
