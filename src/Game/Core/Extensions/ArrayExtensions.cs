namespace Kestova.Game.Core;

/// <summary>Safe indexing for indices that come from remote values and may be out of range.</summary>
public static class ArrayExtensions
{
    public static T GetByIndexOrDefault<T>(this IReadOnlyList<T>? array, int index, T defaultValue, bool reportError)
    {
        if (array is not null && index >= 0 && index < array.Count) return array[index];
        if (reportError) Log.Error(new ExceptionCustom("Can't get array element", ""));
        return defaultValue;
    }

    /// <param name="defaultValueMin">Returned for a negative index or an empty list.</param>
    /// <param name="defaultValueMax">Returned for an index past the end.</param>
    public static T GetByIndexOrDefault<T>(this IReadOnlyList<T>? array, int index, T defaultValueMin, T defaultValueMax)
    {
        if (array is not null && index >= 0 && index < array.Count) return array[index];
        Log.Error(new ExceptionCustom($"Can't get array element order: {index}, defaultValue: {defaultValueMin}", ""));
        return array is { Count: > 0 } && index >= 0 ? defaultValueMax : defaultValueMin;
    }

    /// <summary>A new array with the elements of both, or the source itself when there is nothing to add.</summary>
    public static T[] AppendRange<T>(this T[]? source, T[]? toAdd) => toAdd is { Length: > 0 } ? [.. source ?? [], .. toAdd] : source ?? [];
}
