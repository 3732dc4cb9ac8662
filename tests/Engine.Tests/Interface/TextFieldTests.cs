/*
 * Types, pastes, touches and drags in a TextField on a screen of 600 by 800 and compares its text,
 * its events and the clipboard. Show subscribes to the events, puts the field in the middle over
 * the full width and runs a frame. A tap or Write then gives it the keyboard, without which typed
 * text is lost. The news keep the order in which writing began, changed the text and ended. With a
 * padding of 10 a line of text lies between pixels 10 and 590.
 */
using SkiaSharp;

namespace Kestova.Engine.Tests;

public sealed class TextFieldTests : IDisposable
{
    const string Family = "👨‍👩‍👧";

    static readonly TextStyle letters = new(new("Nunito_800ExtraBold.ttf", ("ar", "BalooBhaijaan2_800ExtraBold.ttf")), 40, "black");
    static readonly TextFieldStyle style = new(letters, letters with { Color = "grey" }) { Caret = "black", Selection = "lime", Padding = new(10) };

    readonly HeadlessHost host = new(600, 800);
    readonly List<string> news = [];

    [Fact]
    public void ATouchGivesItTheKeyboardAndATouchElsewhereTakesItAway()
    {
        var field = Show(new(style));
        host.Type("lost");
        host.Tap(field.Node);
        host.Type("Hé");
        host.Type("🦔");
        // The field reaches from 360 to 440, so this press misses it and takes the keyboard away.
        host.Press(new(300, 20));
        host.Frames();
        host.Type("lost");

        Assert.Equal("Hé🦔", field.Text);
        Assert.Equal(["began", "Hé", "Hé🦔", "Left"], news);
    }

    [Fact]
    public void UnfinishedTextShowsAtTheCaretAndCountsOnlyOnceItIsConfirmed()
    {
        var field = Show(new(style with { Text = letters with { Color = "white" } }) { Text = "ab" });
        field.Write();
        host.PressKey(Key.Left);
        var before = Pixels();
        host.Stage.Input.Report(new(InputKind.Compose, Text: "kana"));
        // Enter belongs to the unfinished text here; without a composition it would end the
        // writing with Done.
        host.PressKey(Key.Enter);

        Assert.Equal(("ab", "kana", true), (field.Text, field.Composition, field.IsEditing));
        Assert.NotEqual(before, Pixels());
        host.Type("仮名");
        Assert.Equal(("a仮名b", ""), (field.Text, field.Composition));

        byte[] Pixels()
        {
            using var picture = host.Draw();
            return picture.Encode().ToArray();
        }
    }

    /// <summary>
    /// The caret stands at the padding: at pixel 10 on the left, and at 600 - 10 - 1 = 589 on the
    /// right.
    /// </summary>
    [Theory]
    [InlineData("de", 10)]
    [InlineData("ar", 589)]
    public void AnEmptyFieldIsWrittenFromWhereTheLanguageBegins(string language, int x)
    {
        host.Stage.Language = language;
        Show(new(style)).Write();
        host.Frames();
        Assert.Equal(SKColors.Black, host.TakeScreenshot().GetPixel(x, 400));
    }

    [Theory]
    [InlineData(Key.Enter, "Done")]
    [InlineData(Key.Escape, "Cancelled")]
    public void AKeyEndsWritingAndIsUsedUpByIt(Key key, string end)
    {
        var field = Show(new(style) { Text = "kept" });
        news.Clear();
        field.Write();
        host.PressKey(key);

        Assert.Equal(["began", end], news);
        Assert.Equal("kept", field.Text);
        Assert.False(host.Stage.Keyboard.WasReleased(key));
        // The same key once more: nobody is writing now, so its release counts.
        host.PressKey(key);
        Assert.True(host.Stage.Keyboard.WasReleased(key));
    }

    /// <summary>
    /// What goes is a whole visible sign, however many chars it has: 2 for the hedgehog, 8 for the
    /// family, 2 for a letter with its mark.
    /// </summary>
    [Theory]
    [InlineData("ab", "a")]
    [InlineData("a🦔", "a")]
    [InlineData("a" + Family, "a")]
    [InlineData("ae\u0301", "a")]
    [InlineData("شُ", "")]
    public void BackspaceTakesOneWholeSign(string text, string left)
    {
        var field = Show(new(style) { Text = text });
        field.Write();
        host.PressKey(Key.Backspace);
        Assert.Equal(left, field.Text);
    }

    /// <summary>
    /// The limit counts chars, of which the hedgehog takes 2. After "abc" just one is left, so it
    /// is dropped whole; after "ab" it fits exactly.
    /// </summary>
    [Theory]
    [InlineData("abcdef", "abcd")]
    [InlineData("abc🦔", "abc")]
    [InlineData("ab🦔", "ab🦔")]
    public void TheLimitNeverCutsASign(string pasted, string taken)
    {
        var field = Show(new(style) { Limit = 4 });
        field.Write();
        host.Clipboard = pasted;
        host.PressKey(Key.Paste);
        Assert.Equal(taken, field.Text);
    }

    [Fact]
    public void KeysSelectCopyCutAndReplace()
    {
        var field = Show(new(style) { Text = "one two" });
        field.Write();
        // Shift is reported down and up by hand, as it has to be held during the three arrow keys
        // that select "two".
        host.Stage.Input.Report(new(InputKind.KeyDown, Key: Key.Shift));
        for (var i = 0; i < 3; i++) host.PressKey(Key.Left);
        host.Stage.Input.Report(new(InputKind.KeyUp, Key: Key.Shift));
        host.PressKey(Key.Copy);
        Assert.Equal("two", host.Clipboard);

        host.Type("2");
        Assert.Equal("one 2", field.Text);

        host.PressKey(Key.SelectAll);
        host.PressKey(Key.Cut);
        Assert.Equal(("", "one 2"), (field.Text, host.Clipboard));

        // Nothing is selected any more, and such a cut must leave the clipboard as it is.
        host.PressKey(Key.Cut);
        Assert.Equal("one 2", host.Clipboard);
    }

