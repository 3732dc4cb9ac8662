/*
 * Checks where text is broken into lines, across several languages. Markup.Read prepares a text,
 * TextLayout breaks it at a given width, and LinesOf turns the result into one string with bars
 * between the lines.
 */
namespace Kestova.Engine.Tests;

public class LineBreaksTests
{
    static readonly Font font = new("Nunito_900Black.ttf", ("ja", "MPLUSRounded1c_800ExtraBold.ttf"), ("ko", "NotoSansKR_800ExtraBold.ttf"));

    [Theory]
    [InlineData("タッチでコイン3枚を集めよう", "タッチで|コイン3枚を|集めよう")]
    [InlineData("からっぽの二つを合体で次のレベルへ", "からっぽの|二つを合体で|次のレベルへ")]
    [InlineData("あとで お茶とご飯を食べる", "あとで|お茶とご飯を|食べる")]
    [InlineData("はい。 次へ", "はい。次へ")]
    [InlineData("빵집을 위해 모으세요", "빵집을 위해|모으세요")]
    [InlineData("В пузыре что-то есть", "В пузыре|что-то есть")]
    [InlineData("Ein neuer Team-Wettstreit", "Ein neuer|Team-|Wettstreit")]
    public void KeepsPhrasesTogether(string text, string lines)
    {
        using var host = new HeadlessHost();
        Assert.Equal(lines, LinesOf(new(host.Stage.Markup.Read(text, new(font, 40, Color.White)), 260, 0)));
    }

    /// <summary>
    /// A full stop alone starts no sentence: "approx." is followed by a small letter, so that text
    /// stays whole.
    /// </summary>
    [Theory]
    [InlineData("It waits. Open it?", "It waits.|Open it?")]
    [InlineData("二つ合体。次のレベルへ！", "二つ合体。|次のレベルへ！")]
    [InlineData("It costs approx. ten coins", "It costs approx. ten coins")]
    public void KnowsWhereSentencesBegin(string text, string lines) => Assert.Equal(lines, LineBreaks.SplitSentences(text).Replace('\n', '|'));

    [Theory]
    [InlineData("来てくれたんだね", "！今日は")]
    [InlineData("Willkommen", "! Hallo")]
    [InlineData("Welcome", " back")]
    public void NoticesPunctuationThatLeavesItsWord(string word, string rest)
    {
        using var host = new HeadlessHost();
        // The word fits with one unit to spare, but nothing more does. Punctuation pushed to the
        // next line is torn from its word, whereas a space is a proper place to break.
        var width = Lay(word, float.PositiveInfinity).Size.X + 1;
        Assert.Equal(rest[0] != ' ', Lay(word + rest, width).BreaksWords);

        TextLayout Lay(string text, float room) => new(host.Stage.Markup.Read(text, new(font, 40, Color.White)), room, 0);
    }

    /// <summary>
    /// Lines count whole code points, not UTF-16 units. Joiners are invisible and spaces at the
    /// ends don't matter, so both are removed.
    /// </summary>
    static string LinesOf(TextLayout layout) => string.Join('|', layout.Block.Lines.Select(line =>
    {
        var characters = Enumerable.Range(line.Start, line.Length).Select(at => char.ConvertFromUtf32(layout.Block.CodePoints[at]));
        return string.Concat(characters).Replace($"{LineBreaks.Joiner}", "").Trim();
    }));
}
