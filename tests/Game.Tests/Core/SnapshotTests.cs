/*
 * Covers the snapshots of DataStorage, which carry a profile as JSON grouped by kind, and the
 * compression that can be applied to them. A snapshot is taken with GetSnapshot, possibly
 * compressed, and handed to ApplySnapshot; the tests then run frames before they look at the
 * result. ApplySnapshot is also fed damaged, flat and unknown input, where good entries must be
 * taken and bad ones reported without harm to the stored values.
 */
using System.IO.Compression;
using System.Text;

namespace Kestova.Game.Tests;

public sealed class SnapshotTests() : GameFixture(keepsData: true)
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CarriesTheWholeProfileToAnotherDevice(bool isCompressed)
    {
        // Quotes, a backslash, line breaks, Cyrillic and an emoji test the escaping, while
        // int.MinValue, 0.1f + 0.2f and float.Epsilon test that numbers lose no digit.
        const string text = "{\"items\":[\"a\\b\"]}\n\t<ключ & 🦔>";
        DataStorage.SetInt("level", int.MinValue, false);
        DataStorage.SetFloat("time", 0.1f + 0.2f, false);
        DataStorage.SetFloat("small", float.Epsilon, false);
        DataStorage.SetString("board", text, false);
        DataStorage.SetBool("sound", false, false);
        DataStorage.SetDateTime("visit", new(2026, 12, 18, 8, 32, 21), false);
        // The last argument keeps this value out of GetSnapshot(false); GetSnapshot(true) includes
        // it. That is why the other device still has its "own" token at the end.
        DataStorage.SetString("token", "secret", true);
        // A mere read registers its key with the fallback, so 5 travels in the snapshot. An empty
        // string travels as a value and replaces "not yet", but a null leaves "kept" alone.
        _ = (DataStorage.GetInt("asked for", false, 5), DataStorage.GetString("empty", false, ""), DataStorage.GetString("absent", false, null));
        var snapshot = DataStorage.GetSnapshot(false);
        Assert.Contains("secret", DataStorage.GetSnapshot(true), StringComparison.Ordinal);

        // From here on the store plays the other device, with values of its own.
        DataStorage.DeleteAll();
        DataStorage.SetString("token", "own", true);
        DataStorage.SetString("empty", "not yet", false);
        DataStorage.SetString("absent", "kept", false);
        DataStorage.SetInt("unknown there", 1, false);
        DataStorage.ApplyDirty();
        // Set after ApplyDirty, so this 3 is still waiting to be written when the snapshot
        // arrives. The snapshot has to win over it.
        DataStorage.SetInt("level", 3, false);
        DataStorage.ApplySnapshot(isCompressed ? StringCompression.Compress(snapshot) : snapshot);
        Host.Frames();
        // The restart counts as a kill, so whatever is to survive must have been stored during the
        // frames before it.
        Restart(isKilled: true);

        // The fallbacks in the number reads differ from the expected values, so a lost key cannot
        // pass unnoticed.
        Assert.Equal(int.MinValue, DataStorage.GetInt("level", false, 0));
        Assert.Equal(0.1f + 0.2f, DataStorage.GetFloat("time", false, 0));
        Assert.Equal(float.Epsilon, DataStorage.GetFloat("small", false, 0));
        Assert.Equal(text, DataStorage.GetString("board", false, ""));
        Assert.False(DataStorage.GetBool("sound", false, true));
        Assert.Equal(new DateTime(2026, 12, 18, 8, 32, 21), DataStorage.GetDateTime("visit", false, null));
        Assert.Equal(5, DataStorage.GetInt("asked for", false, 0));
        Assert.Equal(
            ("own", "", "kept"),
            (
                DataStorage.GetString("token", true, ""),
                DataStorage.GetString("empty", false, ""),
                DataStorage.GetString("absent", false, "")));
        Assert.Equal(1, DataStorage.GetInt("unknown there", false, 0));
        Assert.Empty(Errors);
    }

    [Fact]
    public void ListsTheKeysByKindInTheOrderOfTheirFirstUse()
    {
        DataStorage.GetString("name", false, null);
        DataStorage.GetString("words", false, "a \"b\"");
        DataStorage.SetInt("next_level", 3, false);
        DataStorage.RegisterInt("later", false);
        DataStorage.GetFloat("speed", false, 1.5f);
        // NaN has no form in JSON. The value must not show up in the snapshot, and any error
        // logged has to name its key.
        DataStorage.SetFloat("broken", float.NaN, false);

        Assert.Equal("""{"float":{"speed":1.5},"int":{"next_level":3,"later":0},"string":{"name":null,"words":"a \"b\""}}""", DataStorage.GetSnapshot(false));
        DataStorage.ResetAll();
        // After ResetAll the snapshot lists just the integer that was set; the keys that were
        // merely read or registered are gone.
        Assert.Equal("""{"float":{},"int":{"next_level":3},"string":{}}""", DataStorage.GetSnapshot(false));
        Assert.All(Errors, static error => Assert.Contains("broken", error, StringComparison.Ordinal));
    }

    /// <summary>The store holds 1 under "number", 1.5 under "fraction" and "old" under "text" before.</summary>
    [Theory]
    [InlineData("""{"int":{"good":5,"number":1.5,"next":6}}""", "good=5 next=6 number=1", 1)]
    [InlineData("""{"int":{"number":3000000000},"float":{"fraction":null},"string":{"text":"new"}}""", "fraction=1.5 number=1 text=new", 2)]
    [InlineData("""{"float":{"fraction":1e39}}""", "fraction=1.5", 1)]
    [InlineData("""{"float":{"fraction":2},"other":{"a":1}}""", """fraction=2 other={"a":1}""", 0)]
    [InlineData("""{"number":"12","fraction":3,"text":12}""", "fraction=3 number=12 text=12", 0)]
    [InlineData("""{"a":"12","b":1.25,"c":"word","d":"1,2,3","e":"NaN","int":4}""", "a=12 b=1.25 c=word d=1,2,3 e=NaN int=4", 0)]
    [InlineData("""{"a":1,"number":"word","text":"new"}""", "a=1 number=1 text=new", 1)]
    [InlineData("{}", "text=old", 1)]
    [InlineData("", "text=old", 1)]
    [InlineData("[1,2]", "text=old", 1)]
    [InlineData("""{"int":{"number":5""", "number=1", 1)]
    public void ReadsWhatItCanAndReportsTheRest(string snapshot, string expected, int errors)
    {
        // In the cases above, 1.5 and 3000000000 do not fit an int and 1e39 exceeds a float, so
        // the old values stay and each costs one error, while their neighbours are still applied.
        // Without the groups, values are converted to the kind already known for the key: "12"
        // becomes 12 for number, and 12 becomes "12" for text. In that flat form "int" with a
        // plain 4 is itself a key.
        DataStorage.SetInt("number", 1, false);
        DataStorage.SetFloat("fraction", 1.5f, false);
        DataStorage.SetString("text", "old", false);
        // Puts the old values into the settings, where ValueOf looks for them.
        DataStorage.ApplyDirty();

        DataStorage.ApplySnapshot(snapshot);
        Host.Frames();

        // The keys to look up are taken from the expected text itself, so values outside that list
        // are not compared.
        Assert.Equal(expected, string.Join(' ', expected.Split(' ').Select(static pair => pair.Split('=')[0]).Select(key => $"{key}={ValueOf(key)}")));
        Assert.Equal(errors, Errors.Count());
    }

    [Fact]
    public void CompressedTextsComeBackFromBothForms()
    {
        var text = string.Concat(Enumerable.Repeat("хедж 🦔 ", 5000));
        using var zipped = new MemoryStream();
        // The inner using closes the gzip stream before the bytes are read, because closing it
        // writes the last block and the trailer.
        using (var gzip = new GZipStream(zipped, CompressionLevel.Fastest)) gzip.Write(Encoding.UTF8.GetBytes(text));

        Assert.Equal(text, StringCompression.DecompressGZip(Convert.ToBase64String(zipped.ToArray())));
        Assert.Equal(text, StringCompression.Decompress(StringCompression.Compress(text)));
        Assert.Throws<FormatException>(() => StringCompression.Decompress("{}"));
    }

    /// <summary>
    /// The kind of a key is unknown here, so text is tried first, then float, then int. An empty
    /// string and NaN mean "not this kind", and a key that does not exist shows as -1.
    /// </summary>
    string ValueOf(string key) =>
        Stage.Settings.GetString(key, "") is { Length: > 0 } text ? text
        : Stage.Settings.GetFloat(key, float.NaN) is var fraction && !float.IsNaN(fraction) ? $"{fraction}"
        : $"{Stage.Settings.GetInt(key, -1)}";
}
