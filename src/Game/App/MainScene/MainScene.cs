/*
 * Creates the village, the board and the popups, and links them through callbacks and events.
 * Build runs the constructor, which makes the objects in the order of their dependencies, and
 * returns the node tree. Created then runs the Creation list and Started the Opening list, whose
 * steps are methods of this class or short lambdas. The board, the menu, the popups and the
 * seasons are fields shared by those steps.
 */
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>
/// Everything between the loading screen and the end: the village, the board and what opens above them. Features don't
/// know each other; they meet here, in the order of the two lists.
/// </summary>
public sealed partial class MainScene : Component
{
    /// <summary>
    /// Field initializers run before the constructor body, so the board and the simple popups exist
    /// when the constructor hands them on.
    /// </summary>
    readonly GameplayScene gameplay = GameplayScene.Build();
    readonly BuyEnergyPopup buyEnergy = new();
    readonly EnergyConsumptionPopup energyConsumption = new(EnergyConsumptionController.SwitchMode, EventToggleChangedSender.AfterModeChanged);
    readonly ReputationPopupInit playerLevel = new();
    readonly LanguagePopupInit languages = new();
    readonly SettingsPopupInit settings;
    readonly ApplicationQuitPopupInit quit = new();
    readonly NewEpisodePopupService newEpisode;
    readonly ChestClaimPopup chestClaim = new();
    /// <summary>
    /// Made last in the constructor, because it takes popups and the board's game state.
    /// </summary>
    readonly SeasonsManager seasons;
    readonly FTUEManager tutorials = new();
    readonly CurrencyBar currencies;
    readonly MainMenu menu;
    readonly GameScreensTranslator screens;
    readonly Node popups;

    /// <summary>
    /// The order matters: a field read directly, such as languages, menu.Selector or popups, must
    /// be set before the line that uses it. Callbacks such as ShowSettings read their fields only
    /// when they are called.
    /// </summary>
    MainScene()
    {
        settings = new(languages);
        // The popup doesn't go to the board itself: its callback calls Play, which opens the goals
        // once the board is shown.
        newEpisode = new(() => Play(gameplay.orders.ShowGoalsPopup), GameState.HasNextLevel);
        currencies = CurrencyBar.Build(buyEnergy.Show, playerLevel.Show, energyConsumption.Show);
        menu = new(new(() => Play(null), ShowSettings, quit.Show));
        screens = new() { tabsSelector = menu.Selector, screensPresenter = menu.Presenter, backgroundController = menu.Background, gameplay = gameplay };
        // The seasons share this node below: it receives their locked popup and serves as their
        // container, so it has to exist before them.
        popups = new("Popups", Layout.Fill()) { buyEnergy, energyConsumption, playerLevel, settings, languages, quit, newEpisode, chestClaim };
        // Two separate buttons are built because one hangs in the village and the other on the
        // board, and a node has one parent. ChooseSeasons places the first, UnlockSeasons the
        // second.
        seasons = new()
        {
            lockedPopupInit = popups.With(new SeasonLockedPopupInit()),
            mainMenuButton = SeasonsBtnController.Build(Badge.Size).Get<SeasonsBtnController>()!,
            gameplayButton = SeasonsBtnController.Build(Badge.Size).Get<SeasonsBtnController>()!,
            overlayPopupsContainer = popups,
            gameState = gameplay.gameState,
        };
    }

    /// <summary>What links the features, when all of them have been created.</summary>
    Steps Creation => new()
    {
        { "Quiet", static () => OpenedPopupTracker.PretendOpened(true) },
        { "First tutorial", PrepareFirstTutorial },
        { "Seasons", ChooseSeasons },
        { "Level end", () => gameplay.orders.levelCompleted += CompleteLevel },
        { "Shortages", ExplainShortages },
        { "Chests", () => chestClaim.Init(null, null) },
        { "Hedgehog", CheerTheHedgehogUp },
        { "Windows", RegisterWindows },
    };

    /// <summary>What waits until the player can see something.</summary>
    Steps Opening => new()
    {
        { "Loading", WaitForLoader },
        { "Loading screen", static () => LoadingScreenPlayerID.instance?.Hide() },
        { "End of the quiet", static () => OpenedPopupTracker.PretendOpened(false) },
        { "Tabs", () => menu.Selector.Init(_ => screens.CallTabWindows(), static _ => { }) },
        { "Screens", screens.Init },
        { "Way home", () => gameplay.backButton.Init(GoHome) },
        { "Energy choice", () => screens.onGameplayScreenStateChanged += currencies.UpdateLayout },
        { "Windows at the start", static () => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart) },
        { "Started", static () => Dispatcher.SendSignal("application_started") },
        { "Orders of the day", InitChallengesTimer },
        { "First tutorial", OpenFirstField },
        { "Remote values", FlexValues.ForceUpdate },
    };

    /// <summary>
    /// Only assembles the tree. The seasons, the screens and the scene share the last node, and the
    /// scene's steps start from Created and Started.
    /// </summary>
    public static Node Build()
    {
        var scene = new MainScene();
        return new("MainScene")
        {
            new SceneSounds(),
            new Canvas(new(Theme.Width, Theme.Height)),
            scene.menu.Node,
            scene.gameplay.View,
            scene.popups,
            scene.currencies.Node,
            new Node("Tutorials", Layout.Fill()) { scene.tutorials },
            new Node("Alerts", Layout.Fill()) { new PoppingAlerts() },
            new Node("Links") { scene.seasons, scene.screens, scene },
        };
    }

    /// <summary>
    /// The first step makes the window tracker act as if a popup were open, and that lasts until
    /// Opening takes it back after the loading screen is hidden.
    /// </summary>
    protected override void Created() => Run(Creation.Run(Node));

    /// <summary>
    /// The tabs, the screens and the way home are set up before the AppStart trigger, and the first
    /// field opens after it. A step moved across that trigger changes what its windows find ready.
    /// </summary>
    protected override void Started() => Run(Opening.Run(Node));

    static IEnumerator<Wait> WaitForLoader()
    {
        // Holds up the rest of the opening until the loader reports that it is done; the loading
        // screen is hidden by the very next step.
        yield return Wait.Until(static () => ApplicationLoader.initialized);
    }
}
