/*
 * Puts a small TCP proxy between Ann and the server, and checks that chat and requests survive
 * data that disappears without an error. Bob connects directly and so sees what really arrived.
 * Forward numbers each connection and starts a Pass for either direction, which asks before each
 * piece whether to drop it. The tests steer this from their own thread through the volatile
 * fields: silent and deaf mute connections up to a number, and losesAnswers drops the replies of
 * server functions.
 */
using System.Net;
using System.Net.Sockets;
using Kestova.Game.Social;
using Kestova.Services;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Tests;

/// <summary>A player whose packets vanish on the way, as after a change of network: nothing is closed, and nothing comes back.</summary>
public sealed class LostConnectionTests : ServerFixture
{
    /// <summary>
    /// Port 0 lets the system choose a free port, which is known only after Start.
    /// </summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    /// <summary>
    /// The numbers start at 1, so 0 mutes nothing. Connections up to silent lose both directions,
    /// those up to deaf only what the server sends.
    /// </summary>
    volatile int connections, silent, deaf, lostAnswers;
    volatile bool losesAnswers;

    [Fact]
    public void ADeadChatIsReplacedAndMissesNothing()
    {
        var (ann, bob) = JoinThroughProxy();
        Say(bob, "Before");
        Until(() => ann.Texts.Count == 1);
        // Mutes the connections that exist now. With 3 open, the fourth works, so only a new
        // connection can bring the chat back.
        silent = connections;
        Say(bob, "During");
        UntilInRealTime(() => ann.Texts.Count == 2);
        Say(bob, "After");
        Until(() => ann.Texts.Count == 3);
        Assert.Equal(["Bob: Before", "Bob: During", "Bob: After"], ann.Texts);
    }

    [Fact]
    public void WhatTheServerHasDoneIsntDoneAgainWhenItsAnswerIsLost()
    {
        var (ann, _) = JoinThroughProxy();
        var post = new ISocialMessage.Message(null, "Hello", ISocialMessage.MessageKind.Default);
        // The chat shows that the message has arrived, and the lost answer must then end in
        // success without a second "Hello".
        Assert.Equal(ResultCode.Success, TryUnanswered(done => ann.Client.SendMessage(post, ann.Chat, (result, _) => done(result)), () => ann.Texts.Count > 0));
        Assert.Equal(["Ann: Hello"], ann.Texts);

        Do(done => ann.Client.LeaveTeam(ann.Team, done));
        Assert.Equal(ResultCode.Success, TryUnanswered(done =>
            ann.Client.CreateTeam("Larks", 50, "team_logo_02", 0, "", false, "en", (result, _) => done(result)), static () => true));

        OpenChat(ann);
        foreach (var name in new[] { "Cat", "Dan" }) Join(SignIn(name), "Larks");
        var larks = ann.Team;
        Until(() => larks.enrollees.Count == 2);
        var (cat, dan) = (larks.enrollees[0], larks.enrollees[1]);
        // Ban needs a member and Decline an open request, so Cat is let in and Dan is left
        // waiting.
        Do(done => larks.Accept(ann.User, cat, done));
        foreach (var operation in new Action<Action<Result>>[]
        {
            done => larks.Decline(ann.User, dan, done),
            done => larks.Ban(ann.User, cat, done),
            done => ann.Client.RequestEnergy(5, 3600, (result, _) => done(result)),
        })
        {
            Assert.Equal(ResultCode.Success, TryUnanswered(operation, static () => true));
        }
    }

    /// <summary>Neither the answer nor the chat brings the message back, so the player is about to send it again.</summary>
    [Fact]
    public void AfterAnUnansweredMessageTheChatOpensOnlyWhenItKnowsWhetherThatArrived()
    {
        var (ann, bob) = JoinThroughProxy();
        // What Ann sends still arrives, but her open chat hears nothing, so she can't learn from
        // it that the message is there.
        deaf = connections;
        var post = new ISocialMessage.Message(null, "Hello", ISocialMessage.MessageKind.Default);
        Assert.Equal(
            ResultCode.FailureInternet,
            TryUnanswered(done => ann.Client.SendMessage(post, ann.Chat, (result, _) => done(result)), () => bob.Texts.Count > 0));
        // The chat may still be closed, but it mustn't be open without the message, or she would
        // send it twice.
        Assert.False(ann.Chat.connected && ann.Texts.Count == 0);
        Until(() => ann.Chat.connected);
        Assert.Equal(["Ann: Hello"], ann.Texts);
    }

