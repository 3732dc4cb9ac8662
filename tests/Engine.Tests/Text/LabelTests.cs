/*
 * Checks how a label reads its markup, breaks and shrinks its text, and paints it. Most tests put
 * a label into a node, show it on a screen of 400 by 400 pixels and examine the ink, the part of
 * the screenshot that was drawn on. The tests of tags need no picture: SizeOf measures two texts,
 * which must come out equally large if they are read alike.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine.Tests;

public class LabelTests
{
    /// <summary>
    /// The first file is the main font; the others are tied to languages and supply letters such as
    /// the Chinese and Arabic ones below.
    /// </summary>
    static readonly Font font = new(
        "Nunito_900Black.ttf",
        ("ja", "MPLUSRounded1c_800ExtraBold.ttf"),
        ("zh", "NotoSansSC_800ExtraBold.ttf"),
        ("ar", "BalooBhaijaan2_800ExtraBold.ttf"));
    static readonly TextStyle style = new(font, 40, Color.White);

    /// <summary>
    /// The number limits the lines, and 0 sets no limit. The node stands in the middle of the
    /// screen, from 80 to 320 across and from 140 to 260 down, so the ranges allow 2 pixels beyond
    /// it and demand ink on both sides of the centre.
    /// </summary>
    [Theory]
    [InlineData("Short", 1)]
    [InlineData("One line that is too long for its place", 1)]
    [InlineData("Many words that need more than the few lines that fit at their full size", 0)]
    [InlineData("Rindfleischetikettierungsgesetz", 0)]
    [InlineData("Never more than two lines, please", 2)]
    [InlineData("将两个相同的物品合并成一个更好的物品，然后交给村民。", 0)]
    [InlineData("ادمج قطعتين متماثلتين لتحصل على قطعة أفضل", 0)]
    public void FitsIntoItsNode(string text, int lines)
    {
        using var host = Screenshots.Show(new Node("Text", Layout.Size(240, 120)) { new Label(style, text) { Lines = lines } });
        var ink = host.TakeScreenshot().DrawnArea();
        Assert.InRange(ink.Left, 78, 200);
        Assert.InRange(ink.Right, 200, 322);
        Assert.InRange(ink.Top, 138, 200);
        Assert.InRange(ink.Bottom, 200, 262);
    }

    [Fact]
    public void BreaksAPlayersLongWordAtItsFullSize()
    {
        var label = new Label(style, $"{new string('W', 40)} and more") { IsPlain = true, Lines = 0 };
        using var host = Screenshots.Show(new Node("Text", Layout.Size(240, 400)) { label });
        // The node becomes exactly as high as the label asks for at this width. If measuring and
        // fitting disagreed about the lines, the text would have to shrink and the scale would
        // fall below 1.
        label.Node.Layout = Layout.Size(240, label.Measure(240).Y);
        Assert.Equal(1, label.Fit().Scale);
        Assert.InRange(label.Fit().Area.Width, 200, 240);
    }

    /// <summary>A stretched or shifted picture would be blurred, so the label must request the frame that sharpens it.</summary>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.95f, 0)]
    [InlineData(1.6f, 0)]
    [InlineData(1, 0.4f)]
    public void IsSharpWhereverItComesToRest(float firstScale, float shift)
    {
        var node = new Node("Text", Layout.Size(240, 120)) { new Label(style, "Sharp") };
        using var host = Screenshots.Show(node);
        var sharp = host.TakeScreenshot().Bytes;
        // The same bitmap is drawn on throughout, like a real screen, so it keeps the last picture
        // when a frame draws nothing.
        using var screen = new SKBitmap(new SKImageInfo(400, 400, SKColorType.Rgba8888));
        using var canvas = new SKCanvas(screen);

        node.Scale = new(firstScale);
        Rest();
        (node.Scale, node.X) = (Vector2.One, shift);
        Rest();

        Assert.Equal(sharp, screen.Bytes);

        void Rest()
        {
            // The stage calls back only when there is something to draw. Three frames are enough
            // time to sharpen the text, and the fourth must find nothing left to do.
            for (var frame = 0; frame < 3; frame++) host.Stage.Frame(draw => draw(canvas));
            host.Stage.Frame(static _ => Assert.Fail("A screen at rest is drawn again."));
        }
    }

    /// <summary>
    /// The alignment counts y upwards, while the picture counts downwards: y = 1 puts the text at
    /// the top, so its share of the free height is 0. With x = 1 the ink begins at 400 minus its
    /// width.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 0)]
    [InlineData(1, 0, 1, 1)]
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f)]
    public void StandsWhereItIsAligned(float x, float y, float right, float down)
    {
        foreach (var lines in new[] { 0, 1 })
        {
            using var host = Screenshots.Show(new Node("Text", Layout.Fill()) { new Label(style, "Here<br>and there") { Align = new(x, y), Lines = lines } });
            var ink = host.TakeScreenshot().DrawnArea();
            Assert.Equal(right * (400 - ink.Width), ink.Left, 6f);
            Assert.Equal(down * (400 - ink.Height), ink.Top, 16f);
        }
    }

    /// <summary>
    /// Sizes are compared, so a colour only has to vanish from the text. At the style's size of 40,
    /// 50% is 20 and 200% is 80. An end tag closes the latest tag of its own kind, even when the
    /// two kinds overlap, and is dropped when nothing is open. Sprite numbers count from 0, so 1 is
    /// the second icon in SizeOf.
    /// </summary>
    [Theory]
    [InlineData("<color=red>Merge</color>", "Merge")]
    [InlineData("<color=\"#F00\">Mer</color>ge", "Merge")]
    [InlineData("</color>Merge</size>", "Merge")]
    [InlineData("<font=\"Any\" material=\"Other\">Merge</font>", "Merge")]
    [InlineData("<size=50%>Mer<size=80>ge</size></size>", "<size=20>Mer</size><size=200%>ge")]
    [InlineData("<color=red><size=50%>Mer</color>ge", "<size=50%>Merge")]
    [InlineData("Up<br>down", "Up\ndown")]
    [InlineData("<sprite=1>", "<sprite name=\"🍞\">")]
    [InlineData("<sprite name=\"loaf\">", "🍞")]
    [InlineData("<style=loaf>", "🍞")]
    public void ReadsTags(string text, string same) => Assert.Equal(SizeOf(same), SizeOf(text));

    /// <summary>
    /// An unknown tag, colour or icon number and an impossible size leave the text as it was
    /// written, so it measures the same as plain text.
    /// </summary>
    [Theory]
    [InlineData("<b>Merge")]
    [InlineData("<color=blurple>Merge")]
    [InlineData("<size=-5>Merge")]
    [InlineData("<sprite=9>")]
    [InlineData("1 < 2 > 0")]
    [InlineData("<")]
    [InlineData("<>")]
    public void ShowsWhatIsNoTag(string text) => Assert.Equal(SizeOf(text, isPlain: true), SizeOf(text));

    /// <summary>
    /// Written out, the tag adds 11 characters to the 3 of the name.
    /// </summary>
    [Fact]
    public void ShowsTagsOfPlayersAsTheyWroteThem() => Assert.True(SizeOf("<color=red>Ann", isPlain: true).X > SizeOf("<color=red>Ann").X * 2);

    [Fact]
    public void MeasuresAndChangesWhileItIsHidden()
    {
        var label = new Label(style, "Before") { On = false, Lines = 0 };
        var node = new Node("Text") { label };
        using var host = Screenshots.Show(node);
        node.Add(new Fit(width: false));
        host.Frames();
        // The label is switched off, yet the node must take its height. The 100 is the width that
        // the node has without a layout.
        Assert.Equal(label.Measure(100).Y, node.Height);

        node.Active = false;
        label.Text = "After this the label needs several lines";
        // The text changed while its node was inactive, so a measurement kept from before would be
        // wrong: a narrow column needs more lines than a wide one.
        Assert.True(label.Measure(100).Y > label.Measure(500).Y);

        (node.Active, label.On) = (true, true);
        host.Frames();
        Assert.Equal(label.Measure(100).Y, node.Height);
        Assert.True(host.TakeScreenshot().DrawnArea().Height > 100);
    }

    [Fact]
    public void GivesSharedLettersTheShapesOfTheLanguage()
    {
        using var host = Screenshots.Show(new Node("Text", Layout.Fill()) { new Label(style, "直角") });
        host.Stage.Language = "ja";
        var japanese = host.TakeScreenshot().Bytes;
        host.Stage.Language = "zh";
        Assert.NotEqual(japanese, host.TakeScreenshot().Bytes);
        // Returning to the first language must bring back the very same picture, so shapes kept
        // from the other one must not be reused.
        host.Stage.Language = "ja";
        Assert.Equal(japanese, host.TakeScreenshot().Bytes);
    }

    [Fact]
    public void PaintsOutlinesAndShadowsUnderTheLetters()
    {
        var outlined = style with { Size = 80, Color = "red", Outline = "blue", SecondOutline = "yellow", Shadow = "lime" };
        using var host = Screenshots.Show(new Node("Text", Layout.Fill()) { new Label(outlined, "<color=white>I</color>I") });
        SKColor[] expected = [SKColors.White, SKColors.Red, SKColors.Blue, SKColors.Yellow, SKColors.Lime];
        // Each colour must appear pure in at least one pixel. The blended pixels at the edges are
        // allowed, as the picture may hold more colours than expected.
        Assert.Superset(expected.ToHashSet(), host.TakeScreenshot().Pixels.ToHashSet());
    }

    /// <summary>The samples are the colours near the head and near the foot of a letter.</summary>
    [Theory]
    [InlineData("I", false, "#E6001A", "#1A00E6")]
    [InlineData("<color=lime>I</color>", false, "#00FF00", "#00FF00")]
    [InlineData("I", true, "#E60000", "#1A0000")]
    public void FillsTheLetters(string text, bool hasTexture, string head, string foot)
    {
        var texture = new Sprite("red", new(8, 8), static canvas => canvas.Clear(SKColors.Red));
        // The letter fades from red to blue, so a tenth of the way down it is 90% red and 10%
        // blue, or E6 and 1A. The colour of a tag replaces both ends. A texture is multiplied with
        // the fade, and a red one removes the blue.
        var filled = style with { Size = 200, Color = "red", BottomColor = "blue", Texture = hasTexture ? texture : null };
        using var host = Screenshots.Show(new Node("Text", Layout.Fill()) { new Label(filled, text) });
        var shot = host.TakeScreenshot();
        var ink = shot.DrawnArea();
        foreach (var (expected, share) in new[] { (head, 0.1f), (foot, 0.9f) })
        {
            // The middle column lies inside the straight stem of the I.
            var (wanted, seen) = (((Color)expected).ToSkia(), shot.GetPixel(ink.MidX, (int)(ink.Top + share * ink.Height)));
            var difference = Math.Abs(wanted.Red - seen.Red) + Math.Abs(wanted.Green - seen.Green) + Math.Abs(wanted.Blue - seen.Blue);
            Assert.True(difference < 40, $"{seen} isn't {wanted}.");
        }
    }

    [Fact]
    public void ShowsNothingForTheEndOfALine()
    {
        var label = new Label(style, "I") { Lines = 0 };
        using var host = Screenshots.Show(new Node("Text", Layout.Fill()) { label });
        var width = host.TakeScreenshot().DrawnArea().Width;
        // The space, the empty line and the final break must leave no ink, such as the box of a
        // missing letter, which would widen the area.
        label.Text = "I \n\nI<br>";
        Assert.Equal(width, host.TakeScreenshot().DrawnArea().Width);
    }

    [Theory]
    [InlineData("", 100, 100)]
    [InlineData("   ", 100, 100)]
    [InlineData("\n", 100, 100)]
    [InlineData("Merge", 0, 0)]
    [InlineData("Merge", -50, -50)]
    [InlineData("🍞", 0, 100)]
    [InlineData("f<color=red>i</color>f<color=red>f</color>", 100, 100)]
    public void SurvivesHavingNoLettersOrNoRoom(string text, float width, float height)
    {
        // Both ways of laying out text are tried, without a limit and on one line. The last text
        // cuts through letters that fonts like to join, with colours in between.
        foreach (var lines in new[] { 0, 1 })
        {
            var label = new Label(style, text) { Lines = lines };
            using var host = Screenshots.Show(new Node("Text", Layout.Size(width, height)) { label });
            host.TakeScreenshot();
            Assert.True(label.On);
        }
    }

    static Vector2 SizeOf(string text, bool isPlain = false)
    {
        using var host = new HeadlessHost();
        host.Stage.Markup.Icons["loaf"] = "🍞";
        return new Label(style, text) { IsPlain = isPlain, Icons = ["🌻", "🍞"] }.Measure();
    }
}
