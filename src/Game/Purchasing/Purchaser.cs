namespace Kestova.Purchasing;

/// <summary>The entry point to the app stores.</summary>
public static class Purchaser
{
    /// <summary>Whether a store can be asked for its products.</summary>
    public static bool initialized { get; internal set; }

    internal static void ResetAll() => initialized = false;
}
