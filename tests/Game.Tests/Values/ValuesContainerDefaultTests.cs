/*
 * Checks the built-in values and the cache that carries the server's last values into a start
 * without it. Most tests set values on the server, update, start again and then set up the
 * built-in layer alone, so that what is read can only come from the cache or the defaults. Others
 * write the cache, the older store or the default files by hand before Setup reads them. Records
 * have a rule of their own: a broken one gives way to the last good one, and bare braces withdraw
 * it.
 */
using Kestova.Game.Values;
using static Kestova.Game.Values.ValuesContainerDefaultType;

namespace Kestova.Game.Tests;

public sealed class ValuesContainerDefaultTests : ValuesFixture
{
    /// <summary>
    /// The sale entry sets no value, so its default is false.
    /// </summary>
    static readonly ValuesContainerDefaultEntry[] entries =
    [
        Number("end", 1),
        new() { type = ValuesContainerDefaultType.Double, key = "share", doubleValue = 0.5 },
        new() { type = Bool, key = "sale" },
        Text("name", "Ford"),
        Text("price", """{"gems":2}"""),
    ];

    string CacheFile => Path.Combine(Stage.Folders.Cache, "remoteConfigCache.json");

    [Fact]
    public void AStartWithoutTheServerGoesOnWithItsLastValues()
    {
        ExpectFaults("price can't be parsed");
        // The values test the cache's limits: 3,000,000,000 doesn't fit into an int, the name has
        // letters outside ASCII, and the price can't be parsed, so the built-in 2 has to answer
        // for it.
        SetOnServer(new { end = 3_000_000_000, share = 0.1, sale = true, name = "Grüße", price = "{broken" });
        FlexValues.Setup(BuiltIn(entries), LoadNimbra());
        FlexValues.ForceUpdate();

        StartAgain();
        // Only the built-in layer is set up, so the server's values below must have been kept by
        // the start before.
        FlexValues.Setup(BuiltIn(entries));

        Assert.Equal(3_000_000_000, FlexValues.GetLong("end"));
        Assert.Equal(0.1, FlexValues.GetDouble("share"));
        Assert.True(FlexValues.GetBool("sale"));
        Assert.Equal("Grüße", FlexValues.GetString("name"));
        Assert.Equal("Ford", FlexValues.GetString("name", forceDefault: true));
        Assert.Equal(2, FlexValues.GetObject<Price>("price")?.gems);
    }

    [Theory]
    [InlineData("{broken", true)]
    [InlineData("{broken", false)]
    [InlineData("""{"gems":-1}""", true)]
    [InlineData("""{"gems":-1}""", false)]
    public void TheLastGoodRecordStaysInForceAlsoWithoutTheServer(string text, bool isReadAtOnce)
    {
        ExpectFaults("price can't be parsed");
        Start("""{"gems":3}""", expected: 3);
        // When the broken text isn't read at once, nothing has refused it yet in this start. The
        // next one, without the server, must still find the 3.
        Start(text, isReadAtOnce ? 3 : null);
        Start(null, expected: 3);
        Start(text, expected: 3);
        Start("""{"gems":4}""", expected: 4);
        Start(null, expected: 4);
        Start("{}", expected: 2);
        // After the braces the good record is the built-in one. The broken text must not bring
        // back the 4 that was withdrawn.
        Start(text, expected: 2);

        void Start(string? price, int? expected)
        {
            StartAgain();
            if (price is not null) SetOnServer(new { price });
            // Without a price the server's layer is left out altogether, since its folder still
            // holds the text of an earlier start.
            FlexValues.Setup(price is null ? [BuiltIn(entries)] : [BuiltIn(entries), LoadNimbra()]);
            FlexValues.ForceUpdate();
            if (expected is null) return;
            Assert.Equal(expected, FlexValues.GetObject<Price>("price")?.gems);
            // A second update after the read lets what was learnt from reading the record reach
            // the next start.
            FlexValues.ForceUpdate();
        }
    }

    [Theory]
    [InlineData("{}\n")]
    [InlineData("{\r\n}\r\n")]
    public void AFileThatHoldsOnlyBracesTakesItsRecordBack(string text)
    {
        foreach (var (price, expected) in new[] { ("""{"gems":3}""", 3), (text, 2), (null, 2) })
        {
            StartAgain();
            // Written as a raw file so that the line breaks around the braces are kept.
            if (price is not null) System.IO.File.WriteAllText(Path.Combine(ServerFolder, "price.json"), price);
            FlexValues.Setup(price is null ? [BuiltIn(entries)] : [BuiltIn(entries), LoadNimbra()]);
            FlexValues.ForceUpdate();
            Assert.Equal(expected, FlexValues.GetObject<Price>("price")?.gems);
        }
    }

