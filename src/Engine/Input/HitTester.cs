/*
 * Turns a screen point into the node that a touch there would reach. The point is converted to
 * world space once, then the layers are tried from last to first. Within a layer the search asks
 * children before their parent, deriving each child's transform from its parent's on the way down.
 */
using System.Numerics;

namespace Kestova.Engine;

/// <summary>Hit testing: finds the node under a point, in reverse drawing order.</summary>
public sealed class HitTester(Screen screen, List<Canvas> layers)
{
    /// <summary>The uppermost node under the point.</summary>
    public Node? Find(Vector2 point)
    {
        var world = screen.ToWorld(point);
        for (var i = layers.Count - 1; i >= 0; i--)
        {
            if (Find(layers[i], layers[i].Node, layers[i].Transform, world) is { } found) return found;
        }

        return null;
    }

    static Node? Find(Canvas layer, Node node, in NodeTransform transform, Vector2 world)
    {
        if (node.Group is { IsRunning: true, BlocksInput: false }) return null;
        var isInside = Contains(transform, layer.BleedOf(node, transform.Size.X), world);
        // A running mask cuts off its descendants too; without one, children that stick out of
        // their parent can still be hit.
        if (!isInside && node.Mask is { IsRunning: true }) return null;

        for (var i = node.ChildList.Count - 1; i >= 0; i--)
        {
            if (node.ChildList[i] is { IsLive: true, IsLayer: false } child
                && Find(layer, child, child.TransformIn(transform), world) is { } found)
            {
                return found;
            }
        }

        return isInside && TakesTouches(node) ? node : null;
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

    static bool Contains(in NodeTransform transform, float bleed, Vector2 world)
    {
        if (!Matrix3x2.Invert(transform.ToWorld, out var back)) return false;
        // Runs from 0 to 1 across the node: at width 200 and pivot 0.5, a local x of -100 gives 0.
        // A bleed of 20 then widens the range, only sideways, to -0.1 to 1.1.
        var share = Vector2.Transform(world, back) / transform.Size + transform.Pivot;
        var beyond = bleed / transform.Size.X;
        return share.X >= -beyond && share.X <= 1 + beyond && share.Y is >= 0 and <= 1;
    }
}
