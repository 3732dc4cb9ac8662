/*
 * Draws a board screen from fixed sample data, with no game behind it. Build stacks a hazy
 * village, the top bar, three orders, the field and the info bar. Board reads the table of things
 * cell by cell and leaves it to Thing to turn an entry into a node. Other scenes can use the
 * result as a backdrop, as the chest popups do.
 */
using Kestova.Engine;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>An early-game board: boxed items at the edge, locked items further in, and a few to merge.</summary>
public static class BoardScene
{
    const int Columns = 7, Rows = 9;
    const float Cell = 156, Gap = 10;

    /// <summary>
    /// Read row by row, 7 entries for each of the 9 rows. A trailing "-" marks a locked item, "+"
    /// the chosen one, and an empty string an empty cell. The length must stay a multiple of
    /// Columns that fits Rows, or the items run past the field.
    /// </summary>
    static readonly string[] things =
    [
        "📦", "📦", "📦", "📦", "📦", "📦", "📦",
        "📦", "📦", "🧈-", "📦", "📦", "📦", "📦",
        "📦", "🍞-", "🌾", "🍞", "", "🍅-", "📦",
        "🌱-", "🌱", "🧊", "🧊+", "🥚", "🌿", "🥐-",
        "🌱", "", "🧊", "🧺", "🥛", "", "🍅",
        "🌿-", "🌾", "🥛", "", "🥕", "🍞", "📦",
        "📦", "🧀", "", "☕", "🍯", "🧁-", "📦",
        "📦", "🌻-", "💧", "⚡", "🍓-", "📦", "📦",
        "📦", "📦", "📦", "🍪-", "📦", "📦", "📦",
    ];

    internal static Exhibit[] Exhibits => [new("Board", Build)];

    public static Node Build() => Build(isFull: false);

    /// <param name="isFull">Whether something lies in every cell.</param>
    public static Node Build(bool isFull) => new("Board", Layout.Fill())
    {
        Village.BuildHazy(),
        WidgetsScene.TopBar(),
        Orders(),
        Board(isFull),
        InfoBar(),
    };

    static Node Orders() => new("Orders", Layout.Top(216).Move(0, -194))
    {
        new Row { Spacing = 17 },
        Order("granny", ("🍞", 1, 1), ("🧈", 1, 1)),
        Order("farmer", ("🍅", 1, 2), ("🥕", 0, 1)),
        Order("cook", ("🥐", 0, 1)),
    };

    /// <summary>
    /// The card is ready when no wish falls short: granny has 1 of 1 twice and is ready, the farmer
    /// has 1 of 2 tomatoes and is not.
    /// </summary>
    internal static Node Order(string customer, params (string Picture, int Have, int Need)[] wishes) => new("Order", OrderCard.Room(wishes.Length))
    {
        new OrderCard(Stage.Current.Pictures[customer], [.. wishes.Select(static wish => Wish(wish, OrderCard.WishSize))])
        {
            IsReady = wishes.All(static wish => wish.Have >= wish.Need),
        },
    };

    internal static Node Wish((string Picture, int Have, int Need) wish, float size)
    {
        var cell = new RequiredItemCell(size, new(wish.Picture));
        cell.SetValue(wish.Have, wish.Need);
        return new("Wish", RequiredItemCell.Room(size)) { cell };
    }

    static Node Board(bool isFull)
    {
        // The last column needs no gap, and 26 is added on either side: 7 * 166 - 10 + 52 = 1204.
        var width = Columns * (Cell + Gap) - Gap + 52;
        var height = Rows * (Cell + Gap) - Gap + 52 + Surfaces.Board.EdgeHeight;
        // Cells and items are separate layers, so that the chosen frame, which is larger than its
        // cell, isn't covered by a neighbouring cell.
        var cells = new Node("Cells", Layout.Fill());
        var items = new Node("Items", Layout.Fill());
        for (var i = 0; i < things.Length; i++)
        {
            var (row, column) = Math.DivRem(i, Columns);
            // A full board gets a carrot wherever the table has an empty string.
            var thing = isFull && things[i] == "" ? "🥕" : things[i];
            // Counted from the top left corner, with y going down into the negative. Entry 9, the
            // locked butter, is row 1, column 2: x = 26 + 2 * 166 = 358, y = -26 - 166 = -192.
            var layout = Layout.At(0, 1, Cell, Cell).Move(26 + column * (Cell + Gap), -26 - row * (Cell + Gap));
            cells.Add(new Node("Cell", layout) { new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell) });
            // The frame is added before the item of the same cell, so that it lies behind it.
            if (thing.EndsWith('+'))
            {
                items.Add(new Node("Chosen", layout)
                {
                    new Node("Frame", Layout.Fill(-30)) { new Picture("chosen") { Touchable = false } },
                });
            }

            if (thing != "") items.Add(new Node("Place", layout) { Thing(thing) });
        }

        return new("Field", Layout.At(0.5f, 1, width, height).Move(0, -436)) { new Panel(Surfaces.Board), cells, items };
    }

    /// <summary>
    /// Takes a non-empty entry. The box is matched whole, the pattern cuts the "-" off a locked
    /// item, and a "+" is trimmed because Board has already drawn the frame for it.
    /// </summary>
    static Node Thing(string what)
    {
        var layout = Layout.Size(Cell * 0.8f, Cell * 0.8f);
        return what switch
        {
            "📦" => Items.Boxed(layout),
            [.. var picture, '-'] => Items.Locked(picture, layout),
            _ => Items.Free(what.TrimEnd('+'), layout),
        };
    }

    static Node InfoBar() => new("Info", Layout.Bottom(176, 40).Move(0, 34))
    {
        new Panel(Surfaces.Card),
        new Node("Picture", Layout.At(0, 0.5f, 126, 126).Move(26, 5)) { new Picture("🧊") },
        new Node("Name", Layout.At(0, 1, 660, 66).Move(182, -24)) { new Label(Theme.Heading, "Ice Block · Level 3") { Align = new(0, 0.5f) } },
        new Node("Hint", Layout.At(0, 1, 660, 50).Move(182, -92)) { new Label(Theme.Faint, "Merge two for the next level.") { Align = new(0, 0.5f) } },
        Buttons.Text("Sell 2 <sprite name=\"🪙\">", Surfaces.Go, Layout.At(1, 0.5f, 250, 112).Move(-30, 5), () => { }),
    };
}
