/*
 * Presses and taps a button through a headless host and checks its clicks and its squeeze. The
 * constructor puts one white button in the middle of a 500 × 500 canvas, and its action adds "own"
 * to the story that the tests compare. Time passes only through the host's Frames and Wait.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class ButtonTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> story = [];
    readonly Node node;
    readonly Button button;

    public ButtonTests()
    {
        node = new("Button") { new Panel(new() { Top = Color.White, Bottom = Color.White }) };
        button = node.With(new Button(() => story.Add("own")));
        host.Stage.Root.Add(new Node("Page") { new Canvas(new(500, 500)), node });
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AClickIsHeardByAllButtonsAndThenByItsOwn()
    {
        // The handler is static, so it's set to null again before the assertion and can't reach
        // other tests.
        Button.AnyClicked = clicked => story.Add($"any {clicked.Node.Name}");
        button.OnClick += () => story.Add("more");
        host.Tap(node);
        // Click counts at once, although a second tap this soon would be ignored.
        button.Click();
        Button.AnyClicked = null;
        Assert.Equal(["any Button", "own", "more", "any Button", "own", "more"], story);
    }

    [Fact]
    public void APressShowsAndNeverTouchesTheNodesOwnScale()
    {
        node.Scale = Vector2.Zero;
        node.ScaleTo(1, 0.2f);
        host.Frames(6);
        host.Tap(node);
        button.StopMotion();
        host.Press(host.Stage.Screen.Size / 2);
        host.Frames(3);
        Assert.True(node.Squeeze < 0.99f);
        // Ends the growth at its full scale of 1 while the button is still held. The squeeze is a
        // value of its own, so neither disturbs the other.
        host.Stage.Tweens.StopAll(node, finish: true);
        host.Release();
        host.Wait(0.5);
        Assert.Equal((Vector2.One, 1), (node.Scale, node.Squeeze));

        host.Press(host.Stage.Screen.Size / 2);
        host.Frames(5);
        // No frame follows, so switching the node off must reset the squeeze immediately.
        node.Active = false;
        Assert.Equal((Vector2.One, 1), (node.Scale, node.Squeeze));
    }

    /// <summary>
    /// The second tap is ignored after 0.2 seconds and counts after 0.6, unless the button repeats.
    /// </summary>
    [Theory]
    [InlineData(false, 0.2, 1)]
    [InlineData(false, 0.6, 2)]
    [InlineData(true, 0.2, 2)]
    public void ASecondClickCountsOnlyAfterTheWobble(bool repeats, double pause, int clicks)
    {
        // Otherwise the button from the constructor would add to the story too.
        button.Destroy();
        node.Add(new Button(() => story.Add("own")) { Repeats = repeats });
        host.Tap(node);
        host.Wait(pause);
        host.Tap(node);
        Assert.Equal(clicks, story.Count);
    }

    [Fact]
    public void TheVeryEdgeOfAButtonCanBeClicked()
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        node.GetWorldCorners(corners);
        // One pixel inside the corner.
        host.Press(host.Stage.Screen.FromWorld(corners[2]) - Vector2.One);
        // The held button has shrunk by now and its drawn edge has moved away from the pointer,
        // yet the release must still count as a click.
        host.Frames(10);
        host.Release();
        host.Frames();
        Assert.Equal(["own"], story);
    }
}
