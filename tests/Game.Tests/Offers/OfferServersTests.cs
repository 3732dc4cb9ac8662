/*
 * Tests how offers take their prices, goods and art from two web services, both played by one
 * in-memory message handler. A test puts answers into the handler's files by path, starts the game
 * and reads the open popup; changing a file changes the next answer. The segment replaces a slot's
 * price and items, and the tests follow it through payments, restarts, failures and missing
 * consent. The handler belongs to the test object and not to the game, so its answers outlast a
 * restart.
 */
using System.Net;
using Kestova.Game.Offers;
using Kestova.Game.Platform;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>The clients of the segmentation server and of the art service.</summary>
public sealed class OfferServersTests : OfferFixture
{
    /// <summary>
    /// Without a segment the prices read $4.99 and $2.99. The segments here replace only A_1, so
    /// the first price tells whether one is in force.
    /// </summary>
    const string Slots = """
        {"id":"A_1","iap":"usd_4.99","items":[{"id":"gems","value":100}]},{"id":"A_2","iap":"usd_2.99","items":[{"id":"coins","value":1}]}
        """;

    readonly Server server = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASegmentThatChangesDuringAPaymentGivesWhatWasPaidFor(bool isKilled)
    {
        // The segment lowers A_1 from $4.99 to $2.99, which is why both slots show the same price
        // below.
        StartSegmented(Segment("usd_2.99", 250));
        Assert.StartsWith("user_id=", server.Posted);
        var gems = ProfileStorage.numGems;
        Ask();
        Assert.Equal(["$2.99", "$2.99"], Prices());
        Press("A_1");

        // The new segment arrives after the press but before the payment, so the purchase must
        // keep the 250 gems of its old price and not give 900.
        server.Files["segment"] = Segment("usd_4.99", 900);
        AIOfferSegmentationInitializer.ActiveLoader!.Load("again");
        Pass(0.5);
        Pay();
        if (isKilled)
        {
            Restart(isKilled: true);
            Start();
        }

        CloseChests();
        Assert.Equal(gems + 250, ProfileStorage.numGems);

        Ask();
        Assert.Equal(["$4.99", "$2.99"], Prices());
        Press("A_1");
        Pay();
        CloseChests();
        Restart(isKilled: true);
        Start();
        CloseChests();
        // Both purchases count once, 250 + 900 = 1150 gems, also after one more restart.
        Assert.Equal(gems + 250 + 900, ProfileStorage.numGems);
    }

    /// <summary>
    /// A failed request and an answer without a segment id both leave the stored segment in force,
    /// at $2.99. An answer that says it is disabled is a valid one, and brings back the configured
    /// $4.99.
    /// </summary>
    [Theory]
    [InlineData(null, "$2.99")]
    [InlineData("""{"enabled":true,"batch_id":"b","segment_id":""}""", "$2.99")]
    [InlineData("""{"enabled":false}""", "$4.99")]
    public void TheLastSegmentStandsInForAServerThatFails(string? answer, string price)
    {
        StartSegmented(Segment("usd_2.99", 250));
        server.Files["segment"] = answer is null ? null : Bytes(answer);
        Restart();
        Start();
        Ask();
        Assert.Equal(price, Prices()[0]);
    }

    [Fact]
    public void TheServerIsAskedOnlyWithThePlayersConsent()
    {
        StartSegmented(Segment("usd_2.99", 250));
        GDPR.Decline(GDPR.consentPlatform);
        Restart();
        Start();
        Ask();
        Assert.Equal("$4.99", Prices()[0]);
        // Consent is given while the offer is open, and the price has to follow without a restart.
        GDPR.ForcedAccept(silent: true, GDPR.consentPlatform);
        Pass(1.5);
        Assert.Equal("$2.99", Prices()[0]);
    }

    [Fact]
    public void AnOpenOfferFollowsTheSegmentUnlessNoStoreSellsItsPrice()
    {
        // No store product has this price, so the slot keeps its configured $4.99 until a segment
        // with a known price replaces it.
        StartSegmented(Segment("usd_77.77", 250));
        Ask();
        Assert.Equal("$4.99", Prices()[0]);
        server.Files["segment"] = Segment("usd_2.99", 250);
        AIOfferSegmentationInitializer.ActiveLoader!.Load("again");
        Pass(1.5);
        Assert.Equal("$2.99", Prices()[0]);
    }

