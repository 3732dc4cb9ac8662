using System.Text.RegularExpressions;

namespace Kestova.Engine;

/// <summary>Prevents line breaks inside words where the text library would allow them: in Korean and Japanese, and at any hyphen.</summary>
static partial class LineBreaks
{
    /// <summary>The zero-width word joiner, which forbids a line break.</summary>
    public const char Joiner = '\u2060';

    /// <summary>Korean breaks at spaces. Japanese has none, but a hiragana ending usually marks a word boundary.</summary>
    public static string Join(string text)
    {
        text = AtShortPart().Replace(BlankAfterWideSign().Replace(text, ""), $"{Joiner}");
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

    /// <summary>After the hyphen of a compound with a part of up to three letters, which would look lost on another line: что-то, E-Mail.</summary>
    [GeneratedRegex(@"(?<=\b\p{L}{1,3}-)(?=\p{L})|(?<=\p{L}-)(?=\p{L}{1,3}\b)")]
    private static partial Regex AtShortPart();

    [GeneratedRegex("[ぁ-ゖァ-ヺ]")]
    private static partial Regex Kana();

    [GeneratedRegex(@"(?<=[가-힣\d])(?=[가-힣])")]
    private static partial Regex InsideKoreanWord();

    /// <summary>Between all letters but after を, and where another script follows hiragana that isn't just a polite お or ご.</summary>
    [GeneratedRegex(@"(?<=[ぁ-ゖァ-ヺー々一-鿿\d])(?<!を)(?=[ぁ-ゖァ-ヺー々一-鿿\d])(?!(?<=[ぁ-ゖ-[おご]])[^ぁ-ゖ])")]
    private static partial Regex InsideJapanesePhrase();
}
