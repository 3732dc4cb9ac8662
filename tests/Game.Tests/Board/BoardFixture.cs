using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

/// <summary>
/// A small board under the rules of the game. Boards are written as text, row by row: "vg1 . L:vg2 / B:fr1 (vg4) #" has
/// an item, a free cell, a locked item, a boxed one, one in a bubble and a hole.
/// </summary>
public abstract class BoardFixture : ContentFixture
{
    protected const string Season = "20";

    readonly Node bottom = new("Items", Layout.Fill());
    readonly Node top = new("Flying items", Layout.Fill());

    protected BoardFixture()
    {
        Remote.Send(("bubbled_drops_expiration_time", "60"));
        Pack.bubblesConfig.Init();
        Enter();
    }

    protected GameState Game { get; private set; } = null!;

    protected GoalsController Goals { get; private set; } = null!;

    /// <summary>The events raised by the rules, in order: "+vg2" for a new item, "merge" for a merge.</summary>
    protected List<string> Told { get; } = [];

    /// <summary>Leaves the game's scene and comes back to it, as after a restart.</summary>
    protected void Enter()
    {
        if (Game is not null)
        {
            Game.DestroyItemsFromField();
            Game.Node.Destroy();
            Host.Frames();
        }

        var pool = new ItemsPool();
        Game = new() { bubblesConfig = Pack.bubblesConfig, itemsPool = pool };
        Goals = new(Game);
        if (bottom.Parent is null) Stage.Root.Add(new Node("Board", Layout.Size(1242, 2208)) { bottom, top });
        Stage.Root.Add(new Node("Game") { new Node("Pool") { pool }, Game });
        Game.Init();
        Game.SetupSeasonsConfig(Pack.seasonsConfig, Pack);
        Game.Setup(bottom, top, () => { }, new(), Pack, Goals, new(), _ => { }, RewardsBox.GetMainFieldRewards);
        Game.itemAdded += item => Told.Add($"+{Write(item)}");
        Game.merge += () => Told.Add("merge");
    }

    /// <summary>Lays out cells without items, and loads what is saved for the field.</summary>
    protected void Load(int width, int height, string field = Season)
    {
        var cells = new Cell?[width, height];
        for (var x = 0; x < width; x++)
        {
            for (var y = 0; y < height; y++) cells[x, y] = BuildCell(x, y);
        }

        Game.SetCells(cells);
        Game.SetGameStateAndLoadField(field);
    }

    /// <summary>Starts a field from its text notation.</summary>
    protected void Begin(string board, string field = Season)
    {
        var rows = board.Split('/', StringSplitOptions.TrimEntries).Select(static row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        Load(rows[0].Length, rows.Length, field);
        for (var y = 0; y < rows.Length; y++)
        {
            for (var x = 0; x < rows[y].Length; x++)
            {
                if (rows[y][x] is "#") Game.cells[x, y] = null;
                else if (rows[y][x] is not ".") Put(rows[y][x], x, y);
            }
        }

        Told.Clear();
    }

    protected Item Put(string text, int x, int y)
    {
        var isBubble = text.StartsWith('(');
        var code = text.Trim('(', ')').Split(':')[^1];
        var item = text[..2] switch
        {
            "L:" => Item(code).CloneAsLocked(),
            "B:" => Item(code).CloneAsBoxed(),
            _ => Item(code),
        };
        return Game.AddItem(item.currentItemData, item.isLocked, Game.cells[x, y], false, bottom, isItBubble: isBubble)!;
    }

    protected Item At(int x, int y = 0) => Game.cells[x, y]?.item ?? throw new ArgumentException($"Nothing stands at {x}, {y}.");

    /// <summary>Drops an item on a cell.</summary>
    protected bool Drop(Int2 from, Int2 to) => Game.TryMerge(Game.cells[to.x, to.y], At(from.x, from.y));

    /// <summary>The board as text.</summary>
    protected string Read() => string.Join(" / ", Enumerable.Range(0, Game.cells.GetLength(1)).Select(y =>
        string.Join(' ', Enumerable.Range(0, Game.cells.GetLength(0)).Select(x => Game.cells[x, y] switch
        {
            null => "#",
            { item: { } item } => Write(item),
            _ => ".",
        }))));

    static string Write(Item item) => item switch
    {
        { isItBubble: true } => $"({item.GetItemCode()})",
        { isBoxed: true } => $"B:{item.GetItemCode()}",
        { isLocked: true } => $"L:{item.GetItemCode()}",
        _ => item.GetItemCode(),
    };

    Cell BuildCell(int x, int y)
    {
        var cell = Cell.Build(160);
        cell.Node.Position = new(160 * x, -160 * y);
        bottom.Parent!.Add(cell.Node);
        cell.SetupFields(top, bottom);
        cell.SetCoordinates(x, y);
        return cell;
    }
}
