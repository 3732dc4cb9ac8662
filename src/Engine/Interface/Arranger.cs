namespace Kestova.Engine;

/// <summary>Brings rows, columns, grids and fitted sizes up to date, the innermost first, since the outer ones build on them.</summary>
sealed class Arranger
{
    /// <summary>Arrangements that still chase each other after this many turns never come to rest.</summary>
    const int MostTurns = 10_000;

    readonly PriorityQueue<Node, int> unsettled = new();

    public void Add(Node node) => unsettled.Enqueue(node, -Depth(node));

    public void Settle()
    {
        for (var turn = 0; unsettled.TryDequeue(out var node, out _); turn++)
        {
            node.IsUnsettled = false;
            if (turn == MostTurns)
            {
                Log.Error($"The layout of '{node.Path}' never comes to rest; it stays as it is for now.");
                while (unsettled.TryDequeue(out var left, out _)) left.IsUnsettled = false;
                return;
            }

            if (node.Exists) Settle(node);
        }
    }

    /// <summary>Settles everything below a node and the node itself at once, so that sizes can be read in the same call.</summary>
    public static void Rebuild(Node node)
    {
        foreach (var child in node.Children)
        {
            if (child is { Exists: true, Active: true }) Rebuild(child);
        }

        Settle(node);
    }

    static void Settle(Node node)
    {
        if (node.Fit is { On: true } fit) fit.Apply();
        if (node.Arrangement is { On: true } arrangement) arrangement.Arrange();
    }

    static int Depth(Node node)
    {
        var depth = 0;
        for (var above = node.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }
}
