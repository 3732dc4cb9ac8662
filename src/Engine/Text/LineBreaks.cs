using System.Text.RegularExpressions;

namespace Kestova.Engine;

/// <summary>Prevents line breaks inside words in Korean and Japanese, which the text library would break anywhere.</summary>
static partial class LineBreaks
{
    /// <summary>The zero-width word joiner, which forbids a line break.</summary>
    public const char Joiner = '\u2060';

    /// <summary>Korean breaks at spaces. Japanese has none, but a hiragana ending usually marks a word boundary.</summary>
    public static string Join(string text)
    {
        text = BlankAfterWideSign().Replace(text, "");
        return (Kana().IsMatch(text) ? InsideJapanesePhrase() : InsideKoreanWord()).Replace(text, $"{Joiner}");
    }

    /// <summary>Puts each sentence on a line of its own.</summary>
    public static string SplitSentences(string text) => BetweenSentences().Replace(text, "\n");

    /// <summary>Punctuation followed by a lower-case letter doesn't end a sentence.</summary>
    [GeneratedRegex(@"(?<=[.!?…؟]) (?!\p{Ll})|(?<=[。！？])(?=[\p{L}\d])")]
    private static partial Regex BetweenSentences();

    /// <summary>Full-width punctuation includes its own spacing.</summary>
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
