namespace Kestova.Engine;

/// <summary>Brings rows, columns, grids and fitted sizes up to date, once for all that has changed about them.</summary>
sealed class LayoutQueue
{
    /// <summary>Each round carries a change one step further through the tree, so no sound layout needs as many.</summary>
    const int MostRounds = 100;

    List<Node> changed = [];
    List<Node> flushing = [];

    public void Add(Node node) => changed.Add(node);

    public void Flush()
    {
        for (var round = 0; changed.Count > 0 && round < MostRounds; round++)
        {
            (flushing, changed) = (changed, flushing);

            // Trees are built from the outside in, and the outer sizes build on the inner ones.
            for (var i = flushing.Count - 1; i >= 0; i--) Flush(flushing[i]);
            flushing.Clear();
        }

        foreach (var node in changed)
        {
            Log.Error($"The layout of '{node.Path}' never comes to rest: something in it changes with every try. It stays as it is for now.");
            node.IsLayoutDirty = false;
        }

        changed.Clear();
    }

    /// <summary>What the node changes about itself on the way doesn't make it unsettled again.</summary>
    static void Flush(Node node)
    {
        try
        {
            if (node.Sizing is { On: true } sizing) sizing.Apply();
            if (node.Arrangement is { On: true } arrangement) arrangement.Arrange();
        }
        catch (Exception exception)
        {
            Log.Error($"The layout of '{node.Path}' failed", exception);
        }

        node.IsLayoutDirty = false;
    }
}
