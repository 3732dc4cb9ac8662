/*
 * Sends difficult texts through labels and through an editable text field, and checks that both go
 * on working. Show puts one component at a time on the screen and draws it, so that layout and
 * painting both run. The components must still be on afterwards, and the log tells what went wrong
 * if one isn't.
 */
namespace Kestova.Engine.Tests;

/// <summary>Texts that the text library fails on when they reach it unchanged.</summary>
public sealed class UnusualTextTests : IDisposable
{
    static readonly TextStyle letters = new(new("Nunito_900Black.ttf", ("ar", "BalooBhaijaan2_800ExtraBold.ttf")), 40, Color.White);

    /// <summary>
    /// The keys only name the case in the message of a failed check.
    /// </summary>
    static readonly Dictionary<string, string> texts = new()
    {
        ["old line ends before a mark"] = "\u0085\u0085\u0301",
        ["old line ends before a joiner"] = "\u0085\u0085\u200D",
        ["a line break in isolated words"] = "\u2067\t\n\u2069",
        ["a paragraph's end in isolated words"] = "Mill \u2067\u2029\u2069 team",
        ["half an emoji at a line's end"] = "Good morning all \ud83d",
        ["emoji between Arabic words"] = "!!!❤😂😂😂هههههههههههشكرامحب !!!😂!!!...مرحباههههههمرحبامرب",
        ["an emoji after one Arabic letter"] = "ه❤؟",
        ["Hebrew with vowel points"] = "שָׁלוֹם לְכֻלָּם",
    };

    readonly HeadlessHost host = new(400, 400);
    readonly LogReader log = new();

    [Fact]
    public void IsShownInLabelsOfAnyWidth()
    {
        foreach (var (what, text) in texts)
        {
            // Narrow widths force breaks in awkward places; the last pair keeps everything on one
            // line instead.
            foreach (var (width, lines) in ((float, int)[])[(40, 0), (150, 0), (300, 0), (300, 1)])
            {
                var label = new Label(letters, text) { IsPlain = true, Lines = lines };
                Show(label, width);
                Assert.True(label.On && label.Measure(width).Y > 0, $"{what}, in {width} units: {string.Join('\n', log.Errors)}");
            }
        }
    }

    [Fact]
    public void CanBePastedClickedIntoAndErased()
    {
        foreach (var (what, text) in texts)
        {
            var field = new TextField(new(letters, letters) { Caret = Color.White, Selection = Color.White }) { IsMultiline = true };
            Show(field, 300);
            field.Write();
            host.Clipboard = text;
            host.PressKey(Key.Paste);
            // The 14 presses run diagonally from (60, 130) to (320, 216), so they hit different
            // letters and lines. Up and End take turns, and drawing after each shows the caret
            // wherever it went.
            for (var x = 60; x < 340; x += 20)
            {
                host.Press(new(x, 110 + x / 3));
                host.Frames();
                host.Release();
                host.Frames();
                host.PressKey(x % 40 == 0 ? Key.Up : Key.End);
                host.Draw().Dispose();
            }

            // Drawing once with everything selected also paints the selection over the whole text
            // before it is erased.
            host.PressKey(Key.SelectAll);
            host.Draw().Dispose();
            host.PressKey(Key.Backspace);
            Assert.True(field is { On: true, IsEditing: true, Text: "" } && log.Errors.Count == 0, $"{what}: {string.Join('\n', log.Errors)}");
        }
    }

    public void Dispose()
    {
        log.Dispose();
        host.Dispose();
    }

    void Show(Component component, float width)
    {
        // The list is copied first because destroying a node may change the children that are
        // being walked through.
        foreach (var old in host.Stage.Root.Children.ToList()) old.Destroy();
        host.Stage.Root.Add(new Node("Screen") { Canvas.InPixels(), new Node("Text", Layout.Size(width, 200)) { component } });
        host.Frames();
        host.Draw().Dispose();
    }
}
