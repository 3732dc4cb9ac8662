/*
 * Checks where presses, drags, clicks and scrolls end up among overlapping nodes, and which clicks
 * are held back because something has just changed under the pointer. The tests build plates on
 * one page, feed pointer input to the headless host and run frames so that it is handled. Small
 * components write what they are told into the shared story, whose order is then compared.
 * Positions given to the host are pixels, while layouts and drag distances are units of a 500 by
 * 500 canvas on a 1000 by 1000 screen, so one unit is two pixels.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    static readonly PanelStyle plain = new() { Top = Color.White, Bottom = Color.White };

    readonly HeadlessHost host = new(1000, 1000);
    readonly List<string> story = [];
    readonly Node page = new("Page") { new Canvas(new(500, 500)) };

    public PointerTests() => host.Stage.Root.Add(page);

    Pointer Pointer => host.Stage.Pointer;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AReleaseGoesToWhatWasPressedAndNamesWhatIsUnderThePointer()
    {
        var (left, right) = (Plate("Left", -100), Plate("Right", 100));
        left.Add(new Ear("left", story));
        right.Add(new Ear("right", story));

        // Left is centred at pixel 300 and Right at 700. The release is told to Left, which had
        // the press, with Right as the node under the pointer. The later press at (500, 10) hits
        // neither and adds nothing.
        host.Drag(left, right);
        host.Press(new(500, 10));
        host.Frames();
        host.Release();
        host.Frames();

        Assert.Equal(["left press on Left", "left release on Right"], story);
    }

    [Fact]
    public void ADragOnAButtonGoesToWhatScrollsAndIsNoClick()
    {
        var area = Plate("Area", 0);
        var button = new Node("Button", Layout.Size(50, 50)) { new Panel(plain), new Ear("button", story), new Button(() => story.Add("clicked")) };
        area.Add(new Dragger("area", story));
        area.Add(button);

        host.Tap(button);
        Assert.Equal(["button press on Button", "button release on Button", "clicked"], Retell());

        host.Press(new(500, 500));
        host.Frames();
        host.Move(new(505, 500));
        host.Frames();
        Assert.Equal(["button press on Button"], Retell());

        // The five pixels before were too little to begin a drag. At 520 the button loses the
        // press, and the area is told 7.5 units: the 15 pixels since 505, not the 20 since the
        // press. The release lies over the button again but is no click.
        host.Move(new(520, 500));
        host.Move(new(500, 500));
        host.Release();
        host.Frames();
        Assert.Equal(["button taken over", "area begins", "area by 7.5", "area by -10", "area ends"], Retell());
    }

    [Fact]
    public void ARunningDragCanBeHandedOver()
    {
        var (inner, outer) = (new Dragger("inner", story), new Dragger("outer", story));
        var area = Plate("Area", 0);
        area.Add(inner);
        Plate("Other", 200).Add(outer);

        Pointer.TransferDragTo(outer);
        host.Press(new(500, 500));
        host.Move(new(520, 500));
        host.Frames();
        // The same call before the press had no drag to hand over and changed nothing. Now inner
        // is ended before outer begins, and outer hears just of the movement after that: 540 - 520
        // = 20 pixels, 10 units.
        Pointer.TransferDragTo(outer);
        host.Move(new(540, 500));
        host.Release();
        host.Frames();
        Assert.Equal(["inner begins", "inner by 10", "inner ends", "outer begins", "outer by 10", "outer ends"], story);
    }

    public static TheoryData<string, Action<Node>> Ends => new()
    {
        { "destroyed", node => node.Destroy() },
        { "switched off", node => node.Active = false },
        { "out of reach", node => node.Parent!.With(new Group { Interactable = false }) },
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void WhatEndsInTheMiddleOfAPressIsNotClicked(string what, Action<Node> end)
    {
        var button = Plate(what, 0);
        button.Add(new Button(() => story.Add("clicked")));
        host.Press(new(500, 500));
        host.Frames();
        // The press has already reached the button, so the end comes between press and release.
        // The 30 frames afterwards give Squeeze time to be back at 1.
        end(button);
        host.Release();
        host.Frames(30);
        Assert.Empty(story);
        Assert.False(Pointer.IsDown);
        Assert.Equal(1, button.Squeeze);
    }

    /// <summary>Whether a button still gets the touch when something changes about it or what lies above it.</summary>
    public static TheoryData<string, Action<Node, Node>, bool> Covers => new()
    {
        { "nothing", (_, _) => { }, true },
        { "cover", (page, _) => page.Add(new Node("Cover", Layout.Fill()) { new Panel(plain) }), false },
        { "untouchable cover", (page, _) => page.Add(new Node("Cover", Layout.Fill()) { new Panel(plain) { Touchable = false } }), true },
        {
            "cover that lets touches through",
            (page, _) => page.Add(new Node("Cover", Layout.Fill()) { new Group { BlocksInput = false }, new Panel(plain) }),
            true
        },
        { "cover on a higher layer", (page, _) => page.Parent!.Add(CoverOnLayer(1)), false },
        { "cover on a lower layer", (page, _) => page.Parent!.Add(CoverOnLayer(-1)), true },
        { "cover behind", (page, _) => { page.Add(new Node("Cover", Layout.Fill()) { new Panel(plain) }); page.Find("Cover")!.MoveToBack(); }, true },
        { "destroyed cover", (page, _) => { page.Add(new Node("Cover", Layout.Fill()) { new Panel(plain) }); page.Find("Cover")!.Destroy(); }, true },
        { "inside a mask", (page, _) => page.Add(new Mask()), true },
        { "outside a mask", (page, button) => { page.Add(new Node("Window", Layout.Top(100)) { new Mask() }); page.Find("Window")!.Adopt(button); }, false },
        { "group out of use", (page, _) => page.Add(new Group { Interactable = false }), false },
        { "group out of use, switched off", (page, _) => page.Add(new Group { Interactable = false, On = false }), true },
        { "group without touches", (page, _) => page.Add(new Group { BlocksInput = false }), false },
        { "button out of use", (_, button) => button.Get<Button>()!.Interactable = false, false },
        { "button off", (_, button) => button.Get<Button>()!.On = false, false },
        { "mirrored and turned", (_, button) => (button.Scale, button.Rotation) = (new(-0.1f, 1), 90), true },
    };

    /// <summary>
    /// The layer is added to the root after the page, so with order -1 it is the canvas order, not
    /// the order of adding, that puts the cover underneath.
    /// </summary>
    static Node CoverOnLayer(int order) => new("Layer")
    {
        new Canvas(new(10, 10)) { Order = order },
        new Node("Cover", Layout.Fill()) { new Panel(plain) },
    };

    /// <summary>
    /// Nodes added later lie on top, so a cover takes the tap unless it is untouchable, lets
    /// touches through, is moved back or is destroyed. A group on the page works on the button
    /// inside it, so with BlocksInput off the button gets no touch either. The masked window is a
    /// strip 100 units high, 200 pixels, while the button stays in the middle of the screen,
    /// outside it.
    /// </summary>
    [Theory]
    [MemberData(nameof(Covers))]
    public void ATouchLandsOnWhatThePlayerSees(string what, Action<Node, Node> change, bool isClicked)
    {
        var button = Plate("Button", 0);
        button.Add(new Button(() => story.Add(what)));
        change(page, button);
        host.Tap(button);
        Assert.Equal(isClicked ? [what] : [], story);
    }

    [Fact]
    public void ASecondFingerChangesNothing()
    {
        var (left, right) = (Plate("Left", -100), Plate("Right", 100));
        left.Add(new Ear("left", story));
        right.Add(new Ear("right", story));
        host.Press(new(300, 500));
        host.Frames();
        Assert.True(Pointer is { IsDown: true, WentDown: true });
        // A press while the pointer is down raises no second WentDown, and two releases count as
        // one.
        host.Press(new(300, 500));
        host.Frames();
        Assert.True(Pointer is { IsDown: true, WentDown: false });
        host.Release();
        host.Release();
        host.Frames();
        Assert.True(Pointer is { IsDown: false, WentUp: true });
        Assert.Equal(["left press on Left", "left release on Left"], story);
    }

    /// <summary>
    /// The cases place the end of the wait between 0.4 and 0.6 seconds. Moving away lifts it
    /// sooner: 60 pixels are enough, 10 are not. A click that is held back doesn't even reach the
    /// ear as a press.
    /// </summary>
    [Theory]
    [InlineData(0.1, 0, false)]
    [InlineData(0.4, 10, false)]
    [InlineData(0.4, 60, true)]
    [InlineData(0.6, 0, true)]
    public void ASecondClickDoesNotReachWhatTheFirstHasBrought(double pause, float distance, bool isTaken)
    {
        var below = new Node("Below", Layout.Fill()) { new Panel(plain), new Ear("below", story) };
        var backdrop = new Node("Backdrop", Layout.Fill()) { new Panel(plain) };
        backdrop.Add(new Clicked(() => backdrop.Active = false));
        page.Add(below);
        page.Add(backdrop);

        Click(500);
        host.Wait(pause);
        Click(500 + distance);
        Assert.Equal(isTaken, story.Count > 0);

        // A click that didn't count doesn't prolong the wait.
        host.Wait(0.6 - pause);
        story.Clear();
        Click(500);
        Click(500);
        Assert.Equal(4, story.Count);
    }

    /// <summary>
    /// Buy and Final want a pause without clicks: eight clicks 0.4 seconds apart take almost three
    /// seconds, and still none counts. Going back and forth between pixels 500 and 560, both on the
    /// plate, doesn't help them, while Continue is clicked after 0.4 seconds.
    /// </summary>
    [Theory]
    [InlineData(ButtonRole.Buy, 0.1, false)]
    [InlineData(ButtonRole.Final, 0.4, false)]
    [InlineData(ButtonRole.Continue, 0.4, true)]
    [InlineData(ButtonRole.Buy, 0.6, true)]
    public void WhoGoesOnClickingNeitherPaysNorRemovesWhatHasTurnedUp(ButtonRole role, double pause, bool isTaken)
    {
        Plate("Next", 0).Add(new Button(() => story.Add("next")) { Role = role });
        var backdrop = Plate("Backdrop", 0);
        for (var click = 0; click < 8; click++)
        {
            Click(500 + click % 2 * 60);
            backdrop.Active = false;
            host.Wait(pause);
        }

        Assert.Equal(isTaken, story.Count > 0);
        host.Wait(0.6);
        story.Clear();
        Click(500);
        Assert.Equal(["next"], story);
    }

    /// <summary>What a button is at first, what happens to it after each click, and how many of three quick clicks count.</summary>
    public static TheoryData<ButtonRole, Action<Button>, int> Changes => new()
    {
        { ButtonRole.Buy, _ => { }, 3 },
        { ButtonRole.Buy, button => (button.Node.Active, button.Node.Active) = (false, true), 1 },
        { ButtonRole.Buy, button => button.CountAsNew(), 1 },
        { ButtonRole.Continue, button => (button.Node.Active, button.Node.Active) = (false, true), 3 },
        { ButtonRole.Continue, button => button.Role = ButtonRole.Buy, 1 },
    };

    /// <summary>
    /// The button lies at the same place throughout, so what holds a click back is the change.
    /// Switching a Buy button off and on, CountAsNew, or turning Continue into Buy starts the wait
    /// anew, and just the first click sells.
    /// </summary>
    [Theory]
    [MemberData(nameof(Changes))]
    public void QuickClicksOnOneButtonBuyOnlyWhatItHasSoldFromTheFirst(ButtonRole role, Action<Button> change, int clicks)
    {
        var button = new Button(() => story.Add("clicked")) { Role = role, Repeats = true };
        Plate("Button", 0).Add(button);
        for (var click = 0; click < 3; click++)
        {
            Click(500);
            change(button);
        }

        Assert.Equal(clicks, story.Count);
    }

    /// <summary>
    /// The first click meets nothing, so Right may be clicked as soon as it appears there. Right
    /// spans pixels 500 to 700 and Left 300 to 500: the last click is 10 pixels from the one
    /// before, but Left doesn't cover that earlier point.
    /// </summary>
    [Fact]
    public void QuickClicksOnNeighboursAndAfterAMissCount()
    {
        Click(505);
        Plate("Right", 50).Add(new Ear("right", story));
        Click(505);
        Plate("Left", -50).Add(new Ear("left", story));
        Click(495);
        Assert.Equal(["right press on Right", "right release on Right", "left press on Left", "left release on Left"], story);
    }

    [Fact]
    public void APressThatIsHeldWhileTheWindowIsMinimisedIsNoClick()
    {
        var plate = Plate("Plate", 0);
        plate.Add(new Ear("plate", story));
        plate.Add(new Button(() => story.Add("clicked")));
        host.Press(new(500, 500));
        host.Frames();
        // Cancel ends the press with a release that has no node under the pointer, hence the empty
        // name in the story. The real release afterwards finds no press and adds nothing.
        Pointer.Cancel();
        host.Release();
        host.Frames();
        host.Tap(plate);
        Assert.Equal(["plate press on Plate", "plate release on ", "plate press on Plate", "plate release on Plate", "clicked"], story);
    }

    [Fact]
    public void LosingTheFocusEndsAPressAndLeavesAFreePointerAlone()
    {
        host.Press(new(500, 500));
        LoseFocus();
        Assert.False(Pointer.IsDown);

        host.Move(new(300, 300));
        LoseFocus();
        Assert.Equal(new(300, 300), Pointer.Position);

        void LoseFocus()
        {
            host.Stage.Input.Report(new(InputKind.Cancel));
            host.Frames();
        }
    }

    [Fact]
    public void AFailingAnswerIsLoggedAndTheRestOfThePressGoesOn()
    {
        using var errors = new LogReader();
        var plate = Plate("Plate", 0);
        plate.Add(new Button(() => throw new InvalidOperationException("as asked")) { Repeats = true });
        plate.Add(new Dragger("area", story));
        // The Button throws on both taps and the Dragger on the scroll. That the second tap is
        // logged too shows that neither failure blocks later input.
        host.Tap(plate);
        host.Scroll(1);
        host.Frames();
        host.Tap(plate);
        Assert.False(Pointer.IsDown);
        Assert.Equal(
            [
                "Button on 'Page/Plate' failed at a touch",
                "What answers to a Scroll of the player failed",
                "Button on 'Page/Plate' failed at a touch",
            ],
            errors.Errors);
    }

    [Fact]
    public void TheUppermostNodeUnderThePointerIsFound()
    {
        var plate = Plate("Plate", 0);
        plate.Add(new Node("Child", Layout.Fill()) { new Panel(plain) });
        // Added last, but just 20 pixels wide and in a corner, so it isn't under the pointer.
        // IsOver holds for the plate although Child is the node found, as Child is inside it.
        page.Add(new Node("Beside", Layout.At(0, 0, 10, 10)) { new Panel(plain) });
        host.Move(new(500, 500));
        host.Frames();
        Assert.Equal("Child", Pointer.Over?.Name);
        Assert.True(Pointer.IsOver(plate));
    }

    Node Plate(string name, float x)
    {
        var node = new Node(name, Layout.Size(100, 100).Move(x, 0)) { new Panel(plain) };
        page.Add(node);
        return node;
    }

    void Click(float x)
    {
        host.Press(new(x, 500));
        host.Frames();
        host.Release();
        host.Frames();
    }

    List<string> Retell()
    {
        // Copied before the clearing, which would otherwise empty the returned list too.
        var news = story.ToList();
        story.Clear();
        return news;
    }

    sealed class Ear(string name, List<string> story) : Component, IPressed
    {
        public void Press(PointerEvent pointer) => story.Add($"{name} press on {pointer.Over?.Name}");

        public void Release(PointerEvent pointer) => story.Add(pointer.IsTakenOver ? $"{name} taken over" : $"{name} release on {pointer.Over?.Name}");
    }

    sealed class Clicked(Action click) : Component, IClicked
    {
        public void Click(PointerEvent pointer) => click();
    }

    sealed class Dragger(string name, List<string> story) : Component, IDragged, IScrolled
    {
        public void BeginDrag(PointerEvent pointer) => story.Add($"{name} begins");

        /// <summary>
        /// Invariant formatting keeps 7.5 from becoming 7,5 under another culture.
        /// </summary>
        public void Drag(PointerEvent pointer) => story.Add(FormattableString.Invariant($"{name} by {pointer.Delta.X}"));

        public void EndDrag(PointerEvent pointer) => story.Add($"{name} ends");

        public void Scroll(Vector2 lines) => throw new InvalidOperationException("as asked");
    }
}
