namespace Kestova.Game.Core;

/// <summary>Reads lists at places that remote values name, which may lie outside of them.</summary>
public static class ArrayExtensions
{
    public static T GetByIndexOrDefault<T>(this IReadOnlyList<T>? array, int index, T defaultValue, bool reportError)
    {
        if (array is not null && index >= 0 && index < array.Count) return array[index];
        if (reportError) Log.Error(new ExceptionCustom("Can't get array element", ""));
        return defaultValue;
    }

    /// <param name="defaultValueMin">What stands before the list, and for one that is empty.</param>
    /// <param name="defaultValueMax">What stands behind it.</param>
    public static T GetByIndexOrDefault<T>(this IReadOnlyList<T>? array, int index, T defaultValueMin, T defaultValueMax)
    {
        if (array is not null && index >= 0 && index < array.Count) return array[index];
        Log.Error(new ExceptionCustom($"Can't get array element order: {index}, defaultValue: {defaultValueMin}", ""));
        return array is { Count: > 0 } && index >= 0 ? defaultValueMax : defaultValueMin;
    }
}
