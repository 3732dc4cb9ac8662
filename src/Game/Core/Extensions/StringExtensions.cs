namespace Kestova.Game.Core;

public static class StringExtensions
{
    /// <summary>Splits a text so that there is always a first piece to look at, also of no text.</summary>
    public static string[] SafeSplit(this string? text, char[] separators, StringSplitOptions options = StringSplitOptions.None) =>
        string.IsNullOrEmpty(text) ? [""] : text.Split(separators, options);
}
