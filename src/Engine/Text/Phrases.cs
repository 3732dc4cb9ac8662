using System.Text.RegularExpressions;

namespace Kestova.Engine;

/// <summary>
/// Keeps together what belongs together in languages that the text library would break between any two letters.
/// </summary>
static partial class Phrases
{
    /// <summary>Has no width, and no line ends beside it.</summary>
    public const char Joiner = '\u2060';

    /// <summary>Korean lines end between words. Japanese has none to see, but an ending mostly tells where the next word begins.</summary>
    public static string Join(string text)
    {
        text = BlankAfterWideSign().Replace(text, "");
        return (Kana().IsMatch(text) ? InsideJapanesePhrase() : InsideKoreanWord()).Replace(text, $"{Joiner}");
    }

    /// <summary>Puts each sentence on a line of its own.</summary>
    public static string PartSentences(string text) => BetweenSentences().Replace(text, "\n");

    /// <summary>What goes on with a small letter was no end.</summary>
    [GeneratedRegex(@"(?<=[.!?…؟]) (?!\p{Ll})|(?<=[。！？])(?=[\p{L}\d])")]
    private static partial Regex BetweenSentences();

    /// <summary>Such signs bring their own space.</summary>
    [GeneratedRegex("(?<=[。、！？：；，]) ")]
    private static partial Regex BlankAfterWideSign();

    [GeneratedRegex("[ぁ-ゖァ-ヺ]")]
    private static partial Regex Kana();

    [GeneratedRegex(@"(?<=[가-힣\d])(?=[가-힣])")]
    private static partial Regex InsideKoreanWord();

    /// <summary>Between all letters but after を, and where another script follows hiragana that isn't just a polite お or ご.</summary>
    [GeneratedRegex(@"(?<=[ぁ-ゖァ-ヺー々一-鿿\d])(?<!を)(?=[ぁ-ゖァ-ヺー々一-鿿\d])(?!(?<=[ぁ-ゖ-[おご]])[^ぁ-ゖ])")]
    private static partial Regex InsideJapanesePhrase();
}
