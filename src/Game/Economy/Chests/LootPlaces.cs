using System.Numerics;

namespace Kestova.Game.Economy;

/// <summary>Lays out a chest's rewards in up to four rows, the fullest on top.</summary>
static class LootPlaces
{
    const int MaxRows = 4, Few = 8;

    /// <summary>Returns the positions row by row from the left, relative to the center of the area.</summary>
    /// <param name="item">The size of one item. Two items alone in a row are placed side by side.</param>
    /// <param name="scale">How much smaller the items must be, so that all have room.</param>
    public static List<Vector2> Find(int count, Vector2 room, Vector2 item, out float scale)
    {
        var positions = new List<Vector2>();
        var rows = RowsFor(count);
        scale = rows is [var most, ..] ? Math.Min(1, Math.Min(room.X / most / item.X, room.Y / rows.Count / item.Y)) : 1;
        for (var row = 0; row < rows.Count; row++)
        {
            var y = room.Y / 2 - room.Y / rows.Count * (row + 0.5f);
            var step = rows[row] == 2 ? item.X * scale : room.X / rows[row];
            for (var i = 0; i < rows[row]; i++) positions.Add(new((i - (rows[row] - 1) / 2f) * step, y));
        }

        return positions;
    }

    /// <summary>The number of items in each row. Each row is a little fuller than the last, and rounding remainders carry over.</summary>
    static List<int> RowsFor(int count)
    {
        var rows = Math.Min((int)MathF.Sqrt(count), MaxRows);
        if (rows == 0) return [];
        var average = count / (float)rows;
        var (size, spread, left) = (average * 0.8f, average * 0.2f, 0f);
        var sizes = new List<int>();
        for (var row = 0; row < rows - 1; row++)
        {
            var wanted = left + size + 2 * spread / (rows - 1) * row;
            sizes.Add((int)(count <= Few ? MathF.Ceiling(wanted) : MathF.Round(wanted)));
            left = wanted - sizes[^1];
        }

        sizes.Add(count - sizes.Sum());
        sizes.Sort(static (one, other) => other.CompareTo(one));
        return sizes;
    }
}
