/*
 * Takes purchases through YooKassa: the game creates a payment, opens its page, checks the status
 * once the player is back, and captures what was authorised. YookassaServer holds the payments and
 * the requests, so the tests can compare both with the player's gems, also after a restart. Other
 * tests cover refused page addresses and a currency that YooKassa's config doesn't list, and the
 * last one uses the client without a game purchase, over a LoopbackServer.
 */
using System.Net;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class YookassaTests : PurchaseFixture
{
    const string Email = "player@example.org";

    public YookassaTests() => Store = StoreKind.Yookassa;

    [Fact]
    public void APaymentCarriesItsReceiptAndTheLogHoldsNoSecrets()
    {
        (YookassaConfig["emailScreen"], YookassaConfig["descriptionBase"]) = (true, "Cobble Ford: {0}");
        YookassaConfig["russianDescriptions"] = new Dictionary<string, string> { [Tier] = "pack" };
        Start();
        BuyPack();
        Settle();
        // Closing the popup that asks for the email gives the purchase up, which counts as unpaid.
        Host.ClosePopups();
        Assert.Equal([false], Outcomes);

        BuyPack();
        Settle();
        // An address without a dot in its domain is turned down before anything is sent. The text
        // stays in the field, so typing ".org" next completes it.
        Enter("player@example");
        Assert.Empty(Yookassa.Requests);
        Enter(".org");
        Complete(TestPayment.Paid);

        Assert.Equal(
            ["POST /v3/payments", "GET /v3/payments/payment-0", "POST /v3/payments/payment-0/capture"],
            Yookassa.Requests.Select(static sent => sent.Line));
        const string Amount = """{"value":"4.99","currency":"USD"}""";
        var body = $$"""
            {"amount":{{Amount}},"receipt":{"type":"payment","customer":{"email":"{{Email}}"},"items":[{"description":"Cobble Ford: pack",
            "amount":{{Amount}},"vat_code":1,"quantity":1,"payment_subject":"commodity","payment_mode":"full_prepayment"}],"send":true,
            "settlements":[{"type":"cashless","amount":{{Amount}}}]},
            "confirmation":{"type":"redirect","return_url":"cobbleford://mainactivity","confirmation_url":""},
            "capture":false,"description":"Cobble Ford: pack"}
            """;
        // Compared character by character, so the order of the properties matters too. The line
        // breaks are only there for reading and are removed first.
        Assert.Equal(body.ReplaceLineEndings(""), Yookassa.Requests[0].Body);
        Assert.All(Yookassa.Requests, static sent => Assert.Equal("application/json", sent.Request.Content?.Headers.ContentType?.MediaType));
        // Basic authorisation is the shop id and the key joined by a colon, in Base64. As it can
        // be decoded, the log must not hold it either.
        var login = Convert.ToBase64String("1234567:live_do-not-log"u8);
        Assert.All(Yookassa.Requests, sent => Assert.Equal($"Basic {login}", sent.Request.Headers.Authorization!.ToString()));

        ExpectFaults("Payment request failed");
        Yookassa.Refusal = HttpStatusCode.Unauthorized;
        BuyPack();
        Settle();
        // Three requests for the paid purchase and one that is refused, with no repeat.
        Assert.Equal(4, Yookassa.Requests.Count);
        Assert.Equal([false, true, false], Outcomes);
        Assert.DoesNotContain(Lines, line => new[] { SecretKey, login, Email }.Any(line.Contains));

        void Enter(string text)
        {
            Stage.Root.GetBelow<TextField>()!.Write();
            Host.Type(text);
            Host.PressKey(Key.Enter);
            Settle();
        }
    }

    [Fact]
    public void APaymentThatIsAuthorisedAfterThePlayerLeftIsCancelled()
    {
        Start();
        var before = Gems;
        BuyPack();
        // Leaves the payment "pending" on the server while the game drops the purchase. The next
        // line then authorises it, as if the player had paid on the page after all.
        Complete(TestPayment.Cancelled);
        Yookassa.SetLatest("waiting_for_capture");

        Kill();
        Assert.Equal((before, "canceled"), (Gems, Yookassa.Payments["payment-0"]));
    }

    [Fact]
    public void WhileAPaymentIsCheckedNothingElseIsSold()
    {
        Start();
        BuyPack(100);
        Host.WaitUntil(() => IsAsked);
        // Without Settle, the check that this tap begins is still running when the second pack is
        // bought, so the only outcome is the refusal of that pack.
        ComeBack();
        BuyPack(300);
        Assert.Equal([false], Outcomes);
    }

    [Fact]
    public void AnAuthorisedPaymentOutlivesAStartWithoutAnAnswer()
    {
        ExpectFaults("Max attempts reached");
        Start();
        var before = Gems;
        BuyPack();
        Answer(TestPayment.Paid);
        // From here on only the requests of the next run are counted.
        Yookassa.Requests.Clear();
        Yookassa.Unreachable = "payment-0";
        Kill();
        Host.FastForward(TimeSpan.FromSeconds(30));
        // Four checks go unanswered before the game gives up. It gives no gems, but keeps the
        // payment for the next start.
        Assert.Equal((before, 4), (Gems, Yookassa.Requests.Count));

        Yookassa.Unreachable = null;
        Restart();
        Start();
        Assert.Equal((before + PackGems, "succeeded"), (Gems, Yookassa.Payments["payment-0"]));
    }

    [Fact]
    public void OnlyWebPagesAreOpened()
    {
        ExpectFaults("Payment request failed");
        // The address comes from the server's answer, and opening it would start a local program
        // instead of a page.
        Yookassa.PageAddress = "file:///bin/sh";
        Start();
        BuyPack();
        Settle();

        Assert.Empty(Host.Opened);
        Assert.Equal(["Purchases are unavailable at this time. Please try again later."], Alerts);
        Assert.False(InterruptiveOverlay.isActive);
    }

    [Fact]
    public void AnotherCurrencyGoesToThePlatformAndIsConvertedOnceADay()
    {
        // Set before Start, which therefore leaves it in place: this server answers the requests
        // for exchange rates.
        var rates = new FileServer { Texts = { ["convertToUSD"] = "0.0125" } };
        (Stage.Web.HandlerOverride, StoreSettings) = (
            rates, new() { Currency = "RUB", UnitsPerDollar = 100, ConversionHost = new("http://127.0.0.1") });
        Start();
        BuyPack();
        // The game was started with YooKassa's config, but that lists only USD, so a purchase in
        // RUB goes to the platform. Changing Store now makes Complete answer the platform's
        // prompt.
        Store = StoreKind.Platform;
        Complete(TestPayment.Paid);
        // At 100 units per dollar, 4.99 becomes 499 RUB, and the rate of 0.0125 makes that 6.2375
        // dollars.
        Assert.Equal(499 * 0.0125, Reports.Details[Reports.Events.IndexOf("purchase")]["revenue_in_usd"]);

        // An hour later the stored rate still serves, so there is one request in all; 24 hours
        // after that it is too old and a second follows.
        foreach (var (hours, requests) in new[] { (1, 1), (24, 2) })
        {
            Restart(TimeSpan.FromHours(hours));
            (Stage.Web.HandlerOverride, rates.Texts["convertToUSD"]) = (rates, "0.01");
            Start();
            Assert.Equal(requests, rates.Asked.Count(static address => address.EndsWith("/convertToUSD", StringComparison.Ordinal)));
        }

        // The player's total counts the pack's dollar price, not the converted revenue.
        Assert.Equal(4.99f, SegmentationRFM.iapRevenueTotal);
        Assert.False(CurrencyConverter.TryConvertToUsd("EUR", 1, out _));
    }

    [Fact]
    public void TheClientSpeaksToARealServer()
    {
        using var server = new LoopbackServer(Yookassa);
        var client = new YookassaApiClient(new(server.Address), new() { ShopId = "1", SecretKey = new(SecretKey) }, vatCode: 4);
        var request = client.GeneratePaymentRequest("pack", YookassaRecords.Amount.Of(1234.5, "RUB"), "", capture: false, "");
        var payment = Await(client.SendPurchaseRequest(request));
        Yookassa.SetLatest("waiting_for_capture");
        Assert.Equal("succeeded", Await(client.CapturePayment(request, payment.Id)).Status);
        // The slash has to be escaped so that the id remains one part of the path and can't lead
        // to another address of the API.
        Await(client.CheckPaymentStatus("../refunds"));

        Assert.Equal("GET /v3/payments/..%2Frefunds", Yookassa.Requests[2].Line);
        Assert.Contains("""{"value":"1234.50","currency":"RUB"},"vat_code":4""", Yookassa.Requests[0].Body);
        // Creating and capturing must each carry exactly one key of their own. With a shared key
        // the capture could be taken for a repeat of the first request.
        Assert.Equal(
            2, Yookassa.Requests.Take(2).Select(static sent => sent.Request.Headers.GetValues("Idempotence-Key").Single()).Distinct().Count());

        T Await<T>(Task<T> answer)
        {
            // Waits by way of the host until the task is done, so GetResult doesn't block, and it
            // throws the task's own exception rather than an AggregateException.
            LoopbackServer.Await(Host, () => answer.IsCompleted);
            return answer.GetAwaiter().GetResult();
        }
    }
}
