/*
 * Tests that the rate for converting to dollars is fetched, retried and kept. One test runs
 * against a loopback server whose replies it changes between requests, the other against a handler
 * that never replies. Both load the game with a conversion host in the settings, call
 * CurrencyConverter.Init and move the host's time forward until the retry is due.
 */
using System.Collections.Concurrent;
using System.Net;
using Kestova.Purchasing;

namespace Kestova.Game.Tests;

public sealed class CurrencyConverterTests : GameFixture
{
    [Fact]
    public void TheRateComesFromARealServerAfterARefusalAndOutlivesABadAnswer()
    {
        ExpectFaults("no positive number");
        using var rates = new RateService { Status = HttpStatusCode.ServiceUnavailable };
        using var server = new LoopbackServer(rates);
        LoadGame(new() { Services = new() { Settings = new() { Store = new() { ConversionHost = new(server.Address) } } } });
        var updates = 0;
        CurrencyConverter.onExchangeRateUpdated += () => updates++;

        CurrencyConverter.Init("RUB");
        LoopbackServer.Await(Host, () => rates.Requests.Count == 1);
        Assert.Equal($"POST /convertToUSD user_id={UserIdentifiers.userId}&currency=RUB&value=1", rates.Requests.Single());
        LoopbackServer.Await(Host, () => Warnings.Any(static line => line.Contains("503")));
        Assert.False(CurrencyConverter.TryConvertToUsd("RUB", 149, out _));

        (rates.Status, rates.Rate) = (HttpStatusCode.OK, "0.0108");
        // Game time advances only until the second request is out. From then on the loop just
        // waits for the reply, so no further retry can slip in and spoil the counts.
        LoopbackServer.Await(Host, () =>
        {
            if (rates.Requests.Count == 1) Host.Frame(TimeSpan.FromSeconds(0.1));
            return updates == 1;
        });

        // After a day Init asks again and gets text instead of a number. The old rate must
        // survive: 149 * 0.0108 = 1.6092. Three requests with one update show that the bad reply
        // was fetched but not taken over.
        rates.Rate = "closed today";
        Host.Frame(TimeSpan.FromDays(1));
        CurrencyConverter.Init("RUB");
        LoopbackServer.Await(Host, () => Lines.Any(static line => line.Contains("no positive number")));
        Assert.True(CurrencyConverter.TryConvertToUsd("RUB", 149, out var dollars));
        Assert.Equal(1.6092, dollars, 0.00001);
        Assert.Equal((3, 1), (rates.Requests.Count, updates));
    }

    /// <summary>
    /// Within 95 seconds the first request is given up with a single warning and a second one is
    /// sent.
    /// </summary>
    [Fact]
    public void AServerThatNeverAnswersIsAskedAgain()
    {
        using var silent = new SilentService();
        LoadGame(new() { Services = new() { Settings = new() { Store = new() { ConversionHost = new("https://rates.example") } } } });
        Stage.Web.HandlerOverride = silent;
        CurrencyConverter.Init("RUB");
        Host.Wait(95);
        Assert.Equal(2, silent.Requests);
        Assert.Single(Warnings, static line => line.Contains("no exchange rate for RUB"));
    }

    sealed class SilentService : HttpMessageHandler
    {
        public int Requests { get; private set; }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Requests++;
            // The task never completes by itself; it ends only when the caller cancels, so a
            // client without a time limit would hang here.
            return new TaskCompletionSource<HttpResponseMessage>().Task.WaitAsync(cancellationToken);
        }
    }

    sealed class RateService : HttpMessageHandler
    {
        public HttpStatusCode Status { get; set; }
        public string Rate { get; set; } = "1";
        /// <summary>
        /// Requests are added while the test polls the count, so the queue has to bear use from
        /// several threads.
        /// </summary>
        public ConcurrentQueue<string> Requests { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // The reply is built before the request is listed. A test that sees the request and
            // then changes Status or Rate therefore can't alter the reply to it.
            var reply = new HttpResponseMessage(Status) { Content = new StringContent(Rate) };
            Requests.Enqueue($"{request.Method} {request.RequestUri!.AbsolutePath} {await request.Content!.ReadAsStringAsync(cancellationToken)}");
            return reply;
        }
    }
}
