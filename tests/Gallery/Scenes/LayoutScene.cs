/*
 * Puts rows, columns, grids, fitted plates, anchors, rotations and mirrored pictures on one page.
 * Build stacks the cards in a column, and Card sets the samples side by side under a title. Each
 * sample is a room built by its own method, and most rooms are 360 wide so that three fit on a
 * card. The samples share the palette in colors and the plain look that Flat gives.
 */
using System.Numerics;
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Layouts and transforms, arranged so that a mistake is easy to see.</summary>
static class LayoutScene
{
    /// <summary>
    /// Steps takes one plate from each entry, and Cells repeats the four entries over its four
    /// columns.
    /// </summary>
    static readonly PanelStyle[] colors = [Surfaces.Close, Surfaces.Paid, Surfaces.Go, Surfaces.Other];

    public static Exhibit[] Exhibits => [new("Layout", Build)];

    public static Node Build() => new("Layout", Layout.Fill())
    {
        new Panel(new() { Top = "#CDEBFB", Bottom = "#9FD0A0" }),
        new Column { Padding = new(30), Spacing = 24 },
        Card(
            "Rows: lower left, middle, upper right",
            330,
            Steps(new Row { Spacing = 10, Align = new(0, 0) }),
            Steps(new Row { Spacing = 10 }),
            Steps(new Row { Spacing = 10, Align = new(1, 1) })),
        Card(
            "Columns: upper left, middle, lower right",
            330,
            Steps(new Column { Spacing = 10, Align = new(0, 1) }),
            Steps(new Column { Spacing = 10 }),
            Steps(new Column { Spacing = 10, Align = new(1, 0) })),
        Card("Grids: the last row aligns like the whole", 330, Cells(0), Cells(0.5f), Cells(1)),
        Card("Plates that fit their words", 230, Words()),
        Card("Anchors, turns and mirrors", 560, Anchors(), Clock(), Reflection()),
    };

    static Node Card(string title, float height, params Node[] samples)
    {
        // The samples begin 74 below the card's top, just clear of the title, which is 60 high and
        // moved down by 12.
        var row = new Node("Samples", Layout.Fill(20, 74, 20, 26)) { new Row { Spacing = 20 } };
        foreach (var sample in samples) row.Add(sample);
        return new Node("Card", Layout.Top(height, 30))
        {
            new Panel(Surfaces.Card),
            new Node("Title", Layout.Top(60, 30).Move(0, -12)) { new Label(Theme.Small, title) { Align = new(0, 0.5f) } },
            row,
        };
    }

    /// <summary>Four panels, each larger than the one before.</summary>
    static Node Steps(Arrangement arrangement)
    {
        var room = new Node("Room", Layout.Left(360)) { new Panel(Surfaces.LightCell), arrangement };
        // The sizes run 36 by 30, 50 by 39, 64 by 48 and 78 by 57. Since both sides grow, a wrong
        // alignment shows in a row as well as in a column.
        for (var i = 0; i < colors.Length; i++) room.Add(new Node("Plate", Layout.Size(36 + i * 14, 30 + i * 9)) { new Panel(Flat(colors[i])) });
        return room;
    }

    /// <summary>
    /// Ten cells in four columns leave two for the last row. A full row is 4 * 70 + 3 * 8 = 304
    /// wide and the last one 148, so it is shifted by 0, 78 or 156 for an align of 0, 0.5 or 1.
    /// </summary>
    static Node Cells(float align)
    {
        var room = new Node("Room", Layout.Left(360)) { new Panel(Surfaces.LightCell), new Grid(4, new(70, 60)) { Spacing = 8, Align = new(align, 0.5f) } };
        // As i % 4 matches the number of columns, each column keeps one colour, and a cell in the
        // wrong column stands out.
        for (var i = 0; i < 10; i++) room.Add(new Node("Cell") { new Panel(Flat(colors[i % 4])), new Label(Theme.OnColor(36, colors[i % 4]), $"{i + 1}") });
        return room;
    }

