/*
 * Walks the layers from last to first and each node tree children before parent, so hits are
 * collected uppermost first. Both public searches share this walk and differ only in how many hits
 * end it. The point becomes a world position once, then each node maps it into its own space.
 */
using System.Numerics;

namespace Kestova.Engine;

/// <summary>Hit testing: finds the nodes under a point, in reverse drawing order.</summary>
public sealed class Touches(Screen screen, List<Canvas> layers)
{
    /// <summary>
    /// Reused between calls of Find, so it is cleared before each search; FindAll hands its list
    /// out and needs a new one.
    /// </summary>
    readonly List<Node> first = [];

    public Node? Find(Vector2 point)
    {
        first.Clear();
        HitTest(point, first, 1);
        return first.Count > 0 ? first[0] : null;
    }

    /// <summary>All nodes under the point, the uppermost first.</summary>
    public IReadOnlyList<Node> FindAll(Vector2 point)
    {
        var all = new List<Node>();
        HitTest(point, all, int.MaxValue);
        return all;
    }

    void HitTest(Vector2 point, List<Node> found, int wanted)
    {
        var world = screen.ToWorld(point);
        for (var i = layers.Count - 1; i >= 0 && found.Count < wanted; i--) HitTest(layers[i], layers[i].Node, layers[i].Place, world, found, wanted);
    }

    static void HitTest(Canvas layer, Node node, in Place place, Vector2 world, List<Node> found, int wanted)
    {
        // Skips the whole subtree, not just this node.
        if (node.Group is { IsRunning: true, BlocksInput: false }) return;
        var isInside = Contains(place, layer.BleedOf(node, place.Size.X), world);
        // Without a running mask, children may stick out of their parent and are still tested.
        if (!isInside && node.Mask is { IsRunning: true }) return;

        for (var i = node.ChildList.Count - 1; i >= 0 && found.Count < wanted; i--)
        {
            if (node.ChildList[i] is { IsLive: true, IsLayer: false } child) HitTest(layer, child, child.PlaceIn(place), world, found, wanted);
        }

        if (isInside && found.Count < wanted && TakesTouches(node)) found.Add(node);
    }

    /// <summary>Scroll views also take touches on their empty areas.</summary>
    static bool TakesTouches(Node node)
    {
        foreach (var component in node.ComponentList)
        {
            if (component.IsRunning && component is Graphic { Touchable: true } or IScrolled) return true;
        }

        return false;
    }

    static bool Contains(in Place place, float bleed, Vector2 world)
    {
        // A place scaled to zero has no inverse and can't be hit.
        if (!Matrix3x2.Invert(place.ToWorld, out var back)) return false;
        var share = Vector2.Transform(world, back) / place.Size + place.Pivot;
        // Bleed widens only the sides: 20 on a width of 200 accepts x from -0.1 to 1.1.
        var beyond = bleed / place.Size.X;
        return share.X >= -beyond && share.X <= 1 + beyond && share.Y is >= 0 and <= 1;
    }
}
