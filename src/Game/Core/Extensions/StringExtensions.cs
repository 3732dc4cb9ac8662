namespace Kestova.Game.Core;

public static class StringExtensions
{
    /// <summary>Splits a string and always returns at least one element, even for null.</summary>
    public static string[] SafeSplit(this string? text, char[] separators, StringSplitOptions options = StringSplitOptions.None) =>
        string.IsNullOrEmpty(text) ? [""] : text.Split(separators, options);
}
