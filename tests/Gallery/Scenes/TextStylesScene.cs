/*
 * Shows the same words in each text style that the game can apply from data. Named styles come
 * from FontStylesUI.Ids, pairs of a letter style and an outline style come from Double, and styles
 * as a server would send them come from Sent. All three go through Sample, which builds the card
 * and then lets a callback dress its label.
 */
using Kestova.Engine;
using Kestova.Game.Ui;
using SkiaSharp;

namespace Kestova.Gallery;

/// <summary>Data-driven text styles: named ones, a combination of two, and some supplied remotely.</summary>
static class TextStylesScene
{
    const string Words = "Harvest Feast";

    /// <summary>
    /// A tile of diagonal stripes that serves as the picture inside letters. The lines are 32
    /// apart, the same as the side of the tile, so the pattern continues from one tile to the next;
    /// change both together.
    /// </summary>
    static readonly Sprite stripes = new("stripes", new(32, 32), static canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFF, 0x6F, 0x91), IsStroke = true, StrokeWidth = 12 };
        canvas.Clear(SKColors.White);
        // Each line starts and ends 8 outside the tile, so its ends are cut off by the edge. The
        // passes at -32 and 32 fill the two corners that the middle line misses.
        for (var x = -32; x <= 32; x += 32) canvas.DrawLine(x - 8, 40, x + 40, -8, paint);
    });

    public static Exhibit[] Exhibits => [new("Text styles", Build)];

    public static Node Build()
    {
        var page = new Node("Text styles", Layout.Fill())
        {
            new Panel(new() { Top = "#FFF6E0", Bottom = "#FBE7C3" }),
            new Column { Spacing = 22 },
        };
        // Styles stand in pairs, and an odd number leaves a single card in the last row. New ids
        // appear here without a change.
        foreach (var id in FontStylesUI.Ids.Chunk(2)) page.Add(Row([.. id.Select(static id => Sample(id, label => label.ApplyStyleForSingleStyleText(id)))]));
        page.Add(Row(Double("gold", "cream"), Double("berry", "cream")));
        page.Add(Row(Double("river", "cream"), Double("cream", "leaf")));
        page.Add(Row(
            Sent("two outlines", new() { maxSize = 96, colorFace = "#FFFFFF", colorOutline1 = "#E0402F", colorOutline2 = "#FFE27A" }),
            Sent("a picture in the letters", new() { maxSize = 120, useFaceTexture = true, colorOutline1 = "#6B3A17" })));
        return page;
    }

    static Node Double(string letters, string outline) => Sample($"{letters} in {outline}", label => label.ApplyStyleForDoubleFonts(letters, outline));

    /// <summary>
    /// The styling component joins the label on the label's own node, so the label must already
    /// belong to one.
    /// </summary>
    static Node Sent(string name, OfferFontStyle style) => Sample(name, label => label.Node.Add(Styled(label, style)));

    static StylizedText Styled(Label label, OfferFontStyle style)
    {
        var text = new StylizedText(label);
        // The stripes are passed for every sent style, but only the second sample sets
        // useFaceTexture.
        text.ApplyFontStyle(style, stripes);
        return text;
    }

    static Node Sample(string name, Action<Label> dress)
    {
        var label = new Label(Theme.Title, Words);
        var sample = new Node(name, Layout.Size(570, 180))
        {
            new Panel(Surfaces.DarkCell),
            new Node("Text", Layout.Fill(20, 8, 20, 58)) { label },
            new Node("Name", Layout.Bottom(48, 20)) { new Label(Theme.Small, name) },
        };
        // Runs after the card is built, because Sent needs the label's node, which exists only
        // once the label has been added.
        dress(label);
        return sample;
    }

    static Node Row(params Node[] samples)
    {
        // Two samples of 570 and one gap of 20 fill the width of 1160 exactly.
        var row = new Node("Row", Layout.Size(1160, 180)) { new Row { Spacing = 20 } };
        foreach (var sample in samples) row.Add(sample);
        return row;
    }
}
