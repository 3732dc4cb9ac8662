using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class TransformTests : IDisposable
{
    readonly HeadlessHost host = new(1000, 2000);
    readonly Node page = new("Page") { new Canvas(new(1000, 2000)) };

    public TransformTests() => host.Stage.Root.Add(page);

    public void Dispose() => host.Dispose();

    /// <summary>The left, lower, right and upper edge in pixels, of a node in a parent that covers 100 to 500 and 200 to 1000.</summary>
    public static TheoryData<Layout, float, float, float, float> Layouts => new()
    {
        { Layout.Size(100, 200), 250, 500, 350, 700 },
        { Layout.At(0, 1, 100, 200), 100, 800, 200, 1000 },
        { Layout.At(1, 0, 100, 200).Move(-10, 20), 390, 220, 490, 420 },
        { Layout.Fill(10), 110, 210, 490, 990 },
        { Layout.Fill(10, 20, 30, 40), 110, 240, 470, 980 },
        { Layout.Fill(10, 20, 30, 40).WithPivot(0, 1), 110, 240, 470, 980 },
        { Layout.Top(50, 10), 110, 950, 490, 1000 },
        { Layout.Bottom(50), 100, 200, 500, 250 },
        { Layout.Left(50), 100, 200, 150, 1000 },
        { Layout.Right(50, 10).Move(5, 0), 455, 210, 505, 990 },
    };

    [Theory]
    [MemberData(nameof(Layouts))]
    public void ALayoutSaysWhereANodeStandsInItsParent(Layout layout, float left, float lower, float right, float upper)
    {
        var node = new Node("Node", layout);
        page.Add(new Node("Parent", Layout.At(0, 0, 400, 800).Move(100, 200)) { node });
        AssertClose([new(left, lower), new(left, upper), new(right, upper), new(right, lower)], CornersOf(node));
        Assert.Equal(new(right - left, upper - lower), node.Size);
    }

    [Fact]
    public void ScaleAndRotationTurnAroundThePivot()
    {
        var child = new Node("Child", Layout.At(1, 0.5f, 20, 20));
        page.Add(new Node("Parent", Layout.Size(200, 100).WithPivot(0, 0.5f)) { child });
        child.Parent!.Rotation = 90;
        child.Parent.Scale = new(-2, 1);

        // The parent's pivot stands at (400, 1000); its right end lies 200 to the right, so 400 to the left when mirrored, and downwards when turned.
        AssertClose([new(400, 600)], [PointOf(child)]);
    }

    public static TheoryData<Vector2, float, Layout> Poses => new()
    {
        { Vector2.One, 0, Layout.At(0, 1, 100, 200).Move(30, -40) },
        { new(-1.5f, 0.5f), 0, Layout.Size(100, 200) },
        { new(2, 1), 70, Layout.Size(100, 200) },
        { new(-1, 1), -120, Layout.Size(100, 200).WithPivot(0, 1) },
        { Vector2.One, 0, Layout.Fill(50) },
    };

    [Theory]
    [MemberData(nameof(Poses))]
    public void AnAdoptedNodeStaysWhereItIsOnTheScreen(Vector2 scale, float rotation, Layout layout)
    {
        var node = new Node("Node", layout) { Scale = scale, Rotation = rotation };
        page.Add(node);
        var corners = CornersOf(node);
        var other = new Node("Other", Layout.At(0, 0, 300, 300)) { Scale = new(0.5f), Rotation = 30 };
        host.Stage.Root.Add(new Node("Overlay") { new Canvas(new(250, 500)), other });

        foreach (var parent in (Node[])[other, other.Parent!, page])
        {
            parent.Adopt(node);
            AssertClose(corners, CornersOf(node));
        }

        Assert.Equal(scale.X < 0, node.Scale.X < 0);
        Assert.Equal(rotation, node.Rotation, 0.01f);
    }

    [Fact]
    public void AddedWithoutKeepingItsPlaceANodeKeepsItsOwnValues()
    {
        var (node, parent) = (new Node("Node", Layout.At(0, 0, 10, 10)) { Scale = new(2) }, new Node("Parent", Layout.At(0, 0, 10, 10).Move(500, 500)));
        page.Add(node);
        page.Add(parent);
        parent.Add(node);
        Assert.Equal((Vector2.Zero, new Vector2(2)), (node.Position, node.Scale));
        AssertClose([new(500, 500)], [PointOf(node)]);
    }

    [Fact]
    public void CanvasesOfDifferentUnitsMeetInTheWorld()
    {
        var target = new Node("Target", Layout.At(1, 1, 100, 100).Move(-50, -50));
        page.Add(target);
        var flyer = new Node("Flyer", Layout.At(0, 0, 10, 10));
        var overlay = new Node("Overlay") { new Canvas(new(250, 500)), flyer };
        host.Stage.Root.Add(overlay);

        flyer.WorldPosition = target.WorldPosition;

        Assert.Equal(PointOf(target), PointOf(flyer));
        AssertClose([new(237.5f, 487.5f)], [flyer.Position]);
        AssertClose([Vector2.Zero], [target.FromWorld(flyer.WorldPosition)]);
        AssertClose([PointOf(target)], [host.Stage.Screen.FromWorld(host.Stage.Screen.ToWorld(PointOf(target)))]);
    }

    [Theory]
    [InlineData(0f, 4)]
    [InlineData(1f, 2)]
    [InlineData(0.5f, 3)]
    [InlineData(null, 2)]
    public void ACanvasFollowsTheWindowByWidthByHeightOrBetween(float? match, float factor)
    {
        var canvas = new Canvas(new(1000, 2000), match);
        var strip = new Node("Strip", Layout.Top(100));
        host.Stage.Root.Add(new Node("Layer") { canvas, strip });
        host.Resize(4000, 4000);
        Assert.Equal(factor, canvas.Factor, 0.001f);
        AssertClose([new(4000 / factor, 100)], [strip.Size]);
        AssertClose([new(0, 4000 - 100 * factor), new(0, 4000), new(4000, 4000), new(4000, 4000 - 100 * factor)], CornersOf(strip));
    }

    Vector2 PointOf(Node node) => host.Stage.Screen.FromWorld(node.WorldPosition);

    Vector2[] CornersOf(Node node)
    {
        var corners = new Vector2[4];
        node.GetWorldCorners(corners);
        return [.. corners.Select(host.Stage.Screen.FromWorld)];
    }

    static void AssertClose(Vector2[] expected, Vector2[] actual)
    {
        for (var i = 0; i < expected.Length; i++) Assert.True(Vector2.Distance(expected[i], actual[i]) < 0.05f, $"{actual[i]} instead of {expected[i]}");
    }
}
