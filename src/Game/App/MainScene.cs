/*
 * Builds the scene that is played in and starts its features in a fixed order. Build makes a scene
 * with its parts and returns them as one node tree, the scene itself in the last node. Created
 * then runs the Creation list, which wires the features, and Started runs the Opening list, which
 * waits for the loader and opens the game. Both lists fetch features through Get, so parts is the
 * state they share. The first step of Creation holds windows back, and Opening lets them go only
 * after the loading screen is hidden.
 */
using Kestova.Ads;
using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Mail;
using Kestova.Game.Offers;
using Kestova.Game.Platform;
using Kestova.Game.Progress;
using Kestova.Game.Qa;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Skins;
using Kestova.Game.Social;
using Kestova.Game.Teams;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using Kestova.Game.Workshops;
using Kestova.Purchasing;

namespace Kestova.Game.App;

/// <summary>
/// The scene that is played in: the village, the board and what opens above them. Each feature wires itself in its own
/// <see cref="Feature"/>; the two lists here only fix the order.
/// </summary>
public sealed class MainScene : Component
{
    /// <summary>
    /// Private, so a scene comes only from Build, which also places the nodes that the steps work
    /// on.
    /// </summary>
    MainScene() { }

    /// <summary>
    /// Created together with the scene, before Build reads it, and not replaced afterwards. Build
    /// takes the nodes from it, and both step lists take their features from it.
    /// </summary>
    public MainSceneParts parts { get; } = new();

    /// <summary>Runs inside one call, when the scene's nodes have been created.</summary>
    StartupSteps Creation => new()
    {
        { "Hold windows back", static () => OpenedPopupTracker.PretendOpened(true) },
        { "Skins", Get<SkinsFeature>().Init },
        { "Purchase debts", Get<PurchasingFeature>().Init },
        { "Tutorials", Get<TutorialsFeature>().Init },
        { "Seasons", Get<SeasonsFeature>().Init },
        { "Energy", Get<EnergyFeature>().Init },
        { "Level end", Get<LevelEndFeature>().Init },
        { "Acquisition targets", Get<AcquisitionFeature>().Init },
        { "Currency bar", Get<CurrenciesFeature>().Init },
        { "Shop", Get<ShopFeature>().Init },
        { "Mascot", Get<MascotFeature>().Init },
        { "Analytics", Get<AnalyticsFeature>().Init },
        { "Window order", ModalWindowsPriorityManager.InitWindowsPriority },
        { "Windows after chests", () => ModalWindowsPriorityManager.AfterChests = Get<ChestsFeature>().AfterChests },
        { "Tutorial windows", Get<TutorialsFeature>().RegisterWindows },
        { "Shop tutorial", Get<ShopFeature>().RegisterTutorial },
        { "Update window", Get<ForceUpdateSoftPopup>().RegisterWindow },
        { "New episode window", Get<LevelEndFeature>().RegisterWindows },
        { "Albums", Get<AlbumsInitializer>().InitLogic },
        { "Collections", Get<CollectionsFeature>().Init },
        { "Special offers", Get<SpecialOffersFeature>().Init },
        { "Shortage offers", Get<FomoOffersFeature>().Init },
        { "Random chests", Get<ChestsFeature>().InitRandomChests },
        { "Village chests", Get<ChestsFeature>().InitVillageChests },
        { "Live offers", Get<OffersFeature>().Init },
        { "Daily challenge", Get<DailyChallengeInitializer>().Initialize },
        { "Tower of fortune", Get<TowerOfFortuneManager>().Init },
        { "Mail", Get<MailFeature>().Init },
        { "Piggy bank", Get<PiggyBank>().Initialize },
        { "Lucky wheel", Get<LuckyWheelInitializer>().Initialize },
        { "Cross-promotion", Get<CrossPromoInitializer>().Init },
        { "Offerwall partner", Get<Almedia>().Init },
        { "QA tools", Get<DebugToolsInitializer>().Init },
        { "Activities", Get<ActivitiesFeature>().Init },
        { "Side jobs", Get<SidejobsFeature>().Init },
        { "Merge treasures", Get<MergeTreasuresFeature>().Init },
        { "Workshops", Get<WorkshopsFeature>().Init },
        { "Workshop leaderboards", Get<WorkshopLeaderboardInitializer>().Initialize },
        { "Royal workshop", Get<RoyalWs>().Init },
        { "Teams", Get<SocialController>().Init },
    };

