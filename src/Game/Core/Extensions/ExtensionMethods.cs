namespace Kestova.Game.Core;

/// <summary>Small things that the game asks of plain values.</summary>
public static class ExtensionMethods
{
    /// <summary>The nearest whole number; a half goes up.</summary>
    public static int RoundToInt(this float value) => (int)Math.Floor(value + 0.5);
}
