/*
 * Checks the parser that splits a spreadsheet's text into cells, and the table that finds a text
 * by key and language.
 */
using Kestova.Game.Content;

namespace Kestova.Game.Tests;

public sealed class LocalizationTableTests : ContentFixture
{
    /// <summary>
    /// An empty cell at the end of a row is dropped, one in the middle stays, and blank lines give
    /// no row. A written \n becomes a line break only inside quotes.
    /// </summary>
    [Theory]
    [InlineData("a,b,\r\n\nc,d", "a|b", "c|d")]
    [InlineData("a,,b", "a||b")]
    [InlineData("k,\"a, \"\"b\"\"\"", "k|a, \"b\"")]
    [InlineData("k,\"one\\ntwo \\\"three\\\"\",x", "k|one\ntwo \"three\"|x")]
    [InlineData("k,one\\ntwo\n", "k|one\\ntwo")]
    [InlineData("k,\"\",x\nl,\"line\nline\"", "k||x", "l|line\nline")]
    public void ReadsWhatSpreadsheetsWrite(string text, params string[] rows) =>
        Assert.Equal(rows, CsvToJson.ParseCSV(text, ',').Select(static row => string.Join('|', row)));

    [Fact]
    public void TakesTheFirstOfTwoTextsAndEnglishForAnUnknownLanguage()
    {
        ExpectFaults("LocaleID nl is not found", "key is hello");
        var table = LocalizationTable.Read("Key,English,German\nhello,Hello,Hallo\nhello,Bye,Weg\n,Nobody,Niemand");
        // An unknown language gets English and a fault, whereas "ko" gives null without one.
        Assert.Equal(
            ("Hello", "Hallo", "Hello", null),
            (table.Find("hello", "en"), table.Find("hello", "de"), table.Find("hello", "nl"), table.Find("hello", "ko")));
    }
}
