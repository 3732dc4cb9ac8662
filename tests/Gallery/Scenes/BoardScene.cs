using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The board as a player meets it early on: parcels around, locked things between, a few to merge.</summary>
public static class BoardScene
{
    const int Columns = 7, Rows = 9;
    const float Cell = 156, Gap = 10;

    static readonly string[] things =
    [
        "📦", "📦", "📦", "📦", "📦", "📦", "📦",
        "📦", "📦", "🧈-", "📦", "📦", "📦", "📦",
        "📦", "🍞-", "🌾", "🍞", "", "🍅-", "📦",
        "🌱-", "🌱", "🧊", "🧊", "🥚", "🌿", "🥐-",
        "🌱", "", "🧊", "🧺", "🥛", "", "🍅",
        "🌿-", "🌾", "🥛", "", "🥕", "🍞", "📦",
        "📦", "🧀", "", "☕", "🍯", "🧁-", "📦",
        "📦", "🌻-", "💧", "⚡", "🍓-", "📦", "📦",
        "📦", "📦", "📦", "🍪-", "📦", "📦", "📦",
    ];

    public static Node Build() => new("Board", Layout.Fill())
    {
        Backdrop(),
        TopBar(),
        Orders(),
        Board(),
        InfoBar(),
    };

    static Node Backdrop() => new("Backdrop", Layout.Fill())
    {
        new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
    };

    static Node TopBar() => new("Top bar", Layout.Top(190))
    {
        new Node("Level", Layout.At(0, 0.5f, 170, 120).Move(40, 0))
        {
            new Panel(Surfaces.Other),
            new Node("Star", Layout.Size(130, 130).Move(0, 8)) { new Picture("⭐") },
            new Node("Number", Layout.Size(110, 60).Move(0, 2)) { new Label(Theme.OnColor(50, Surfaces.Paid), "12") },
        },
        Widgets.Counter("⚡", new Label(Theme.Number, "84"), Layout.At(0, 0.5f, 290, 90).Move(250, 0), () => { }),
        Widgets.Counter("🪙", new Label(Theme.Number, "1 250"), Layout.At(0, 0.5f, 290, 90).Move(580, 0), () => { }),
        Widgets.Counter("💎", new Label(Theme.Number, "135"), Layout.At(0, 0.5f, 290, 90).Move(910, 0), () => { }),
    };

    static Node Orders() => new("Orders", Layout.Top(220).Move(0, -195))
    {
        new Row { Spacing = 16, Padding = new(30, 0), Align = new(0, 0.5f) },
        Order("👵", true, ("🍞", "1/1"), ("🧈", "1/1")),
        Order("🧑‍🌾", false, ("🍅", "1/2"), ("🥕", "0/1")),
        Order("🧑‍🍳", false, ("🥐", "0/1")),
    };

    static Node Order(string customer, bool isReady, params (string Item, string Count)[] wishes)
    {
        var order = new Node("Order", Layout.Size(390, 216))
        {
            new Panel(isReady ? Surfaces.ReadyCard : Surfaces.Card),
            new Node("Customer", Layout.At(0, 1, 130, 130).Move(14, -22)) { new Picture(customer) },
        };
        for (var i = 0; i < wishes.Length; i++)
        {
            order.Add(new Node("Wish", Layout.At(0, 1, 106, 106).Move(150 + i * 118, -24))
            {
                new Panel(Surfaces.LightCell),
                Widgets.Item(wishes[i].Item, Layout.Size(90, 90)),
                new Node("Count", Layout.Bottom(50).Move(0, -56)) { new Label(isReady ? Theme.Small with { Color = Theme.Good } : Theme.Small, wishes[i].Count) },
            });
        }

        return order;
    }

    static Node Board()
    {
        var width = Columns * (Cell + Gap) + 50;
        var height = Rows * (Cell + Gap) + 66;
        var board = new Node("Field", Layout.At(0.5f, 1, width, height).Move(0, -440)) { new Panel(Surfaces.Board) };
        for (var i = 0; i < things.Length; i++)
        {
            var (row, column) = Math.DivRem(i, Columns);
            var cell = new Node("Cell", Layout.At(0, 1, Cell, Cell).Move(30 + column * (Cell + Gap), -28 - row * (Cell + Gap)))
            {
                new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell),
            };
            if (things[i] != "") cell.Add(Thing(things[i]));
            board.Add(cell);
        }

        return board;
    }

    static Node Thing(string what)
    {
        var isLocked = what.EndsWith('-');
        var item = Widgets.Item(what.TrimEnd('-'), Layout.Size(Cell * 0.8f, Cell * 0.8f));
        if (!isLocked) return item;
        var picture = item.GetBelow<Picture>()!;
        picture.IsGrey = true;
        picture.Alpha = 0.6f;
        item.Add(new Node("Lock", Layout.At(1, 0, 50, 50)) { new Picture("🔒") });
        return item;
    }

    static Node InfoBar() => new("Info", Layout.Bottom(170, 40).Move(0, 40))
    {
        new Panel(Surfaces.Card),
        new Node("Picture", Layout.At(0, 0.5f, 126, 126).Move(24, 4)) { new Picture("🧊") },
        new Node("Name", Layout.At(0, 1, 660, 60).Move(180, -26)) { new Label(Theme.Heading, "Ice Block · Level 3") { Align = new(0, 0.5f) } },
        new Node("Hint", Layout.At(0, 1, 660, 50).Move(180, -88)) { new Label(Theme.Faint, "Merge two for the next level.") { Align = new(0, 0.5f) } },
        Widgets.TextButton("Sell 2 <sprite name=\"🪙\">", Surfaces.Go, Layout.At(1, 0.5f, 230, 116).Move(-28, 4), () => { }),
    };
}
