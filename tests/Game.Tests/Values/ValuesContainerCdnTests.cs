/*
 * Checks the layer whose values are files on a server. Load stacks the built-in entries, the
 * server's values and the files, and waits until the files are in. Texts on the fake server decide
 * what is found, and its holding mode freezes requests so that the state in between can be
 * checked. Several tests start again to see what the copies on the device do.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class ValuesContainerCdnTests : ValuesFixture
{
    [Theory]
    [InlineData("""{"gems":3}""", 3)]
    [InlineData("""{"gems":""", 2)]
    [InlineData(" {} ", 2)]
    [InlineData("null", 2)]
    [InlineData(null, 2)]
    public void TheCopyInTheGameStepsInForAFileThatIsEmptyBrokenOrMissing(string? text, int gems)
    {
        AllowFaults("It is no valid JSON", "404 Not Found");
        if (text is not null) Files.Texts["price"] = text;
        FlexValues.MapKeyToType<Price>("price");
        // The second start also meets whatever the first one kept on the device, and has to give
        // the same answer.
        for (var start = 0; start < 2; start++)
        {
            Load(File("price", """{"gems":2}"""));
            Assert.Equal(gems, FlexValues.GetObject<Price>("price")?.gems);
            StartAgain();
        }
    }

    [Fact]
    public void AFileThatHasChangedReplacesTheRecordOfTheOldOne()
    {
        Files.Texts["price"] = """{"gems":3}""";
        var (nimbra, cdn) = Load(File("price"));
        Assert.Equal(3, FlexValues.GetObject<Price>("price")?.gems);

        Files.Texts["price"] = """{"gems":4}""";
        Files.IsHolding = true;
        // Each update sends its own request although the one before is still held, and the old
        // record stays readable meanwhile.
        foreach (var requests in new[] { 1, 2 })
        {
            nimbra.ForceUpdate();
            Until(() => Files.Held.Count == requests);
            Assert.Equal(3, FlexValues.GetObject<Price>("price")?.gems);
        }

        var updates = 0;
        cdn.onUpdated += () => updates++;
        Files.AnswerAll();
        Host.Frames(5);
        // Two answers arrive together, but the subscribers hear of one update.
        Assert.Equal(1, updates);
        Assert.Equal(4, FlexValues.GetObject<Price>("price")?.gems);
    }

    [Fact]
    public void FourFilesAtMostAreOnTheirWayAndOneUpdateFollowsTheLast()
    {
        Files.IsHolding = true;
        var entries = Enumerable.Range(0, 10).Select(static number => File($"file{number}")).ToArray();
        foreach (var entry in entries) Files.Texts[entry.key] = entry.key;
        var builtIn = BuiltIn(entries);
        var cdn = new ValuesContainerCdn(builtIn, builtIn);
        FlexValues.Setup(builtIn, cdn);
        var updates = 0;
        cdn.onUpdated += () => updates++;

        // Ten files go out as 4, 4 and 2. AnswerAll empties the held list, so each count covers
        // only the new requests, and no update may come before the last answer.
        foreach (var expected in new[] { 4, 4, 2 })
        {
            Host.Frames(5);
            Assert.Equal((expected, 0), (Files.Held.Count, updates));
            Files.AnswerAll();
        }

        Host.Frames(5);
        Assert.Equal((true, 1, "file9"), (cdn.loaded, updates, FlexValues.GetString("file9")));
    }

    [Fact]
    public void TheServerAddsFilesAndMovesThem()
    {
        ExpectFaults("nowhere");
        // The part after cdn_ is the key: cdn_news adds a file, cdn_price moves an existing one to
        // price2, and cdn_bad has no usable address, so its key stays without a value.
        SetOnServer(new { cdn_news = FileServer.Address + "news", cdn_price = FileServer.Address + "price2", cdn_bad = "nowhere" });
        (Files.Texts["news"], Files.Texts["price2"]) = ("Hello", "8");
        Load(File("price"));
        Assert.Equal(("Hello", "8", "none"), (FlexValues.GetString("news"), FlexValues.GetString("price"), FlexValues.GetString("bad", "none")));
    }

    [Fact]
    public void AnEmptiedFileTakesItsRecordBackAtTheSecondStart()
    {
        SetOnServer(new { cdn_price = FileServer.Address + "price" });
        Files.Texts["price"] = """{"gems":3}""";
        Start();
        Files.Texts["price"] = "{}\n";
        Start();
        // The result is checked only after this further start. The braces, unlike a missing file,
        // withdraw the 3, and the built-in 2 is back in force.
        Start();
        Assert.Equal(2, FlexValues.GetObject<Price>("price")?.gems);

        void Start()
        {
            StartAgain();
            Load(Text("price", """{"gems":2}"""));
        }
    }

    [Fact]
    public void ARecordThatIsNoFileStaysWithTheServer()
    {
        SetOnServer(new { price = new { gems = 3 } });
        Load(Text("price", """{"gems":2}"""));
        // The type is made known only after loading. Reading ahead must not put the built-in 2
        // over the server's 3, which is a plain value and not a file.
        FlexValues.MapKeyToType<Price>("price");

        FinishReadingAhead();
        Assert.Equal(3, FlexValues.GetObject<Price>("price")?.gems);
    }

    [Fact]
    public void WithoutTheServerTheFilesOnTheDeviceAnswerAtOnce()
    {
        Files.Texts["price"] = "8";
        var (_, cdn) = Load(File("price"));
        Files.Asked.Clear();
        Stage.Web.Reachability = Reachability.None;

        // There is no waiting after this call: the copies on the device have to be readable when
        // it returns, without a single request.
        cdn.LoadLocal();

        Assert.Equal("8", cdn.GetString("price", ""));
        Assert.Equal(8, FlexValues.GetObject<int>("price"));
        Assert.Empty(Files.Asked);
    }

    (ValuesContainerNimbra Nimbra, ValuesContainerCdn Cdn) Load(params ValuesContainerDefaultEntry[] entries)
    {
        var builtIn = BuiltIn(entries);
        var nimbra = LoadNimbra();
        FlexValues.Setup(builtIn, nimbra);
        var cdn = new ValuesContainerCdn(builtIn, nimbra);
        // The last layer that has a value decides, so the files come after the server's values and
        // the built-in ones.
        FlexValues.Setup(builtIn, nimbra, cdn);
        Until(() => cdn.loaded);
        return (nimbra, cdn);
    }
}
