/*
 * Checks that a web call ends in a reply with the right outcome, and that it does so through the
 * host's frames. Some tests talk to a loopback server over real sockets; others put a stub handler
 * in place of the network. Replies arrive only while frames are stepped, so Finish and Until keep
 * stepping the host while they wait. The outcomes cover bad answers, bad addresses, aborted calls,
 * time limits and a missing network.
 */
using System.Net;
using System.Net.Sockets;

namespace Kestova.Engine.Tests;

public sealed class WebTests : IDisposable
{
    readonly HeadlessHost host = new();

    Web Web => host.Stage.Web;

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", WebOutcome.Success, 200, "hello")]
    [InlineData("HTTP/1.1 304 Not Modified\r\nLast-Modified: now\r\n\r\n", WebOutcome.Success, 304, "")]
    [InlineData("HTTP/1.1 409 Conflict\r\nContent-Length: 5\r\n\r\nnewer", WebOutcome.HttpError, 409, "newer")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\nhello", WebOutcome.NoConnection, 0, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 5\r\n\r\nhello", WebOutcome.Unreadable, 0, "")]
    [InlineData("Who is there?\r\n\r\n", WebOutcome.Unreadable, 0, "")]
    public void AnAnswerHasOneOfFourOutcomes(string answer, WebOutcome outcome, int status, string body)
    {
        using var server = new Server();
        // Not awaited, because this thread has to step the frames in which the reply arrives.
        _ = server.Answer(answer);

        var reply = Finish(Web.Send(new(server.Address)));

        // An answer cut off after 5 of its 500 bytes counts as no connection, and text that claims
        // to be gzip as unreadable. Both report status 0 and no body, whereas the 409 keeps its
        // status and text.
        Assert.Equal((outcome, status, body), (reply.Outcome, reply.Status, reply.Text));
        Assert.Equal(outcome == WebOutcome.Success, reply.Error == "");
    }

    [Theory]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("http://[")]
    [InlineData("file:///etc/hostname")]
    [InlineData("")]
    public void AnAddressThatLeadsNowhereEndsWithoutAConnection(string address) =>
        Assert.Equal(WebOutcome.NoConnection, Finish(Web.Send(new(address))).Outcome);

    [Fact]
    public async Task TheServerGetsTheFieldsInTheirOrderAndTheHeaders()
    {
        using var server = new Server();
        var question = server.Answer("HTTP/1.1 204 No Content\r\n\r\n");
        // The values try what form encoding has to change: a space becomes a plus, a real plus
        // becomes %2B, and half a surrogate pair is sent as the replacement character. The
        // repeated name must appear twice.
        var form = WebRequest.Form(server.Address + "save", ("token", "a b&c=d"), ("body", "é+"), ("again", ""), ("again", "\uD83E"));

        Finish(Web.Send(form with { Headers = [("X-Game", "7"), ("If-Modified-Since", "Mon, 01 Jun 2026 12:00:00 GMT")] }));

        var text = await question;
        Assert.StartsWith("POST /save HTTP/1.1\r\n", text, StringComparison.Ordinal);
        Assert.Contains("\r\nX-Game: 7\r\n", text, StringComparison.Ordinal);
        Assert.Contains("\r\nIf-Modified-Since: Mon, 01 Jun 2026 12:00:00 GMT\r\n", text, StringComparison.Ordinal);
        Assert.Contains("\r\nContent-Type: application/x-www-form-urlencoded\r\n", text, StringComparison.Ordinal);
        Assert.EndsWith("\r\n\r\ntoken=a+b%26c%3Dd&body=%C3%A9%2B&again=&again=%EF%BF%BD", text, StringComparison.Ordinal);
    }

    [Fact]
    public void ADownloadTellsHowFarItIsUntilItIsGivenUp()
    {
        using var server = new Server();
        var hangUp = new TaskCompletionSource();
        // The open connection withholds the other 15 bytes, so the download stays unfinished until
        // the test aborts it.
        _ = server.Answer("HTTP/1.1 200 OK\r\nContent-Length: 20\r\n\r\nhello", hangUp.Task);

        var call = Web.Send(new(server.Address));
        Until(() => call.BytesReceived == 5);
        Assert.Equal(20, call.BytesExpected);
        Assert.False(call.IsDone);

        call.Abort();
        // Aborting does not end the call on the spot; its reply comes with the next frame.
        Assert.False(call.IsDone);
        host.Frames();
        Assert.Equal(WebOutcome.NoConnection, call.Reply?.Outcome);
        hangUp.SetResult();
    }

    /// <summary>The system would go on sending it for minutes, until the connection is back.</summary>
    [Fact]
    public void AGivenUpRequestCantArriveLater()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Server.ReceiveBufferSize = 4096;
        listener.Start();
        // The body of 32 MiB is far larger than the receive buffer, so much of it is still unsent
        // when the call is aborted.
        var call = Web.Send(new($"http://{listener.LocalEndpoint}/") { Method = "POST", Body = new byte[1 << 25] });
        using var client = listener.AcceptSocket();
        Assert.True(SpinWait.SpinUntil(() => client.Available > 1000, TimeSpan.FromSeconds(20)));
        call.Abort();
        var part = new byte[4096];
        // Reading first drains what has already arrived. A connection closed in good order would
        // then give 0 and fail the test; the exception shows that it was reset, which discards
        // what was still to be sent.
        Assert.Throws<SocketException>(() => SpinWait.SpinUntil(() => client.Receive(part) == 0));
    }

    [Fact]
    public void WhatAStandInAnswersArrivesInTheNextFrame()
    {
        Web.HandlerOverride =
            new StubHandler(static _ => Task.FromResult(new HttpResponseMessage { Content = new StringContent("hello") }));
        var story = new List<string>();

        async void Ask()
        {
            var reply = await Web.Send(new("https://cobbleford.example/"));
            story.Add($"{reply.Text} in frame {host.Stage.Clock.Frame}, {(host.Stage.MainThread.IsCurrent ? "main" : "other")} thread");
        }

        IEnumerator<Wait> AskInARoutine()
        {
            var call = Web.Send(new("https://cobbleford.example/"));
            yield return Wait.Until(() => call.IsDone);
            story.Add($"{call.Reply!.Text} in a routine");
        }

        // Send the request mid-frame, before this frame's replies are delivered.
        host.Stage.MainThread.Post(Ask);
        host.Stage.Routines.Start(AskInARoutine());
        host.Frames();
        Assert.Empty(story);
        host.Frames(2);
        // The routine sees that the call is done before the awaiting method goes on, although that
        // one asked through a post.
        Assert.Equal(["hello in a routine", "hello in frame 2, main thread"], story);
    }

    [Fact]
    public void SilenceFailureAndAMissingNetworkEndACallToo()
    {
        // This handler never answers, so only the time limit can end the call: not yet after 1.9
        // seconds, but by 2.1.
        Web.HandlerOverride = new StubHandler(static _ => new TaskCompletionSource<HttpResponseMessage>().Task);
        var silent = Web.Send(new("https://cobbleford.example/") { TimeLimit = 2 });
        host.Wait(1.9);
        Assert.False(silent.IsDone);
        host.Wait(0.2);
        Assert.Equal(WebOutcome.NoConnection, silent.Reply?.Outcome);

        Web.HandlerOverride = new StubHandler(static _ => throw new InvalidOperationException("broken"));
        var failed = Finish(Web.Send(new("https://cobbleford.example/")));
        Assert.Equal((WebOutcome.NoConnection, "broken"), (failed.Outcome, failed.Error));

        var asked = false;
        // The assignment inside the text notes that the handler was asked, which must not happen
        // without a network.
        Web.HandlerOverride = new StubHandler(_ => Task.FromResult(new HttpResponseMessage { ReasonPhrase = $"{asked = true}" }));
        Web.Reachability = Reachability.None;
        Assert.Equal(WebOutcome.NoConnection, Finish(Web.Send(new("https://cobbleford.example/"))).Outcome);
        Assert.False(asked);
    }

    WebReply Finish(WebCall call)
    {
        Until(() => call.IsDone);
        return call.Reply!;
    }

    /// <summary>Real servers answer in real time, which the stepped clock doesn't know.</summary>
    void Until(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // Each try steps one frame, since a call is never done without one. The limit of 20
        // seconds is real time.
        host.Frames();
        return condition();
    }, TimeSpan.FromSeconds(20)));

    sealed class StubHandler(Func<HttpRequestMessage, Task<HttpResponseMessage>> answer) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) => answer(request);
    }
}
