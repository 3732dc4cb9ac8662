using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>
/// The screen on which the player merges: the field before the hills, and places for all that belongs around it. It
/// brings the board and the rules together.
/// </summary>
public sealed class GameplayScene : Component
{
    /// <summary>The field stands a little lower than the middle, since the orders need more room than the information.</summary>
    const float Down = 8;

    /// <summary>How far the board's thick lower edge reaches down.</summary>
    const float BoardEdge = 18;

    const float TopBar = 154, BottomBar = BottomRow.Height + 24, BoxSize = 190;

    readonly ResourcesPack pack = ResourcesPack.instance;
    readonly EnergyConsumptionController energyConsumption = new();
    readonly Hedgehog hedgehog = new(Layout.At(1, 0.5f, 150, 150).Move(-20, 74));

    GameplayScene()
    {
        var itemsPool = new ItemsPool();
        var cellsPool = new BorersCellsPool();
        var selection = new Picture("chosen") { Touchable = false, On = false };
        var bottomField = Layer("Items");
        var topField = Layer("Carried items");
        var field = new Node("Field", Layout.Size(0, 0))
        {
            new Node("Cells", Layout.Size(0, 0)) { cellsPool },
            new Node("Selection", Layout.Size(216, 216)) { selection },
            bottomField,
        };
        var moving = new Node("Moving", Layout.Fill()) { field };
        var area = new Node("Area", Layout.Fill().Move(0, -Down));
        Above = new("Above the field", Layout.Top(200, 30)) { Orders, hedgehog.Node, rewardsBox.Node };
        var below = new Node("Below the field", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(-80, 200)))
        {
            Information,
            new Node("Bottom row", new(new(0, 0), new(1, 0), new(0.5f, 1), default, new(0, BottomRow.Height))) { bottomRow },
        };
        var group = new Group();
        var canvas = new CanvasGraphicRaycasterGroup(group);

