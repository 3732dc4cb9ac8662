using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine.Tests;

public sealed class FrameTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> story = [];

    Stage Stage => host.Stage;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AFrameTakesItsStepsInOrder()
    {
        var spy = new Spy(story);
        var node = new Node("Node", Layout.Fill()) { spy, new Fit(), new CallbackRecorder("component", story) };
        Stage.Root.Add(new Node("Canvas") { new Canvas(new(100, 100)), node });
        host.Frames();
        story.Clear();

        Stage.Routines.Start(Tell());
        Motions.Steps(1, _ => story.Add("tween"));
        Stage.MainThread.Post(() => story.Add("posted"));
        spy.Change();
        host.Press(host.Stage.Screen.Size / 2);
        Stage.Frame(draw => draw(new SKCanvas(new SKBitmap(10, 10))));

        Assert.Equal(["input", "component update", "tween", "routine", "component late", "posted", "layout", "draw", "end of frame"], story);

        IEnumerator<Wait> Tell()
        {
            yield return Wait.NextFrame;
            story.Add("routine");
            yield return Wait.EndOfFrame;
            story.Add("end of frame");
        }
    }

    [Fact]
    public void AtRestAFrameDrawsNothingAndTakesNoMemory()
    {
        var canvas = new Node("Canvas") { new Canvas(new(100, 100)) };
        for (var i = 0; i < 50; i++) canvas.Add(new Node("Child") { new Idler(), new Row(), new Fit(), new Button() });
        Stage.Root.Add(canvas);
        var pictures = 0;
        Action<Action<SKCanvas>> show = _ => pictures++;
        for (var i = 0; i < 100; i++) Stage.Frame(show);
        Assert.Equal(1, pictures);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Stage.Frame(show);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(1, pictures);
    }

    public static TheoryData<string, Action<Node>> Changes => new()
    {
        { "move", node => node.X++ },
        { "turn", node => node.Rotation++ },
        { "switch off", node => node.Active = false },
        { "destroy", node => node.Destroy() },
        { "order", node => node.MoveToBack() },
        { "take away", node => new Node("Elsewhere").Add(node) },
        { "remove a graphic", node => node.Get<Panel>()!.Destroy() },
        { "hide a graphic", node => node.Get<Panel>()!.On = false },
        { "fade", node => node.Get<Group>()!.Opacity = 0.5f },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void AChangeIsDrawnOnce(string what, Action<Node> change)
    {
        var node = new Node(what) { new Panel(new() { Top = Color.White, Bottom = Color.White }), new Group() };
        Stage.Root.Add(new Node("Canvas") { new Canvas(new(100, 100)), new Node("Other"), node });
        var pictures = 0;
        for (var i = 0; i < 3; i++) Stage.Frame(_ => { });
        change(node);
        for (var i = 0; i < 3; i++) Stage.Frame(_ => pictures++);
        Assert.Equal(1, pictures);
    }

    /// <summary>Records when it is touched, measured and drawn.</summary>
    sealed class Spy(List<string> story) : Graphic, IMeasured, IPressed
    {
        public void Change()
        {
            Remeasure();
            Redraw();
        }

        public Vector2 Measure(float width)
        {
            story.Add("layout");
            return new(100, 100);
        }

        public void Press(PointerEvent pointer) => story.Add("input");

        public void Release(PointerEvent pointer) { }

        protected internal override void Draw(Painter painter) => story.Add("draw");
    }

    sealed class Idler : Component
    {
        protected internal override void Update() { }

        protected internal override void LateUpdate() { }
    }
}