    [Fact]
    public void APurchaseThatOnlyACloudSaveRemembersIsGrantedOnce()
    {
        StartSegmented(Segment("usd_2.99", 250));
        var gems = ProfileStorage.numGems;
        Ask();
        Press("A_1");
        Pay();
        // The chest shows that the game has dealt with the payment, so the purchase is on record
        // before the debt is deleted.
        Host.WaitUntil(() => Scene.ChestScreen.IsShown);

        // Debts stay on their device.
        DataStorage.DeleteKey("LiveOpsPurchaseProcessor.storageDebtData");
        DataStorage.Save(true);
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            Start();
            // Checked after each start: the first must bring the 250 gems without the debt, and
            // the second must not add them again.
            Assert.Equal(gems + 250, ProfileStorage.numGems);
        }
    }

    [Fact]
    public void TheReportsFollowAnOfferFromItsOpeningToItsPurchase()
    {
        StartSegmented(Segment("usd_2.99", 250));
        Ask();
        Press("A_1");
        Pay();
        CloseChests();

        var offering = Stage.Events("offering").Select(static line => line.ToString()).ToArray();
        Assert.Equal(2, offering.Length);
        Assert.Contains("not_enough_gems_spend_attempt", offering[0]);
        Assert.Contains("usd_2.99", offering[1]);
        Assert.All(offering, static line => Assert.Contains("segment_id", line));
        Assert.Contains("not_enough_gems_spend_attempt", Assert.Single(Stage.Events("fomo_offer_purchase")).ToString());
        // Lists the goods of both slots: the 250 gems come from the segment, the single coin from
        // the configured A_2.
        Assert.Contains("gems:250;coins:1", Assert.Single(Stage.Events("fomo_offer_close")).ToString());
    }

    [Fact]
    public void GeneratedArtChangesOnlyWhenAllOfItHasArrived()
    {
        // The path of this address is dropped: the requests arrive under the folder of the offer's
        // config, as "art/offer.json".
        Values["cds_url"] = "http://127.0.0.1:9/ignored/path";
        Values["ai_offer_config"] = """{"is_enabled":true,"use_ai_header":true,"request_timeout_sec":5,"folder_url":"art/","offer_config_name":"offer.json"}""";
        Configure([Offer("A", "'styleId':'ai_offer_v1','optionalElements':[false,false,false],'localisation':['','']")], Group("A"));
        using var picture = Stage.Pictures["🌻"].Render(0.2f);
        using var png = picture.Encode();
        Start();
        Ask();

        // Each step builds on the one before. Failed metadata leaves the default title; a broken
        // picture or unreadable metadata keeps the last complete pair of picture and title, so
        // "Rainy" appears only once its picture can be decoded.
        Expect(null, "", "Special offer");
        server.Files["art/one.png"] = png.ToArray();
        Expect("""{"image_id":"one","header_en":"Sunny"}""", "one", "Sunny");
        Assert.NotNull(Popup!.Node.Find("Key art")!.Get<Picture>()!.Override);
        server.Files["art/two.png"] = Bytes("no picture");
        Expect("""{"image_id":"two","header_en":"Rainy"}""", "one", "Sunny");
        Expect("<html>", "one", "Sunny");
        server.Files["art/two.png"] = png.ToArray();
        Expect("""{"image_id":"two","header_en":"Rainy"}""", "two", "Rainy");

        void Expect(string? metadata, string id, string title)
        {
            server.Files["art/offer.json"] = metadata is null ? null : Bytes(metadata);

            // The second request begins only when the first has been dealt with, for which a worker stores the picture in real time.
            var asked = server.MetadataRequests;
            // Each try advances the game by a tenth of a second, while the limit of 30 seconds is
            // real time. If 3 requests had been counted before, this waits for the fifth.
            Assert.True(SpinWait.SpinUntil(() =>
            {
                Pass(0.1);
                return server.MetadataRequests >= asked + 2;
            }, TimeSpan.FromSeconds(30)));
            Assert.Equal((id, title), (AIOfferDownloadScheduler.imageId, Popup!.Node.Find("Ribbon")!.GetBelow<Label>()!.Text));
        }
    }

    /// <summary>
    /// Puts the handler in place of the network for the game process that is about to begin.
    /// </summary>
    protected override void BeginProcess() => Stage.Web.HandlerOverride = server;

    static byte[] Bytes(string text) => System.Text.Encoding.UTF8.GetBytes(text);

    /// <summary>
    /// The keys lead from the offer's group through the offer to its slot, so "shelf" has to match
    /// the groupId that StartSegmented configures. The spaces between the closing braces are
    /// needed, because two in a row would be read as the end of an interpolation.
    /// </summary>
    static byte[] Segment(string iap, int gems) => Bytes($$"""
        {"enabled":true,"batch_id":"b","segment_id":"s","placements":{"shelf":{"A":{"A_1":{"iap":"{{iap}}","items":[{"id":"gems","value":{{gems}} }] } } } } }
        """);

    void StartSegmented(byte[] segment)
    {
        // The answer is stored before the start, so that the game's first request already finds
        // it.
        server.Files["segment"] = segment;
        Values["ai_offer_segmentation_config"] = """
            {"segmentation_enabled":true,"transport":"Cloud","cloud_function_url":"http://127.0.0.1:9/segment",
             "request_timeout_sec":9,"use_cached_on_error":true}
            """;
        Configure([Offer("A", "'groupId':'shelf'", Slots)], Group("A"));
        Start();
    }

    /// <summary>
    /// Needs an open offer, and returns the prices in the order of the buttons, so index 0 is A_1.
    /// </summary>
    string[] Prices() => [.. Popup!.Node.AllBelow<PricedButton>().Select(static button => button.Price)];

    sealed class Server : HttpMessageHandler
    {
        /// <summary>By path; what is null or missing fails.</summary>
        public Dictionary<string, byte[]?> Files { get; } = [];

        public string Posted { get; private set; } = "";
        public int MetadataRequests { get; private set; }

        /// <summary>
        /// Notes the request before choosing the answer, so metadata requests that fail are counted
        /// too. The leading slash is cut off: "/segment" is looked up as "segment".
        /// </summary>
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var path = request.RequestUri!.AbsolutePath[1..];
            if (request.Content is { } form) Posted = await form.ReadAsStringAsync(cancellationToken);
            if (path.EndsWith(".json", StringComparison.Ordinal)) MetadataRequests++;
            return Files.GetValueOrDefault(path) is { } file
                ? new() { Content = new ByteArrayContent(file) }
                : new(HttpStatusCode.InternalServerError);
        }
    }
}
