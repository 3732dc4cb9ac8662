using System.Numerics;

namespace Kestova.Game.Core;

/// <summary>Helpers for numbers, dates and grids.</summary>
public static class ExtensionMethods
{
    /// <summary>The nearest whole number; a half goes up.</summary>
    public static int RoundToInt(this float value) => (int)Math.Floor(value + 0.5);

    /// <summary>A sum that stops at the greatest number, for amounts that come from a save and may be damaged.</summary>
    public static int SumUpToLimit<T>(this IEnumerable<T> items, Func<T, int> amount) =>
        (int)Math.Clamp(items.Sum(item => (long)amount(item)), int.MinValue, int.MaxValue);

    /// <summary>Truncates the date to the hour.</summary>
    public static DateTime CuttingToHour(this DateTime date) => date.AddTicks(-(date.Ticks % TimeSpan.TicksPerHour));

    /// <summary>Reads a colour as HTML writes it: "#" and hexadecimal digits, or a name.</summary>
    public static bool TryConvertToColor(this string? text, out Color color) => Color.TryParse(text, out color);

    /// <summary>The pivot that makes a node grow out of a point, which is measured like the node's position.</summary>
    public static Vector2 CalculateRelativePivot(this Node node, Vector2 referencePos) =>
        new Vector2(0.5f) - (node.Position - referencePos) / node.Layout.SizeDelta;

    /// <summary>The matching elements of a grid, ordered by the first index and then the second.</summary>
    public static List<T> FindAllElements<T>(this T[,] array, Func<T, bool> predicate) => [.. array.Cast<T>().Where(predicate)];
}