    public override void Dispose()
    {
        base.Dispose();
        listener.Dispose();
    }

    (TestPlayer Ann, TestPlayer Bob) JoinThroughProxy()
    {
        UseWebServer();
        // Bob signs in and the port is noted before Link is replaced. Whoever signs in afterwards
        // goes through the proxy.
        var (bob, server) = (SignIn("Bob"), Link.Address.Port);
        Found(bob);
        listener.Start();
        _ = Task.Run(() => Forward(server));
        Link = new NetworkServerLink(new($"http://{listener.LocalEndpoint}/"), Backend.Keys.ServerKey);
        var ann = SignIn("Ann");
        Join(ann);
        return (ann, bob);
    }

    /// <summary>The pings go by the real time. The game's runs faster, since requests on the dead connection have to run out of it.</summary>
    void UntilInRealTime(Func<bool> condition)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        for (var last = watch.Elapsed; !condition(); last = watch.Elapsed)
        {
            Assert.True(watch.Elapsed.TotalSeconds < 60, "The chat doesn't come back.");
            Thread.Sleep(10);
            // A sleep of 10 ms gives a frame of about 40 ms. The loop reads last after the frame,
            // so the time that the frame itself took isn't added to the next.
            Host.Frame(4 * (watch.Elapsed - last));
        }
    }

    /// <summary>The request arrives, its answer doesn't, and its time runs out.</summary>
    ResultCode TryUnanswered(Action<Action<Result>> operation, Func<bool> isHeard)
    {
        var (answer, lost) = (new TaskCompletionSource<ResultCode>(), lostAnswers);
        losesAnswers = true;
        operation(result => answer.SetResult(result.code));
        Until(() => lostAnswers > lost);
        Until(isHeard);
        // Switched off before the time jumps, so that the answer to a repeated request gets
        // through. The long frame then takes the first request past its limit.
        losesAnswers = false;
        Host.Frame(TimeSpan.FromSeconds(20));
        return Await(answer.Task);
    }

    async Task Forward(int port)
    {
        while (true)
        {
            var client = await listener.AcceptTcpClientAsync();
            var (server, number) = (new TcpClient(), Interlocked.Increment(ref connections));
            await server.ConnectAsync(IPAddress.Loopback, port);
            // Shared by both directions: the request sets it, and the reply on the same connection
            // reads it. It changes with each new request, since a connection can carry several.
            var callsFunction = false;
            _ = Pass(client, server, data =>
            {
                // A request's body can come by itself.
                if (data.StartsWith("GET "u8) || data.StartsWith("POST "u8)) callsFunction = data.StartsWith("POST /v2/rpc/"u8);
                return number <= silent;
            });
            _ = Pass(server, client, data => (callsFunction && IsLostAnswer(data)) || number <= Math.Max(silent, deaf));
        }
    }

    /// <summary>Only what a server function answers gets lost. The chat still works, and can open again.</summary>
    bool IsLostAnswer(ReadOnlySpan<byte> data)
    {
        // Counts as well as decides, so it may be asked only once for each piece.
        var isLost = losesAnswers && data.StartsWith("HTTP"u8);
        if (isLost) lostAnswers++;
        return isLost;
    }

    /// <summary>
    /// Dropped data is still read, so the sender notices nothing.
    /// </summary>
    static async Task Pass(TcpClient from, TcpClient to, Func<byte[], bool> isLost)
    {
        var buffer = new byte[1 << 16];
        while (await from.GetStream().ReadAsync(buffer) is > 0 and var length)
        {
            if (!isLost(buffer)) await to.GetStream().WriteAsync(buffer.AsMemory(0, length));
        }

        // The end of a muted connection isn't passed on either, since a close would tell the other
        // side what it has to find out by itself. The empty piece never counts as an answer, so
        // only the connection's number decides.
        if (!isLost([])) to.Close();
    }
}