    /// <summary>
    /// Sizes flow from the inside out: the label sizes its node, the padded row around it sizes the
    /// plate, and the plates size the room. Every level needs its own Fit for this.
    /// </summary>
    static Node Words()
    {
        var row = new Node("Room") { new Row { Spacing = 24 }, new Fit() };
        foreach (var words in (string[])["Egg", "Two eggs", "A whole basket"])
        {
            row.Add(new Node("Plate")
            {
                new Panel(Surfaces.Other),
                new Row { Padding = new(30, 14, 30, 26) },
                new Fit(),
                new Node("Words") { new Label(Theme.OnColor(46, Surfaces.Other), words), new Fit() },
            });
        }

        return row;
    }

    /// <summary>A strip along each edge, a panel in each corner and one in the centre.</summary>
    static Node Anchors()
    {
        // The strips keep 80 from the ends of their edges, while the corner panels are 64 wide, so
        // a gap of 16 stays between them.
        var room = new Node("Room", Layout.Left(360))
        {
            new Panel(Surfaces.LightCell),
            new Node("Top", Layout.Top(20, 80)) { new Panel(Flat(Surfaces.Go)) },
            new Node("Bottom", Layout.Bottom(20, 80)) { new Panel(Flat(Surfaces.Go)) },
            new Node("Left", Layout.Left(20, 80)) { new Panel(Flat(Surfaces.Go)) },
            new Node("Right", Layout.Right(20, 80)) { new Panel(Flat(Surfaces.Go)) },
        };
        // The pairs are fractions of the room with y pointing up: (0, 0) is the lower left corner
        // and (1, 1) the upper right.
        foreach (var (x, y) in ((float, float)[])[(0, 0), (0, 1), (1, 0), (1, 1), (0.5f, 0.5f)])
        {
            room.Add(new Node("Corner", Layout.At(x, y, 64, 64)) { new Panel(Flat(Surfaces.Close)) });
        }

        return room;
    }

    /// <summary>Twelve hands that turn around one point, with numbers that stay upright.</summary>
    static Node Clock()
    {
        var room = new Node("Room", Layout.Left(360)) { new Panel(Surfaces.LightCell) };
        for (var hour = 1; hour <= 12; hour++)
        {
            // Anchored to the upper end of the hand and pivoted at its own centre, so that it
            // turns on the spot.
            var number = new Node("Number", Layout.At(0.5f, 1, 58, 58).WithPivot(0.5f, 0.5f))
            {
                new Panel(Flat(Surfaces.Other)),
                new Label(Theme.OnColor(32, Surfaces.Other), $"{hour}"),
            };
            // The pivot at the lower end keeps all hands on one point. The number takes the
            // opposite angle and cancels its parent's: at hour 3 the hand has -90 and the number
            // 90, which leaves 0.
            var hand = new Node("Hand", Layout.Size(8, 165) with { Pivot = new(0.5f, 0) }) { new Panel(Flat(Surfaces.Paid)), number };
            (hand.Rotation, number.Rotation) = (-30 * hour, 30 * hour);
            room.Add(hand);
        }

        return room;
    }

    /// <summary>Two figures facing each other, and both flipped vertically as a reflection.</summary>
    static Node Reflection()
    {
        // Lowering the upper anchor to 0.5 confines the water to the lower half of the room.
        var water = new Node("Water", Layout.Fill() with { AnchorMax = new(1, 0.5f) })
        {
            new Panel(new() { Top = "#7CCBFF", Bottom = "#BFE6FF", Corner = 22 }),
        };
        var room = new Node("Room", Layout.Left(360)) { new Panel(Surfaces.LightCell), water };
        foreach (var scale in (Vector2[])[new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)])
        {
            // The pivot is the duck's lower left corner, so a negative scale flips it across that
            // point into another quarter: (-1, 1) goes to the upper left, (1, -1) to the lower
            // right. The two with negative y lie over the water and are fainter.
            var duck = new Node("Duck", Layout.Size(150, 150) with { Pivot = Vector2.Zero }) { new Picture("🦆") { Alpha = scale.Y > 0 ? 1 : 0.4f } };
            duck.Scale = scale;
            room.Add(duck);
        }

        return room;
    }

    /// <summary>
    /// Takes over just the two colours and leaves everything else at its default; the shared style
    /// itself isn't changed.
    /// </summary>
    static PanelStyle Flat(PanelStyle style) => new() { Top = style.Top, Bottom = style.Bottom, Corner = 14 };
}
