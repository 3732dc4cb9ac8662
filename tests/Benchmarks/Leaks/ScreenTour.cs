using System.Reflection;
using Kestova.Engine;
using Kestova.Game.Activities;
using Kestova.Game.Albums;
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
    (string Name, Action Open)[] InVillage =>
    [
        ("Album exchange", () => Find<AlbumsInitializer>().ShowExchange()),
        ("Seasons", () => host.Tap(Find<SeasonsManager>().mainMenuButton.Node)),
        ("Player name", () => Find<SocialController>().ShowUserNamePopup(TeamsPlacement.Settings)),
        ("Daily challenge rules", () => Find<Game.Events.DailyChallengeInitializer>().ShowRules()),
        ("Mailbox", () => Find<MailFeature>().ShowMailBoxPopup()),
    ];

    (string Name, Action Open)[] AtBoard =>
    [
        ("Orders", () => Find<GoalsPopup>().Show()),
        ("Shop", () => Find<Game.Shop.ShopFeature>().Instantiator.ShowShopPopup()),
        ("Item", () => Find<InfoPopupInit>().ShowInfoForFieldItem(Find<GameState>().fieldItems.First().itemData)),
        ("Treasure hunt", () => host.Tap(Find<MergeTreasuresWidgetView>().Node)),
        ("Inventory", () => Find<InventoryPopup>().Show([])),
    ];

    Node Root => host.Stage.Root;

    public void Run()
    {
        var tabs = Find<MainScreenTabs>();
        foreach (var id in (int[])[-2, -1, 1, 2, 0]) Visit(() => tabs.SetTab(id));
        foreach (var open in Openers().Concat(Badges()))
        {
            Visit(open);

            // The badge of a job in progress leads to its field.
            if (GameScreensTranslator.CurrentGameScreen is not GameScreen.mainMenu) host.GoToHomeTab();
        }

        foreach (var (name, open) in InVillage) Visit(open, name);
        ClimbTower();
        host.GoToBoard();
        foreach (var (name, open) in AtBoard) Visit(open, name);
        foreach (var activity in host.StartedJobs()) VisitScreensOf(activity);
        host.GoToHomeTab();
    }

    void VisitScreensOf(Activity activity)
    {
        var activities = host.Activities();
        host.GoToFieldOf(activity);
        Visit(() => activities.Handlers.ShowScreen(activity), $"Welcome to {activity.Variant}");
        Visit(() => activities.Handlers.ShowInProgressScreen(activity), $"Progress of {activity.Variant}");
        var results = activities.Operator.KindOf(activity).CreateResultsScreen(activity);
        Visit(() => activities.Screens.Show(results, static () => { }), $"Results of {activity.Variant}");
        if (activity.IsWorkshop) Visit(() => host.Tap(Find<WorkshopLeaderboardWidgetView>().Node), "Leaderboard");
    }

    /// <summary>The back key doesn't lead out of the tower, so it is played: one run is given up, and one is left with a prize.</summary>
    void ClimbTower()
    {
        // A button keeps its last animation, so each tour has to press the same dishes.
        host.Stage.Chance = new(1);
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

            host.ClosePopups();
        }
    }

    T Find<T>() where T : Component => Root.GetBelow<T>() ?? throw new InvalidOperationException($"The game has no {typeof(T).Name}.");

    Action[] Openers() =>
    [
        .. from component in Root.AllBelow<Component>()
           where IsOpener(component.GetType())
           let show = component.GetType().GetMethod("Show", BindingFlags.Public | BindingFlags.Instance, [])
           where show is not null
           select (Action)(() => show.Invoke(component, null)),
    ];

    static bool IsOpener(Type? type) =>
        type is not null && ((type.IsGenericType && type.GetGenericTypeDefinition() == typeof(PopupInstantiateAsync<>)) || IsOpener(type.BaseType));

    Action[] Badges() =>
    [
        .. from button in Find<HomeTab>().Node.AllBelow<Button>()
           where button.IsReady && button.Node.Path.Contains("Badges", StringComparison.Ordinal)
           select (Action)(() => host.Tap(button.Node)),
    ];

    /// <param name="popup">The name of the popup that has to open, if one has to.</param>
    void Visit(Action open, string? popup = null)
    {
        open();
        host.FastForward(TimeSpan.FromSeconds(2));
        if (popup is not null && !OpenedPopupTracker.anyPopupsOpened) throw new InvalidOperationException($"The screen '{popup}' didn't open.");
        host.Draw().Dispose();
        host.ClosePopups();
    }
}
