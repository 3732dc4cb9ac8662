namespace Kestova.Game.Core;

/// <summary>Helpers for numbers, dates and grids.</summary>
public static class ExtensionMethods
{
    /// <summary>The nearest whole number; a half goes up.</summary>
    public static int RoundToInt(this float value) => (int)Math.Floor(value + 0.5);

    /// <summary>The hour in which the date lies, as its first moment.</summary>
    public static DateTime CuttingToHour(this DateTime date) => date.AddTicks(-(date.Ticks % TimeSpan.TicksPerHour));

    /// <summary>What fits of a grid, in the order of the first index and then of the second.</summary>
    public static List<T> FindAllElements<T>(this T[,] array, Func<T, bool> predicate) => [.. array.Cast<T>().Where(predicate)];
}
