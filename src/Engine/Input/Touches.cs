using System.Numerics;

namespace Kestova.Engine;

/// <summary>Finds what lies under a point, as the player sees it: the reverse of the order in which it is drawn.</summary>
public sealed class Touches(Screen screen, List<Canvas> layers)
{
    readonly List<Node> found = [];
    bool isFirstEnough;

    public Node? Find(Vector2 point)
    {
        isFirstEnough = true;
        Look(point);
        return found.Count > 0 ? found[0] : null;
    }

    /// <summary>All nodes under the point, the uppermost first, until the next search.</summary>
    public IReadOnlyList<Node> FindAll(Vector2 point)
    {
        isFirstEnough = false;
        Look(point);
        return found;
    }

    void Look(Vector2 point)
    {
        found.Clear();
        var world = screen.ToWorld(point);
        for (var i = layers.Count - 1; i >= 0 && !IsDone; i--) Look(layers[i].Node, layers[i].Place, world);
    }

    bool IsDone => isFirstEnough && found.Count > 0;

    void Look(Node node, in Place place, Vector2 world)
    {
        if (node.Group is { IsRunning: true, BlocksInput: false }) return;
        var isInside = Covers(place, world);
        if (!isInside && node.Mask is { IsRunning: true }) return;

        for (var i = node.Offspring.Count - 1; i >= 0 && !IsDone; i--)
        {
            if (node.Offspring[i] is { IsLive: true, IsLayer: false } child) Look(child, child.PlaceIn(place), world);
        }

        if (isInside && !IsDone && TakesTouches(node)) found.Add(node);
    }

    /// <summary>What scrolls is touched in its gaps too, where it shows nothing.</summary>
    static bool TakesTouches(Node node)
    {
        foreach (var component in node.Parts)
        {
            if (component.IsRunning && component is Graphic { Touchable: true } or IScrolled) return true;
        }

        return false;
    }

    static bool Covers(in Place place, Vector2 world)
    {
        if (!Matrix3x2.Invert(place.ToWorld, out var back)) return false;
        var share = Vector2.Transform(world, back) / place.Size + place.Pivot;
        return share is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
    }
}
