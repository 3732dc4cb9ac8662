using System.Numerics;
using Kestova.Engine;

namespace Kestova.Gallery;

/// <summary>Finds texts that are too long in translation: shrunk too much, overflowing or overlapping each other.</summary>
static class TextFitCheck
{
    /// <summary>The smallest share of its size that a text may shrink to.</summary>
    const float Least = 0.6f;

    /// <summary>The overlap allowed between neighbours, in pixels.</summary>
    const float Slack = 3;

    /// <summary>The empty space above and below a line's letters, as fractions of the font size.</summary>
    const float AirAbove = 0.25f, AirBelow = 0.15f;

    public static IEnumerable<string> FindOn(Stage stage)
    {
        var seen = new List<(Label Label, Area Area)>();
        var plates = new List<(int Above, Area Area)>();
        foreach (var graphic in stage.Root.AllBelow<Graphic>().Where(IsSeen))
        {
            if (graphic is not Label label)
            {
                if (graphic is Drawing or Panel { Alpha: 1, Style.Top.A: > 0.5f })
                {
                    plates.Add((seen.Count, AreaOf(graphic.Node, Vector2.Zero, graphic.Node.Size)));
                }

                continue;
            }

            if (label.Text.Trim().Length == 0) continue;
            var (bounds, scale) = label.Fit();
            var letter = label.Style.Size * scale;
            var area = AreaOf(label.Node, new(bounds.Left, bounds.Top + AirAbove * letter), new(bounds.Right, bounds.Bottom - AirBelow * letter));
            if (scale < Least) yield return $"{scale:P0} of its size: {Describe(label)}";
            if (bounds.Width > label.Node.Width + Slack || bounds.Height > label.Node.Height + Slack)
            {
                yield return $"stands out of its place: {Describe(label)}";
            }

            foreach (var (index, (other, otherArea)) in seen.Index())
            {
                // An overlap doesn't count where a panel between the two texts hides the lower one.
                var shared = area.Within(otherArea);
                if (shared.IsLarge && !plates.Exists(plate => plate.Above > index && plate.Area.Holds(shared)))
                {
                    yield return $"overlaps: {Describe(label)} and {Describe(other)}";
                }
            }

            seen.Add((label, area));
        }
    }

    static string Describe(Label label) => $"'{label.Text.ReplaceLineEndings(" ")}' ({label.Node.Path})";

    static bool IsSeen(Graphic graphic)
    {
        if (!graphic.IsRunning || graphic.Alpha < 0.1f) return false;
        for (var node = graphic.Node; node is not null; node = node.Parent)
        {
            if (node.Scale.X == 0 || node.Get<Group>() is { Opacity: < 0.1f }) return false;
        }

        return true;
    }

    /// <summary>Returns the visible screen area of a part of a node, clipped by its ancestors' masks.</summary>
    static Area AreaOf(Node node, Vector2 from, Vector2 to)
    {
        var area = Area.Of(node, from, to);
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<Mask>() is not null) area = area.Within(Area.Of(above, Vector2.Zero, above.Size));
        }

        return area;
    }

    readonly record struct Area(Vector2 Low, Vector2 High)
    {
        public bool IsLarge => High.X - Low.X > Slack && High.Y - Low.Y > Slack;

        public static Area Of(Node node, Vector2 from, Vector2 to)
        {
            Span<Vector2> corners = stackalloc Vector2[4];
            node.GetWorldCorners(corners);
            var (right, down) = ((corners[2] - corners[1]) / node.Width, (corners[0] - corners[1]) / node.Height);
            var screen = Stage.Current.Screen;
            var (one, other) = (screen.FromWorld(corners[1] + right * from.X + down * from.Y), screen.FromWorld(corners[1] + right * to.X + down * to.Y));
            return new(Vector2.Min(one, other), Vector2.Max(one, other));
        }

        public Area Within(Area other) => new(Vector2.Max(Low, other.Low), Vector2.Min(High, other.High));

        public bool Holds(Area other) => Within(other) == other;
    }
}
