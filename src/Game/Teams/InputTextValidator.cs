using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Kestova.Game.Values;

namespace Kestova.Game.Teams;

/// <summary>Checks what players write for others to read.</summary>
public static class InputTextValidator
{
    public enum Result
    {
        Unknown,
        Valid,
        TooShort,
        TooLong,
        DisallowedSymbols,
        DisallowedWords,
    }

    /// <summary>Returns the first failure: length, symbols, words, lines.</summary>
    /// <param name="maxLinesCount">Lines are counted only above 1.</param>
    public static Result Validate(string str, bool checkSymbols, bool checkOffensive, int minLength, int maxLength, int maxLinesCount)
    {
        if (str.Length < minLength) return Result.TooShort;
        if (str.Length > maxLength) return Result.TooLong;
        if (checkSymbols && !IsName(str)) return Result.DisallowedSymbols;
        if (checkOffensive && IsOffensive(str)) return Result.DisallowedWords;
        return maxLinesCount > 1 && !checkSymbols && str.AsSpan().Count('\n') >= maxLinesCount ? Result.TooLong : Result.Valid;
    }

    /// <summary>Letters and digits of any script, and a few signs. An accent or vowel mark needs a letter to stand on.</summary>
    static bool IsName(string text)
    {
        var isInLetter = false;
        foreach (var symbol in text.EnumerateRunes())
        {
            var isMark = Rune.GetUnicodeCategory(symbol) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
            isInLetter = isMark ? isInLetter : Rune.IsLetter(symbol);
            if (!isInLetter && !Rune.IsDigit(symbol) && symbol.Value is not (' ' or '.' or '_' or '%' or '+' or '-')) return false;
        }

        return !string.IsNullOrWhiteSpace(text);
    }

    static bool IsOffensive(string text)
    {
        var words = FlexValues.GetObject<string[]>("offensive_list", JsonUtil.SerializerMode.FastWithWrapper) ?? [];
        return words.Any(word =>
            !string.IsNullOrEmpty(word) && text.Contains(word, StringComparison.OrdinalIgnoreCase)
            && Regex.IsMatch(text, $@"\b{Regex.Escape(word)}\b", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant));
    }
}