    /// <summary>
    /// A text whose first letter, emoji aside, is read from the right starts at pixel 590. So 15 is
    /// past the end of the third text, and 535 in the last one lies just after the first bread,
    /// which stands at the right.
    /// </summary>
    [Theory]
    [InlineData("left to right", 15, "Xleft to right")]
    [InlineData("مرحبا بالجميع", 585, "Xمرحبا بالجميع")]
    [InlineData("ب🍞🍞", 15, "ب🍞🍞X")]
    [InlineData("ب🍞🍞", 570, "بX🍞🍞")]
    [InlineData("🍞🍞 ב", 535, "🍞X🍞 ב")]
    public void TheCaretGoesWhereTheTextIsTouched(string text, float x, string expected)
    {
        var field = Show(new(style) { Text = text });
        host.Tap(field.Node);
        host.Press(new(x, 400));
        host.Frames();
        host.Release();
        host.Frames();
        host.Type("X");
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void ADragSelectsAlsoInATextThatWasScrolledToItsEnd()
    {
        var field = Show(new(style) { Text = new string('a', 100) + "END" });
        field.Write();
        // The text is far wider than the field and shows its end. The 89 pixels dragged hold END
        // and up to three letters before it; without regard to the scrolling the copy would be
        // from the wrong place.
        host.Press(new(589, 400));
        host.Frames();
        host.Move(new(500, 400));
        host.Frames();
        host.Release();
        host.PressKey(Key.Copy);
        Assert.EndsWith("END", host.Clipboard);
        Assert.InRange(host.Clipboard.Length, 3, 6);
    }

    [Fact]
    public void SeveralLinesTakeEnterAndTheKeysThatGoUpAndDown()
    {
        var field = Show(new(style) { IsMultiline = true }, height: 400);
        field.Write();
        host.Type("first");
        host.PressKey(Key.Enter);
        host.PressKey(Key.Enter);
        host.Type("third");
        // Leads to the empty second line, the next Up to the first, and the two steps down later
        // back to the third.
        host.PressKey(Key.Up);
        host.Type("2");
        host.PressKey(Key.Up);
        host.PressKey(Key.Home);
        host.Type("1 ");
        host.PressKey(Key.End);
        host.Type("!");
        host.PressKey(Key.Down);
        host.PressKey(Key.Down);
        host.PressKey(Key.End);
        host.Type("?");
        Assert.Equal("1 first!\n2\nthird?", field.Text);
    }

    [Fact]
    public void InAChatEnterSendsAndWithShiftItBreaksTheLine()
    {
        var field = Show(new(style) { IsMultiline = true, EndsWithEnter = true });
        var height = field.FullHeight;
        field.Write();
        host.Type("one");
        host.Stage.Input.Report(new(InputKind.KeyDown, Key: Key.Shift));
        host.PressKey(Key.Enter);
        host.Stage.Input.Report(new(InputKind.KeyUp, Key: Key.Shift));
        host.Type("two");
        // FullHeight includes 10 of padding above and below, so 20 is taken off before the height
        // of one line is doubled.
        Assert.Equal(2 * (height - 20), field.FullHeight - 20, 1f);

        host.PressKey(Key.Enter);
        Assert.Equal(("one\ntwo", "Done"), (field.Text, news[^1]));
    }

    [Fact]
    public void OneLineStaysOneLineWhateverIsPasted()
    {
        var field = Show(new(style));
        field.Write();
        // The line break of two chars becomes one space, the tab another, and the null char is
        // dropped.
        host.Clipboard = "a\r\nb\tc\0";
        host.PressKey(Key.Paste);
        Assert.Equal("a b c", field.Text);
    }

    [Fact]
    public void UntilItIsTouchedADragOnItScrollsTheListAroundIt()
    {
        var field = Show(new(style), height: 2000);
        var (form, window) = (field.Node, field.Node.Parent!);
        form.Layout = Layout.Top(2000);
        window.Add(new ScrollView(form));
        host.Frames();
        // The press alone must not begin the writing, or the list could not be dragged by its
        // fields.
        host.Press(new(300, 300));
        host.Frames();
        host.Move(new(300, 400));
        host.Frames();
        Assert.False(field.IsEditing);
        Assert.Equal(100, form.Y, 1f);
    }

    [Fact]
    public void ItAnswersOnlyWhileItMayAndEndsWhenItIsSwitchedOff()
    {
        var field = Show(new(style) { Interactable = false });
        host.Tap(field.Node);
        Assert.False(field.IsEditing);

        field.Interactable = true;
        host.Tap(field.Node);
        Assert.True(field.IsEditing);

        // Ends the writing at once, with no frame in between, and gives up the keyboard.
        field.Node.Active = false;
        Assert.Equal(["began", "Left"], news);
        Assert.Null(host.Stage.Keyboard.Focus);
    }

    public void Dispose() => host.Dispose();

    TextField Show(TextField field, float height = 80)
    {
        field.Began += () => news.Add("began");
        field.Changed += news.Add;
        field.Ended += how => news.Add($"{how}");
        host.Stage.Root.Add(new Node("Screen") { Canvas.InPixels(), new Node("Field", Layout.Size(600, height)) { field } });
        host.Frames();
        return field;
    }
}
