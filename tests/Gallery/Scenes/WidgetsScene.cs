/*
 * Lays out one page of widgets with fixed sample values, so that their looks can be compared side
 * by side. Build stacks a village backdrop, the top bar, a panel with the rows and the tab bar.
 * Rows is a column whose entries come mostly from the Row, Cell and Plate helpers, and these put
 * their background or layout in before the content. Sizes are fixed numbers, so a new widget has
 * to be fitted in by hand.
 */
using Kestova.Engine;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Every widget in each of its states.</summary>
static class WidgetsScene
{
    public static Exhibit[] Exhibits => [new("Widgets", Build)];

    /// <summary>
    /// Children added later lie above earlier ones, so the backdrop comes first and the panel
    /// precedes the rows. The page's upper margin of 190 equals the height of the top bar.
    /// </summary>
    public static Node Build() => new("Widgets", Layout.Fill())
    {
        Village.BuildHazy(),
        TopBar(),
        new Node("Page", Layout.Fill(24, 190, 24, 250)) { new Panel(Surfaces.Popup), Rows() },
        new Node("Tabs", Layout.Bottom(TabBar.Height)) { new TabBar(("🛒", "Shop"), ("📖", "Album"), ("🏠", "Home"), ("friends", "Friends"), ("🧰", "Jobs")) },
    };

    /// <summary>
    /// The counters are placed by hand at 242, 579 and 916, which is 337 apart: 298 of width and a
    /// gap of 39. Widening one means moving those after it.
    /// </summary>
    internal static Node TopBar() => new("Top bar", Layout.Top(190))
    {
        new Node("Level", Layout.At(0, 0.5f, 156, 112).Move(36, 0)) { new LevelStar { Level = 12 } },
        new Node("Energy", Layout.At(0, 0.5f, 298, 90).Move(242, 0)) { new Counter("energy", () => { }) { Amount = 84 } },
        new Node("Coins", Layout.At(0, 0.5f, 298, 90).Move(579, 0)) { new Counter("🪙", () => { }) { Amount = 1250 } },
        new Node("Gems", Layout.At(0, 0.5f, 298, 90).Move(916, 0)) { new Counter("💎", () => { }) { Amount = 135 } },
    };

    /// <summary>
    /// The eight entries are 1238 high together, and seven gaps of 52 add 364, so the column takes
    /// 1602. Another row needs its own height plus 52.
    /// </summary>
    static Node Rows() => new("Rows", Layout.Fill(20, 30, 20, 40))
    {
        new Column { Spacing = 52, Align = new(0.5f, 1) },
        Ribbon.Build("Title ribbon", Layout.Size(860, 182)),
        Row(116,
            Buttons.Text("Go", Surfaces.Go, Layout.Size(200, 112), () => { }),
            Buttons.Text("Other", Surfaces.Other, Layout.Size(220, 112), () => { }),
            Buttons.Text("Paid", Surfaces.Paid, Layout.Size(200, 112), () => { }),
            Buttons.Text("Idle", Surfaces.Idle, Layout.Size(200, 112), () => { }),
            Buttons.Close(Layout.Size(108, 112), () => { })),
        Row(210,
            new Node("Badge", Badge.Size) { new Badge("🎡") { Caption = "02:14:09", HasNews = true } },
            new Node("Badge", Badge.Size) { new Badge("🐷") { Caption = "480", HasNews = false } },
            RedDot.Build(Layout.Size(46, 46)),
            new Node("Level", Layout.Size(156, 112)) { new LevelStar { Level = 7 } },
            new Node("Bubble", Layout.Size(380, 146)) { new SpeechBubble("Order ready!", 0.2f) }),
        Row(90, 56,
            new Node("Counter", Layout.Size(298, 90)) { new Counter("energy", () => { }) },
            new Node("Counter", Layout.Size(298, 90)) { new Counter("🪙", () => { }) { Amount = 1_250_000 } },
            new Node("Counter", Layout.Size(298, 90)) { new Counter("💎", () => { }) { Amount = 12_500 } }),
        Row(54,
            new Node("Progress", Layout.Size(250, 54)) { new ProgressBar { Text = "0/4" } },
            new Node("Progress", Layout.Size(250, 54)) { new ProgressBar { Value = 0.02f } },
            new Node("Progress", Layout.Size(250, 54)) { new ProgressBar { Value = 0.5f, Text = "2/4" } },
            new Node("Progress", Layout.Size(250, 54)) { new ProgressBar { Value = 1, Text = "Full" } }),
        Row(156,
            Cell(Surfaces.LightCell, Items.Free("🍞", Layout.Size(125, 125))),
            Cell(Surfaces.DarkCell, Items.Locked("🍅", Layout.Size(125, 125))),
            Cell(Surfaces.LightCell, Items.Boxed(Layout.Size(125, 125))),
            Cell(Surfaces.DarkCell, Items.Free("🧊", Layout.Size(125, 125)), new Node("Chosen", Layout.Fill(-30)) { new Picture("chosen") }),
            RewardIcon.Build("⭐", 20, Layout.Size(110, 130)),
            RewardIcon.Build("💎", 5, Layout.Size(110, 130))),
        Row(210,
            BoardScene.Order("granny", ("🍞", 1, 1), ("🧈", 1, 1)),
            BoardScene.Order("farmer", ("🍅", 2, 2), ("🥕", 0, 1))),
        Row(220,
            Plate("Card", Surfaces.Card),
            Plate("Ready", Surfaces.ReadyCard),
            Plate("Popup", Surfaces.Popup),
            Plate("Board", Surfaces.Board)),
    };

    static Node Row(float height, params Node[] widgets) => Row(height, 26, widgets);

    /// <summary>
    /// Nothing here fits the widgets to the fixed width of 1130. Four plates of 250 with three gaps
    /// of 26 already take 1078, so a fifth would not fit.
    /// </summary>
    static Node Row(float height, float spacing, params Node[] widgets)
    {
        var row = new Node("Row", Layout.Size(1130, height)) { new Row { Spacing = spacing } };
        foreach (var widget in widgets) row.Add(widget);
        return row;
    }

    /// <summary>
    /// The panel goes in first, so the content lies above it, in the order given. Content may reach
    /// past the cell: the "Chosen" picture has a margin of -30, which makes it 216 wide in a cell
    /// of 156.
    /// </summary>
    static Node Cell(PanelStyle surface, params Node[] content)
    {
        var cell = new Node("Cell", Layout.Size(156, 156)) { new Panel(surface) };
        foreach (var node in content) cell.Add(node);
        return cell;
    }

    static Node Plate(string name, PanelStyle surface) => new("Plate", Layout.Size(250, 200))
    {
        new Panel(surface),
        new Node("Name", Layout.Fill(20)) { new Label(Theme.Body, name) },
    };
}
