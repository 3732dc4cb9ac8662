/*
 * Plays strokes of the Escape key into a headless host and checks when Keyboard reports a release.
 * The strokes are reported together before one call of Frames, so presses and focus changes among
 * them have to be sorted out in their order.
 */
namespace Kestova.Engine.Tests;

public sealed class KeyboardTests : IDisposable
{
    readonly HeadlessHost host = new();

    Keyboard Keyboard => host.Stage.Keyboard;

    public void Dispose() => host.Dispose();

    /// <summary>The keys go down (+), are repeated (+ again) and up (-); the field, if any, uses the first and gives the focus back.</summary>
    [Theory]
    [InlineData("+-", false, true)]
    [InlineData("+++-", false, true)]
    [InlineData("-", false, false)]
    [InlineData("+-", true, false)]
    [InlineData("+++-", true, false)]
    [InlineData("+-+-", true, true)]
    public void TheBackKeyCountsWhenItIsLetGoAndNobodyElseUsedIt(string strokes, bool hasField, bool counts)
    {
        if (hasField) Keyboard.Focus = new Field(Keyboard);
        foreach (var stroke in strokes) host.Stage.Input.Report(new(stroke == '+' ? InputKind.KeyDown : InputKind.KeyUp, Key: Key.Escape));
        host.Frames();
        Assert.Equal(counts, Keyboard.WasReleased(Key.Escape));
        host.Frames();
        Assert.False(Keyboard.WasReleased(Key.Escape));
    }

    /// <summary>
    /// Using the first press drops the focus at once. In "+++-" the repeats then meet no field, yet
    /// the release still must not count.
    /// </summary>
    sealed class Field(Keyboard keyboard) : IKeyboardTarget
    {
        public void Type(string text) { }

        public bool Press(Key key)
        {
            keyboard.Focus = null;
            return true;
        }

        public void LoseFocus() { }
    }
}
