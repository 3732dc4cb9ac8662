namespace Kestova.Game.Core;

/// <summary>Helpers for numbers, dates and grids.</summary>
public static class ExtensionMethods
{
    /// <summary>The nearest whole number; a half goes up.</summary>
    public static int RoundToInt(this float value) => (int)Math.Floor(value + 0.5);

    /// <summary>Truncates the date to the hour.</summary>
    public static DateTime CuttingToHour(this DateTime date) => date.AddTicks(-(date.Ticks % TimeSpan.TicksPerHour));

    /// <summary>The matching elements of a grid, ordered by the first index and then the second.</summary>
    public static List<T> FindAllElements<T>(this T[,] array, Func<T, bool> predicate) => [.. array.Cast<T>().Where(predicate)];
}
