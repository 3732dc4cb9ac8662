using System.Reflection;
using Kestova.Analytics;
using Kestova.Engine;
using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;
using Kestova.SimulatedPlayer;

namespace Kestova.Benchmarks;

/// <summary>
/// Opens and closes every screen once. Tabs, the village's badges and popups whose opener has a <c>Show()</c> without parameters are
/// found by themselves; any other screen gets a line in one of the two lists.
/// </summary>
sealed class ScreenTour(HeadlessHost host)
{
    /// <summary>How long a tap usually takes. The game prepares a page meanwhile.</summary>
    const double TapSeconds = 0.08;

    (string Name, Action Open)[] InVillage =>
    [
        ("Album exchange", () => Find<AlbumsInitializer>().ShowExchange()),
        ("Seasons", () => host.Tap(Find<SeasonsManager>().mainMenuButton.Node)),
        ("Player name", () => Find<SocialController>().ShowUserNamePopup(TeamsPlacement.Settings)),
        ("Daily challenge rules", () => Find<Game.Events.DailyChallengeInitializer>().ShowRules()),
        ("Mailbox", () => Find<MailFeature>().ShowMailBoxPopup()),
        ("Chest", ShowChest),
    ];

    (string Name, Action Open)[] AtBoard =>
    [
        ("Orders", () => Find<GoalsPopup>().Show()),
        ("Shop", () => Find<Game.Shop.ShopFeature>().Instantiator.ShowShopPopup()),
        ("Item", () => Find<InfoPopupInit>().ShowInfoForFieldItem(Find<GameState>().fieldItems.First(static item => item.interactable).activeData)),
        ("Treasure hunt", () => host.Tap(Find<MergeTreasuresWidgetView>().Node)),
        ("Inventory", () => Find<InventoryPopup>().Show(static () => [])),
    ];

    /// <summary>Runs the action that opens the screen of that name.</summary>
    public Action<string, Action> Opener { get; init; } = static (_, open) => open();

    Node Root => host.Stage.Root;

    public void Run()
    {
        foreach (var id in (int[])[TabIds.Shop, TabIds.Collections, TabIds.Teams, TabIds.Activities]) VisitTab(id);
        var badges = Badges();
        if (badges.Length == 0) throw new InvalidOperationException("The village shows no badge that can be tapped.");
        foreach (var (name, open) in Openers().Concat(badges))
        {
            Visit(name, open);
            host.GoHome();
        }

        foreach (var (name, open) in InVillage) Visit(name, open, isPopup: true);
        ClimbTower();
        host.VisitBoard(() =>
        {
            foreach (var (name, open) in AtBoard) Visit(name, open, isPopup: true);
            foreach (var activity in host.StartedJobs()) VisitScreensOf(activity);
        });
    }

    /// <summary>From the village and back, since a tutorial may lead on from a tab to a board.</summary>
    void VisitTab(int id)
    {
        var tabs = Find<MainScene>().parts.Tabs;
        Visit($"Tab {id}", () =>
        {
            host.Press(host.PointOf(tabs.GetFtuePointer(id)));
            host.Wait(TapSeconds);
            host.Release();
        });
        host.GoHome();
    }

    void VisitScreensOf(Activity activity)
    {
        var activities = host.Activities();
        host.GoToFieldOf(activity);
        host.Settle();
        Visit($"Welcome to {activity.Variant}", () => activities.Handlers.ShowScreen(activity), isPopup: true);
        Visit($"Progress of {activity.Variant}", () => activities.Handlers.ShowInProgressScreen(activity), isPopup: true);
        var results = activities.Operator.KindOf(activity).CreateResultsScreen(activity);
        Visit($"Results of {activity.Variant}", () => activities.Screens.Show(results, static () => { }), isPopup: true);
        if (activity.IsWorkshop) Visit("Leaderboard", () => host.Tap(Find<WorkshopLeaderboardWidgetView>().Node), isPopup: true);
    }

    /// <summary>The back key doesn't lead out of the tower, so it is played: one run is given up, and one is left with a prize.</summary>
    void ClimbTower()
    {
        // A button keeps its last animation, so each tour has to press the same dishes.
        host.Stage.RandomSource = new(1);
        foreach (var exit in (string[])["Give up", "Leave"])
        {
            host.EnterTower();
            host.PickDish(wins: true);
            if (exit is "Give up") host.PickDish(wins: false);
            for (var question = 0; question < 2; question++)
            {
                host.Draw().Dispose();
                host.Tap(exit);
                host.FastForward(TimeSpan.FromSeconds(2));
            }

            host.GoHome();
        }
    }

    /// <summary>Nothing is paid, so that each tour finds the same game.</summary>
    void ShowChest() => Find<ChestClaimPopup>().Show(
        [new("coins", 50), new("energy", 20)], new(EnumCurrencySourceType.Chest, EnumCurrencySource.Custom), static (_, _) => { }, "");

    T Find<T>() where T : Component => Root.GetBelow<T>() ?? throw new InvalidOperationException($"The game has no {typeof(T).Name}.");

    (string Name, Action Open)[] Openers() =>
    [
        .. from component in Root.AllBelow<Component>()
           where IsOpener(component.GetType())
           let show = component.GetType().GetMethod("Show", BindingFlags.Public | BindingFlags.Instance, [])
           where show is not null
           select (component.GetType().Name, (Action)(() => show.Invoke(component, null))),
    ];

    static bool IsOpener(Type? type) =>
        type is not null && ((type.IsGenericType && type.GetGenericTypeDefinition() == typeof(PopupInstantiateAsync<>)) || IsOpener(type.BaseType));

    (string Name, Action Open)[] Badges() =>
    [
        .. from button in Find<HomeTab>().Node.AllBelow<Button>()
           where button.IsReady && button.Node.Path.Contains("Badges", StringComparison.Ordinal)
           select ($"Badge {button.Node.Name}", (Action)(() => host.Tap(button.Node))),
    ];

    /// <param name="isPopup">Whether a popup has to open.</param>
    void Visit(string name, Action open, bool isPopup = false)
    {
        Opener(name, open);
        host.FastForward(TimeSpan.FromSeconds(2));
        if (isPopup && !OpenedPopupTracker.anyPopupsOpened) throw new InvalidOperationException($"The screen '{name}' didn't open.");
        host.Draw().Dispose();
        host.Settle();
    }
}