    [Fact]
    public void ARecordThatWasReadAheadGivesWayToWhatHasReplacedItsText()
    {
        // In the second start the kept text with the 3 can be read ahead before the server's
        // braces arrive. That early result has to give way to the built-in 2.
        foreach (var (price, expected) in new[] { ("""{"gems":3}""", 3), ("{}", 2) })
        {
            StartAgain();
            SetOnServer(new { price });
            var nimbra = LoadNimbra();
            FlexValues.MapKeyToType<Price>("price");
            FlexValues.Setup(BuiltIn(entries), nimbra);
            FlexValues.ForceUpdate();
            FinishReadingAhead();
            Assert.Equal(expected, FlexValues.GetObject<Price>("price")?.gems);
        }
    }

    [Fact]
    public void ANewVersionsDefaultsReachAPlayerWhoKeepsTheServersOtherValues()
    {
        SetOnServer(new { end = 5, share = 0.1 });
        FlexValues.Setup(BuiltIn(entries), LoadNimbra());
        FlexValues.ForceUpdate();

        StartAgain();
        // Only the default of end has changed among the values the server gave, so its 5 is
        // dropped for the new 2, while share keeps 0.1. The sale and the name never came from the
        // server and follow the new defaults.
        FlexValues.Setup(BuiltIn(Number("end", 2), entries[1], entries[2] with { boolValue = true }, Text("name", "Bridge")));

        Assert.Equal((2, 0.1), (FlexValues.GetLong("end"), FlexValues.GetDouble("share")));
        Assert.Equal((true, "Bridge"), (FlexValues.GetBool("sale"), FlexValues.GetString("name")));
    }

    [Fact]
    public void AKeyInTwoFilesIsAnErrorThatNamesBoth()
    {
        foreach (var feature in new[] { "shop", "teams" })
        {
            System.IO.File.WriteAllText(Path.Combine(ServerFolder, $"{feature}.json"), """{"entries":[{"type":"Long","key":"end"}]}""");
        }

        Assert.Single(ValuesContainerDefaultData.Load(ServerFolder).entries);
        // The first file keeps the key. The error is logged for the second one and names both.
        Assert.Equal("values/teams.json: end is a value of shop.json already.", Assert.Single(Errors));
    }

    /// <summary>
    /// The first cache is well formed but doesn't say which defaults it was saved with, so its -7
    /// can't be judged and is dropped. The others hold nulls, break off or are empty.
    /// </summary>
    [Theory]
    [InlineData("""{"dictionaryInt":{"end":-7,"sale":1},"dictionaryFloat":{"share":0.25},"dictionaryString":{"name":"Old"}}""")]
    [InlineData("""{"dictionaryInt":null,"dictionaryString":{"name":null}}""")]
    [InlineData("""{"dictionaryInt":{"end":""")]
    [InlineData("")]
    public void ACacheThatIsBrokenOrDoesNotKnowItsDefaultsGivesWayToTheBuiltInValues(string file)
    {
        System.IO.File.WriteAllText(CacheFile, file);
        FlexValues.Setup(BuiltIn(entries));
        Assert.Equal((1, "Ford"), (FlexValues.GetLong("end"), FlexValues.GetString("name")));
    }

    [Fact]
    public void TakesOverWhatOlderVersionsKeptInTheStore()
    {
        DataStorage.SetInt("end", 12, true);
        DataStorage.SetInt("sale", 2, true);
        DataStorage.SetString("name", "Old", true);

        FlexValues.Setup(BuiltIn(entries));

        // A stored 2 is no true flag: the result is false, although the caller's default is true.
        Assert.Equal((12, false, "Old"), (FlexValues.GetLong("end"), FlexValues.GetBool("sale", true), FlexValues.GetString("name")));
        // The old entries are removed once they are taken over, so they can't override later
        // values.
        Assert.False(DataStorage.HasKey("end") || DataStorage.HasKey("sale") || DataStorage.HasKey("name"));
    }

    [Fact]
    public void TheGamesOwnValuesCanAllBeRead()
    {
        // Loads the defaults that come with the game and reads a number and a nested record,
        // neither of which may log an error.
        FlexValues.Setup(new ValuesContainerDefault(ValuesContainerDefaultData.Load()));
        Assert.Equal(100, FlexValues.GetDouble("container_speedup_cost_multiplier"));
        Assert.Contains("FirstV2", FlexValues.GetObject<Dictionary<string, string[]>>("ftue_registry")!["ftueList"]);
        Assert.Empty(Errors);
    }
}
