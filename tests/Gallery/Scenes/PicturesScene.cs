/*
 * A single page of pictures that differ in tint, alpha, fill, fit and size, with stretched frames
 * at the end. Build stacks six rows in a column, and Row, Sizes and Frames each make rows 1160
 * wide.
 */
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Everything that a picture can do with its sprite.</summary>
static class PicturesScene
{
    /// <summary>
    /// One picture on the page has a name that doesn't exist, and its fault is declared here as
    /// expected. The text must match that name, so change both together.
    /// </summary>
    public static Exhibit[] Exhibits => [new("Pictures", Build) { ExpectedFault = "no such picture" }];

    public static Node Build() => new("Pictures", Layout.Fill())
    {
        new Panel(new() { Top = "#FFF6E0", Bottom = "#FBE7C3" }),
        new Column { Spacing = 44 },
        Row(
            200,
            new Picture("🍞"),
            new Picture("🍞") { IsGrey = true },
            new Picture("🍞") { Tint = "#FF9D6E" },
            new Picture("🍞") { Alpha = 0.4f },
            new Picture("no such picture")),
        Row(
            200,
            new Picture("🍓") { Fill = 0.6f },
            new Picture("🍓") { Fill = 0.6f, FillDirection = FillDirection.Up },
            new Picture("🍓") { Fill = 0.3f, FillDirection = FillDirection.Around },
            new Picture("🍓") { Fill = 0.8f, FillDirection = FillDirection.Around }),
        Row(120, new Picture("🌻"), new Picture("🌻") { FitMode = FitMode.Cover }, new Picture("🌻") { FitMode = FitMode.Stretch }),
        Sizes("🧁"),
        Sizes("friends"),
        Frames(),
    };

    static Node Row(float height, params Picture[] pictures)
    {
        var row = new Node("Row", Layout.Size(1160, height)) { new Row { Spacing = 20 } };
        foreach (var picture in pictures)
        {
            // The row is 1160 wide with gaps of 20 between cells, hence 1180 less 20 for each
            // cell. Five pictures get (1180 - 100) / 5 = 216 each, and 5 * 216 + 4 * 20 = 1160.
            // The division is in whole numbers, so three cells of 373 leave one unit over.
            row.Add(new Node("Cell", Layout.Size((1180 - 20 * pictures.Length) / pictures.Length, height)) { new Panel(Surfaces.DarkCell), picture });
        }

        return row;
    }

    static Node Sizes(string picture)
    {
        var row = new Node("Sizes", Layout.Size(1160, 440)) { new Row { Spacing = 20 } };
        // The sizes add up to 800 and the four gaps to 80, which fits in 1160; the largest fills
        // the row's height of 440.
        foreach (var size in new[] { 24, 48, 96, 192, 440 }) row.Add(new Node("Size", Layout.Size(size, size)) { new Picture(picture) });
        return row;
    }

    static Node Frames() => new("Frames", Layout.Size(1160, 260))
    {
        new Row { Spacing = 20 },
        new Node("Small", Layout.Size(240, 240)) { new Picture("chosen") },
        new Node("Wide", Layout.Size(860, 260))
        {
            new Picture("chosen"),
            new Node("Text", Layout.Fill(60, 50, 60, 50)) { new Label(Theme.Body, "Corners stay as they are, however much there is to say.") { Lines = 0 } },
        },
    };
}
