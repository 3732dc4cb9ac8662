using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The gameplay screen: the background, the field and the areas around it. It connects the board to the rules.</summary>
public sealed class GameplayScene : Component
{
    /// <summary>The field's offset below the center, since the orders need more room than the information panel.</summary>
    const float Down = 8;

    /// <summary>How far the board's thick lower edge reaches down.</summary>
    const float BoardEdge = 18;

    const float TopBar = 154, BottomBar = BottomRow.Height + 24, BoxSize = 190;

    readonly ResourcesPack pack = ResourcesPack.instance;
    readonly EnergyConsumptionController energyConsumption = new();
    readonly Hedgehog hedgehog = new(Layout.At(1, 0.5f, 150, 150).Move(-20, 46));

    GameplayScene(InterfaceLocks locks)
    {
        this.locks = locks;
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
        itemInformation = new(this);
        introductions = new(this);
        boardRewards = new(this);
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
            new Node("Around the field", new(new(0.5f, 0), new(0.5f, 1), new(0.5f), default, default)) { new MaxWidth(Theme.Width), Above, below },
            topField,
            new Node("Effects", Layout.Size(0, 0)) { new Group { BlocksInput = false }, new FXManager(), new BoosterWave(this) },
            new Node("Popups", Layout.Fill()) { itemInformation, orders, new BoardInventory(this) },
            new Node("Introductions", Layout.Fill()) { introductions },
            new Node("Rules") { mascot, constructor, gameState, board, this, boardRewards },
        };
    }

    /// <summary>The whole screen. The scene itself comes after its views, so that they are created when it is.</summary>
    public Node View { get; }

    public GameBoard board { get; }

    public GameState gameState { get; }

    public GoalsController goalsController { get; }

    /// <summary>Where running events put their widgets.</summary>
    public FieldWidgetsManager fieldWidgets { get; }

    public BoardOrders orders { get; }

    public ReceivedItemsController receivedItemsController { get; } = new();

    public StarsChest starsChest { get; } = new();

    public InterfaceLocks locks { get; }

    public BoardInformation itemInformation { get; }

    public ContainerIntroductions introductions { get; }

    public BoardRewardsBox boardRewards { get; }

    /// <summary>The area for the orders, above the field.</summary>
    public Node Orders { get; } = new("Orders", Layout.Fill(0, 0, BoxSize + 20, 0));

    /// <summary>The rewards box, to the right of the orders.</summary>
    public RewardsBox rewardsBox { get; } = RewardsBox.Build(Layout.At(1, 0.5f, BoxSize, BoxSize));

    /// <summary>The hedgehog who guards the box, and reacts to what the player does.</summary>
    public MascotAnimation mascot { get; }

    /// <summary>The area for the selected item's information, below the field.</summary>
    public Node Information { get; } = new("Information", Layout.Fill(0, BoardEdge, 0, 0));

    /// <summary>The back button and the inventory, along the lower edge of the screen.</summary>
    public BottomRow bottomRow { get; } = new();

    public UIGameplayBackButton backButton => bottomRow.backButton;

    public InventorySmall inventorySmall => bottomRow.inventorySmall;

    public InventoryPopup inventoryPopup { get; } = new();

    Node Above { get; }

    /// <summary>Builds the screen. It needs the game's content, profile and currencies.</summary>
    public static GameplayScene Build(InterfaceLocks? locks = null) => new(locks ?? new());

    /// <summary>Puts the field of a season onto the board, without showing the board.</summary>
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
        boardRewards.SetField(field.fieldGroup);
    }

    /// <summary>Shows the field. Input stays locked until it has arrived, so that a tutorial finds it unchanged.</summary>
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
            board.SetInputLock(OpenedPopupTracker.anyPopupsOpened, skipKillTweens: true);
            gameState.UpdateChestsReminderAnimation();
            onShown?.Invoke();
        });
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
    }

    /// <summary>Hides the field and puts its items away, so that no bubble runs out unseen.</summary>
    public void Close(Action? onHidden = null)
    {
        backButton.On = false;
        itemInformation.Panel.SetNothingState();
        orders.SetWindowsShown(false);
        board.ClearSuggestedMerge();
        board.SetInputLock(true, skipKillTweens: true);
        board.HideField(() =>
        {
            // A popup of this screen that stayed open could be neither seen nor left, and the information would cover the village.
            FramedPopup.CloseAll(View);
            itemInformation.Popup.Hide();
            gameState.ReturnToPoolFieldsItems();
            mascot.Hide();
            onHidden?.Invoke();
        });
    }

    protected override void Created()
    {
        pack.bubblesConfig.Init();
        DiscountManager.Init(static () => GameState.CurrentLevel?.levelNum ?? 0);
        gameState.Init();
        gameState.SetupSeasonsConfig(pack.seasonsConfig, pack);
        receivedItemsController.Load();
        board.Init(gameState, receivedItemsController, goalsController, pack, starsChest, RewardsBox.GetMainFieldRewards);
        locks.Add(LockUIFlags.BackButton, isLocked => backButton.interactable = !isLocked);
        OpenedPopupTracker.lockGameBoard = (isLocked, isTransparent) => board.SetInputLock(isLocked, isTransparent);
        Stage.Screen.Resized += IPhoneXScale.Select;
    }

    protected override void Destroyed() => Stage.Screen.Resized -= IPhoneXScale.Select;

    /// <summary>Items take no input themselves; their cells do.</summary>
    static Node Layer(string name) => new(name, Layout.Size(0, 0)) { new Group { BlocksInput = false } };
}