    /// <summary>Runs over several frames, once the loader is done.</summary>
    StartupSteps Opening => new()
    {
        { "Screen shape", IPhoneXScale.Select },
        { "Loading", WaitForLoader },
        { "Loading screen", static () => LoadingScreenPlayerID.instance?.Hide() },
        { "Allow windows", static () => OpenedPopupTracker.PretendOpened(false) },
        { "Cloud save", Get<AccountFeature>().Auth },
        { "Game server", Get<SocialController>().Connect },
        { "Navigation", Get<Navigation>().Init },
        { "Start event", Get<AnalyticsFeature>().ReportStartInVillage },
        { "Screens", parts.Screens.Init },
        { "Unprocessed purchases", Get<PurchasingFeature>().ProcessPurchases },
        { "Windows at the start", () => Get<ChestsFeature>().AfterChests(CallStartWindows) },
        { "Offerwall gems", OfferwallManager.ReturnDebt },
        { "Tower rewards", Get<TowerOfFortuneManager>().TryClaimSavedRewards },
        { "Started", static () => Dispatcher.SendSignal("application_started") },
        { "Challenges timer", Get<SeasonsFeature>().InitChallengesTimer },
        { "First field", Get<TutorialsFeature>().OpenFirstField },
        { "Reminders", Get<RemindersFeature>().Init },
        { "Stores", Get<PurchasingFeature>().WaitForStores },
        { "Special offer badges", Get<SpecialOffersFeature>().CheckAtStart },
        { "Campaign badges", Get<FomoOffersFeature>().ShowBadges },
        { "Acquisition triggers", static () => MonsterEventTriggerSystem.nextUpdateIsForced = true },
        { "Remote values", FlexValues.ForceUpdate },
        { "Consent", ConsentInitializer.CheckAtStart },
        { "First picture", WaitForPicture },
        { "Achievements", Get<AchievementsFeature>().Init },
    };

    /// <summary>
    /// No step runs here: the method only puts the tree together, and the steps wait for Created
    /// and Started.
    /// </summary>
    public static Node Build()
    {
        var scene = new MainScene();
        var parts = scene.parts;
        // The scene goes into the same tree as the parts it wires, since Created and Started hand
        // its own Node to the step lists.
        return new("MainScene")
        {
            new SceneSounds(),
            new Canvas(new(Theme.Width, Theme.Height)),
            parts.Menu.Node,
            parts.Gameplay.View,
            parts.Popups,
            parts.Currencies.Node,
            parts.Overlay,
            new Node("Alerts", Layout.Fill()) { new PoppingAlerts() },
            parts.Features,
            new Node("Wiring") { parts.Screens, scene },
        };
    }

    /// <summary>
    /// Reading Creation builds the whole list before its first step runs, so a feature whose Init
    /// is named directly is fetched up front, in list order. The step for windows after chests is a
    /// lambda and fetches ChestsFeature only when its turn comes.
    /// </summary>
    protected override void Created() => Run(Creation.Run(Node));

    /// <summary>
    /// The Opening list is built here, so its features are fetched before the wait for the loader
    /// begins, although their methods run after it. The step for the windows at the start is the
    /// exception: its lambda fetches ChestsFeature when it runs, because AfterChests needs a
    /// callback as its argument.
    /// </summary>
    protected override void Started() => Run(Opening.Run(Node));

    /// <summary>
    /// Some features appear in several steps, such as SeasonsFeature with Init in Creation and
    /// InitChallengesTimer in Opening. One that keeps state between its steps needs parts to hand
    /// back the same object each time.
    /// </summary>
    T Get<T>() where T : Feature, new() => parts.Get<T>();

    /// <summary>
    /// Handed to AfterChests as the callback, so ChestsFeature decides when the trigger comes.
    /// Windows for AppStart have to be registered by then, which is why their steps stand in
    /// Creation.
    /// </summary>
    static void CallStartWindows() => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);

    /// <summary>The steps after this one don't delay the moment at which the player sees the game.</summary>
    static IEnumerator<Wait> WaitForPicture()
    {
        // Gives up the current frame, so the achievements, the only step behind this one, start in
        // a later frame.
        yield return Wait.NextFrame;
    }

    static IEnumerator<Wait> WaitForLoader()
    {
        // Asks for the flag again until it is true. Until then the steps behind this one don't
        // run, so the loading screen stays and windows remain held back.
        yield return Wait.Until(static () => ApplicationLoader.initialized);
    }
}
