namespace Kestova.Engine;

/// <summary>Collects nodes with a dirty layout and updates each of them once.</summary>
sealed class LayoutQueue
{
    /// <summary>Each pass propagates a change by one level, so only a cyclic layout reaches this limit.</summary>
    const int MaxRounds = 100;

    List<Node> changed = [];
    List<Node> flushing = [];

    public void Add(Node node) => changed.Add(node);

    public void Flush()
    {
        for (var round = 0; changed.Count > 0 && round < MaxRounds; round++)
        {
            (flushing, changed) = (changed, flushing);

            // Go in reverse: parents are queued first, but their sizes depend on their children's.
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

    /// <summary>Clears the dirty flag last, so that the node's own changes don't queue it again.</summary>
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