        mascot = new(hedgehog);
        orders = new(this);
        gameState = new() { bubblesConfig = pack.bubblesConfig, itemsPool = itemsPool };
        goalsController = new(gameState);
        var constructor = new GameBoardConstructor
        {
            baseAnchor = area,
            widgetsZone = Above,
            infoZone = below,
            parentFieldObject = moving,
            field = field,
            topField = topField,
            bottomField = bottomField,
            canvas = canvas,
            pool = cellsPool,
            topBarSize = TopBar,
            bottomBarSize = BottomBar,
        };
        fieldWidgets = new(new(), constructor.widgetsContainerView);
        board = new() { constructor = constructor, selection = selection };
        View = new("Gameplay", Layout.Fill())
        {
            group,
            canvas,
            new Node("Waiting items") { itemsPool },
            area,
            moving,
            new Node("Around the field", new(new(0.5f, 0), new(0.5f, 1), new(0.5f), default, default)) { new AtMost(Theme.Width), Above, below },
            topField,
            new Node("Effects", Layout.Size(0, 0)) { new Group { BlocksInput = false }, new FXManager(), Wave },
            new Node("Popups", Layout.Fill()) { new BoardInformation(this), orders, new BoardInventory(this) },
            new Node("Introductions", Layout.Fill()) { new ContainerIntroductions(this) },
            new Node("Rules") { mascot, constructor, gameState, board, this },
        };
    }

    /// <summary>The whole screen. What the scene does stands in it last, so that it finds all the rest ready.</summary>
    public Node View { get; }

    public GameBoard board { get; }

    public GameState gameState { get; }

    public GoalsController goalsController { get; }

    /// <summary>Where running events put their widgets.</summary>
    public FieldWidgetsManager fieldWidgets { get; }

    public BoardOrders orders { get; }

    public ReceivedItemsController receivedItemsController { get; } = new();

    public UndoManager undoManager { get; private set; } = null!;

    /// <summary>The place of the orders, above the field.</summary>
    public Node Orders { get; } = new("Orders", Layout.Fill(0, 0, BoxSize + 20, 0));

    /// <summary>Holds what the player has won, to the right of the orders that bring it.</summary>
    public RewardsBox rewardsBox { get; } = RewardsBox.Build(Layout.At(1, 0.5f, BoxSize, BoxSize));

    /// <summary>The hedgehog who guards the box, and lives through everything with the player.</summary>
    public MascotAnimation mascot { get; }

    /// <summary>The place of what is said about the selected item, below the field.</summary>
    public Node Information { get; } = new("Information", Layout.Fill(0, BoardEdge, 0, 0));

    /// <summary>The way home and the inventory, along the lower edge of the screen.</summary>
    public BottomRow bottomRow { get; } = new();

    public UIGameplayBackButton backButton => bottomRow.backButton;

    public InventorySmall inventorySmall => bottomRow.inventorySmall;

    public InventoryPopup inventoryPopup { get; } = new();

    Node Above { get; }

    BoosterWaveAnimation Wave { get; } = new();

    /// <summary>Builds the screen. It needs the game's content, profile and currencies.</summary>
    public static GameplayScene Build() => new();

    /// <summary>Puts the field of a season onto the board, which doesn't come into sight by that.</summary>
    public void ShowSeason(Season season)
    {
        if (season.Field is not { } field)
        {
            DebugEx.LogError(LogModule.GameState, "The season has no field to play on.");
            return;
        }

        gameState.SelectSeason(season);
        GameplayInterfaceManager.seasonFieldGroup = field.fieldGroup;
        GameplayInterfaceManager.SwitchToMain();
        board.LoadLevel(field);
        goalsController.SetCurrentGoals(gameState.GetGoals());
        goalsController.UpdateGoals(true);
        rewardsBox.SetupCurrentFieldGroup(field.fieldGroup);
        rewardsBox.FieldLock(false);
        mascot.SetLockRewardAnimation(false);
        mascot.SetActiveRewardAnimation(rewardsBox.hasRewardForCurrentField);
    }

    /// <summary>Brings the field into sight. Nobody takes anything from it before it has arrived, so that a tutorial finds it as it was made.</summary>
    public void Open(Action? onShown = null)
    {
        energyConsumption.Initialize();
        mascot.Show();
        backButton.On = true;
        bottomRow.HasButtons = ProfileStorage.numLevels > 1;
        orders.SetWindowsShown(true);
        board.SetInputLock(true, skipKillTweens: true);
        fieldWidgets.OnGameFieldLoaded(GameplayInterfaceManager.currentFieldGroup);
        board.StartGame(() =>
        {
            board.SetInputLock(false, skipKillTweens: true);
            onShown?.Invoke();
        });
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
    }

    /// <summary>Takes the screen away and shows what lies behind it.</summary>
    public void Close(Action? onHidden = null)
    {
        backButton.On = false;
        orders.SetWindowsShown(false);
        board.ClearSuggestedMerge();
        board.SetInputLock(true, skipKillTweens: true);
        board.HideField(() =>
        {
            mascot.Hide();
            onHidden?.Invoke();
        });
    }

    /// <summary>Sells an item; <see cref="Undo"/> brings it back.</summary>
    public void Sell(Item item)
    {
        board.ClearSuggestedMerge();
        undoManager.Save(item.Cell);
        board.UnselectCurrentItem();
        board.HideSelection(resetItem: true);
        goalsController.UpdateGoals(false);
        board.UpdateMergeHelper();
    }

    public void Undo()
    {
        if (undoManager.Restore() is not { item: { } item } cell) return;
        board.SelectCell(cell);
        goalsController.UpdateGoals(false);
        board.UpdateMergeHelper();
        board.UnselectCurrentItem();
        item.Select(false, default);
    }

    protected override void Created()
    {
        pack.bubblesConfig.Init();
        DiscountManager.Init(static () => GameState.CurrentLevel?.levelNum ?? 0);
        gameState.Init();
        gameState.SetupSeasonsConfig(pack.seasonsConfig, pack);
        receivedItemsController.Load();
        board.Init(gameState, receivedItemsController, goalsController, pack, null, new StarsChest(), RewardsBox.GetMainFieldRewards);
        undoManager = new(gameState, goalsController);
        rewardsBox.dropItem += gameState.DropRewardsItem;
        mascot.Init(ProfileStorage.numEnergy);
        rewardsBox.onRewardBoxStateChanged += mascot.SetActiveRewardAnimation;
        rewardsBox.Init(gameState.GetFreeCell, () => mascot.IsShown || FTUEManager.hasActiveFtue);
        mascot.onVisibilityChanged += rewardsBox.RefreshMascotButton;
        gameState.OnFieldSpeedupBoosterStarted += RunWave;
        OpenedPopupTracker.lockGameBoard = (isLocked, isTransparent) => board.SetInputLock(isLocked, isTransparent);
        Stage.Screen.Resized += IPhoneXScale.Select;
    }

    protected override void Destroyed() => Stage.Screen.Resized -= IPhoneXScale.Select;

    /// <summary>What stands or flies here is touched through its cell.</summary>
    static Node Layer(string name) => new(name, Layout.Size(0, 0)) { new Group { BlocksInput = false } };

    /// <summary>Nobody may move anything until the wave has reached what it speeds up.</summary>
    void RunWave(List<IBoosterSpeedup> containers, Cell?[,] cells, Int2 start, float delay)
    {
        board.SetInputLock(true, skipKillTweens: true);
        Motions.After(delay, () => Wave.StartAnimation(cells, start, () =>
        {
            foreach (var container in containers) container.UnpauseChargeTimers(false);
            board.SetInputLock(false, skipKillTweens: true);
        })).Of(Node);
    }
}
