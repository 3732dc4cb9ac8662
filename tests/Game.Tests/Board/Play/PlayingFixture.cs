using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A board that is played with simulated touches.</summary>
public abstract class PlayingFixture : GameFixture
{
    protected PlayingFixture(bool keepsData = false) : base(keepsData) => Start();

    protected GameplayScene Scene { get; private set; } = null!;

    protected GameBoard Board => Scene.board;

    protected Cell this[int x, int y] => Board.GetCells()[x, y] ?? throw new InvalidOperationException($"There is a hole at {x};{y}.");

    /// <summary>What stands on the board, row by row: "." is free, "L:" stands before a locked item and "B:" before a boxed one.</summary>
    protected string Items => string.Join(" / ", Enumerable.Range(0, Board.GetCells().GetLength(1)).Select(y =>
        string.Join(" ", Enumerable.Range(0, Board.GetCells().GetLength(0)).Select(x => Name(Board.GetCells()[x, y])))));

    /// <summary>Builds the screen as the game does when it has loaded, without a field.</summary>
    protected void Start()
    {
        LoadGame();
        ChangeContent(Config.ResourcesPack.instance);
        Scene = GameplayScene.Build();
        Stage.Root.Add(new Node("Screen") { new Canvas(new(Theme.Width, Theme.Height)), Scene.View, Scene.itemInformation.Popup });

        // The celebration between levels needs the village, so it is skipped here.
        Scene.orders.levelCompleted += doubleReward => Scene.orders.CompleteLevel(doubleReward);
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
    }

    /// <summary>Adds to the game's content what a test needs besides.</summary>
    protected virtual void ChangeContent(Config.ResourcesPack pack)
    {
    }

    /// <summary>Opens the field that the player is to play on.</summary>
    protected void OpenSeason()
    {
        Scene.ShowSeason(Progress.GameState.currentSeason);
        Scene.Open();
    }

    /// <summary>Opens a new field, written like <see cref="Items"/>; "#" is a hole.</summary>
    protected void Open(string field)
    {
        Show(field);
        Host.Wait(1);
    }

    /// <summary>Like <see cref="Open"/>, but doesn't wait for the field to appear.</summary>
    protected void Show(string field)
    {
        var rows = field.Split('/', StringSplitOptions.TrimEntries).Select(static row => row.Split(' ')).ToArray();
        var data = new FieldData
        {
            size = new() { x = rows[0].Length, y = rows.Length },
            fieldGroup = FieldGroup.CreateSeasons(0),
            tiles = [.. rows.SelectMany(static row => row).Select(Tile)],
        };
        Config.ResourcesPack.instance.FillExtraItemsToCreate(data);
        Board.LoadLevel(data);
        Board.StartGame();
    }

    protected void Drag(Cell from, Cell to)
    {
        Host.Drag(from.Node, to.Node);
        Host.Wait(1);
    }

    protected void Tap(Cell cell) => Host.Tap(cell.Node);

    protected Vector2 PointOf(Cell cell) => PointOf(cell.Node);

    protected Vector2 PointOf(Node node) => Host.PointOf(node);

    static FieldData.FieldTileData Tile(string name) => new()
    {
        isHole = name == "#",
        itemTileData = name is "#" or "." ? null : new()
        {
            itemCode = name.Split(':')[^1],
            isLocked = name.StartsWith("L:", StringComparison.Ordinal),
            isBoxed = name.StartsWith("B:", StringComparison.Ordinal),
        },
    };

    static string Name(Cell? cell) => cell switch
    {
        null => "#",
        { item: null } => ".",
        { item: { isBoxed: true } item } => $"B:{item.GetItemCode()}",
        { item: { isLocked: true } item } => $"L:{item.GetItemCode()}",
        { item: { } item } => item.GetItemCode(),
    };
}
