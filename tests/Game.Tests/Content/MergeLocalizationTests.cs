/*
 * Checks which language the game speaks and how a text reaches those who ask for it, before and
 * after MergeLocalization.Init supplies a table.
 */
using Kestova.Game.Content;

namespace Kestova.Game.Tests;

public sealed class MergeLocalizationTests : GameFixture
{
    const string Texts = "Key,English,German,Portuguese\nhello,Hello {0},Hallo {0},Oi {0}";

    /// <summary>
    /// A region falls back to its language. "zh-CN" is kept as "zh" although the table has no such
    /// column, while a bare "zh" and the unknown "el-GR" end in English.
    /// </summary>
    [Theory]
    [InlineData("pt-BR", "pt")]
    [InlineData("de", "de")]
    [InlineData("el-GR", "en")]
    [InlineData("zh-CN", "zh")]
    [InlineData("zh-Hant-HK", "zh-Hant")]
    [InlineData("zh", "en")]
    public void SpeaksTheSystemsLanguageUntilThePlayerChooses(string system, string expected)
    {
        // French is never the result, so the second language isn't tried.
        Host.Languages = [system, "fr"];
        MergeLocalization.Init(LocalizationTable.Read(Texts));
        Assert.Equal(expected, MergeLocalization.currentLocaleID);

        MergeLocalization.SelectLocale("ar");
        // Loading a table again must not undo the player's choice.
        MergeLocalization.Init(LocalizationTable.Read(Texts));
        Assert.True(MergeLocalization.isArabic);
    }

    [Fact]
    public void WhoAsksTooEarlyGetsTheTextLaterAndEachTimeItChanges()
    {
        var heard = new List<string>();
        MergeLocalization.GetLocalizationAsync(heard.Add, "hello", "Ann");
        Assert.Empty(heard);
        MergeLocalization.Init(LocalizationTable.Read(Texts));
        MergeLocalization.SelectLocale("de");
        MergeLocalization.GetLocalizationAsync(heard.Add, "hello", "Bob");
        // Ann's early request is answered by Init and again by the change to German. Bob's comes
        // later and is answered at once.
        Assert.Equal(["Hello Ann", "Hallo Ann", "Hallo Bob"], heard);
    }

    [Fact]
    public void ATextThatDoesNotFitItsArgumentsIsEmpty()
    {
        MergeLocalization.Init(LocalizationTable.Read("Key,English\npair,{0} and {1}"));
        Assert.Equal("", MergeLocalization.GetLocalization("pair", "Ann"));
        Assert.Single(Errors);
    }
}
