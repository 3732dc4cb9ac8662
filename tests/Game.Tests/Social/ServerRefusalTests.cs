/*
 * Sends the server what an honest client wouldn't, such as forged tokens, other players' ids,
 * broken JSON and far too many requests, and checks that it refuses and still serves the others.
 * Send and Call go round the client and post raw requests with a player's token; they bring both
 * ways of refusing, an HTTP status or a code inside the reply, down to one number. Ask waits for
 * the callbacks of the cloud saves. Tests that need real HTTP call UseWebServer first, because
 * SignIn hands the current Link to the client.
 */
using System.Buffers.Text;
using System.Globalization;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Kestova.Game.Social;

namespace Kestova.Game.Tests;

/// <summary>What a changed client could send.</summary>
public sealed class ServerRefusalTests : ServerFixture
{
    static readonly string megabyte = new('x', 1 << 20);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RefusesAndGoesOn(bool overTheNetwork)
    {
        if (overTheNetwork) UseWebServer();
        var (ann, bob, cat, eve) = (SignIn("Ann"), SignIn("Bob"), SignIn("Cat"), SignIn("Eve"));
        var team = Found(ann);
        Join(bob);
        Join(cat);
        Until(() => team.users.Count == 3);
        // Members stand in the order they joined, so users[2] is Cat, who becomes co-leader. Bob
        // stays a plain member and Eve a stranger to the team.
        Do(done => team.Promote(ann.User, team.users[2], done));
        Get<EnergyRequestData>(done => ann.Client.RequestEnergy(5, 3600, done));
        Until(() => ann.EnergyRequest is not null);

        var (group_id, channel_id, leader, message_id) = (team.id, ann.Chat.id, ann.User.userId, ann.EnergyRequest!.id);
        var parts = TokenOf(eve).Split('.');
        // Puts the header and signature of Eve's token around a payload that names the leader. The
        // signature no longer fits, so the server must answer 401 instead of taking Eve for Ann.
        var forged = $"{parts[0]}.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes($$"""{"uid":"{{leader}}","exp":9999999999}"""))}.{parts[2]}";
        (string What, int Expected, int Status)[] attempts =
        [
            ("forged token", 401, Send(forged, "account")),
            ("no token", 401, Send("", "account")),
            ("refresh token as session", 401, Send(eve.Client.Session!.RefreshToken, "account")),
            ("no server key", 401, Send("", "account/authenticate/custom", """{"id":"player Ann"}""")),
            ("another's mailbox", 401, Call(eve, "mailbox_get_messages", new { user_id = leader, size = 9 })),
            ("another's name", 401, Call(bob, "chat_send_message", new { user_id = leader, channel_id, message = Content("Hi") })),
            ("another's storage", 403, Send(TokenOf(eve), "storage",
                Json(new { object_ids = new[] { new { collection = "energy", key = "request", user_id = leader } } }))),
            ("member removes leader", 403, Call(bob, "group_ban", new { group_id, user_id = leader })),
            ("co-leader removes leader", 403, Call(cat, "group_ban", new { group_id, user_id = leader })),
            ("co-leader edits", 403, Call(cat, "update_group", new { group_id, name = "Mine", lang = "en", level = 0, size = 9, open = true })),
            ("member promotes", 403, Send(TokenOf(bob), $"group/{group_id}/promote?user_ids={bob.User.userId}", "{}")),
            ("stranger reads chat", 403, Send(TokenOf(eve), $"channel/{channel_id}")),
            ("stranger writes", 403, Call(eve, "chat_send_message", new { user_id = eve.User.userId, channel_id, message = Content("Hi") })),
            ("faked notice", 403, Call(bob, "chat_send_message", new { user_id = bob.User.userId, channel_id, message = Content("", kind: 5) })),
            ("helping oneself", 403, Call(ann, "energy_send",
                new { user_id_from = leader, user_id_to = leader, channel_id, message_id, amount = 5 })),
            ("too much energy", 400, Call(bob, "energy_send",
                new { user_id_from = bob.User.userId, user_id_to = leader, channel_id, message_id, amount = 9999 })),
            ("level too low", 409, Call(eve, "group_join", new { group_id, user_id = eve.User.userId, level = 9 })),
            ("broken envelope", 400, Send(TokenOf(bob), "rpc/group_join", "{\"")),
            ("broken payload", 400, Send(TokenOf(bob), "rpc/group_join", Json("{\"group_id\":"))),
            ("half a letter", 400, Send(TokenOf(bob), "rpc/find_groups", Json("""{"name":"\ud83e","size":5}"""))),
            ("half a letter in a member's name", 400, Send(TokenOf(bob), "rpc/find_groups", Json("""{"\ud83eame":"a","size":5}"""))),
            ("long text", 400, Say(megabyte[..501])),
            ("many lines", 400, Say("Hi" + new string('\n', 10))),
            ("control character", 400, Say("\u0085\u0085\u0301")),
            ("paragraph separator", 400, Call(bob, "update_user", new { user_id = bob.User.userId, name = "\u2067\u2029\u2069", level = 9 })),
            ("much help", 400, Call(bob, "energy_request", new { user_id = bob.User.userId, channel_id, max_helps = 99, cooldown_sec = 3600 })),
            ("a megabyte", 413, Call(bob, "chat_send_message", new { user_id = bob.User.userId, channel_id, message = Content(megabyte) })),
            ("unknown function", 404, Call(bob, "give_me_gems", new { })),
        ];
        // The requests ran one after another while the array was built. Names and codes are
        // compared together, so a failure tells which attempt got which answer.
        Assert.Equal(attempts.Select(static one => (one.What, one.Expected)), attempts.Select(static one => (one.What, one.Status)));

        // Eight days end Bob's session token, yet his client renews it unasked and the message
        // goes through. The message claims the name Ann, but the chat shows Bob, the name of the
        // account that sent it. As it is the only line there, none of the refused texts got in.
        var expired = TokenOf(bob);
        Host.Time.SetWallClock(Host.Time.GetUtcNow().AddDays(8));
        Assert.Equal(401, Send(expired, "account"));
        Get<ISocialMessage>(done => bob.Client.SendMessage(new("Ann", "Still here", default), bob.Chat, done));
        Until(() => ann.Texts.Count > 0);
        Assert.Equal(["Bob: Still here"], ann.Texts);
        Assert.DoesNotContain(Lines, line => line.Contains(parts[2], StringComparison.Ordinal));

        int Say(string text) => Call(bob, "chat_send_message", new { user_id = bob.User.userId, channel_id, message = Content(text) });
    }

    [Fact]
    public void OnePlayerTakesLittleOfTheServer()
    {
        UseWebServer();
        var (ann, eve) = (SignIn("Ann"), SignIn("Eve"));
        var (group_id, user_id) = (Found(ann, open: false).id, eve.User.userId);
        foreach (var line in Enumerable.Range(0, 100)) Say(ann, $"{line}");
        // Eve makes 120 calls after Ann's hundred lines, and her coming and going may push at most
        // two of those lines out of the history.
        for (var i = 0; i < 60; i++)
        {
            Call(eve, "group_join", new { group_id, user_id, level = 50 });
            Call(eve, "group_leave", new { group_id, user_id });
        }

        OpenChat(ann);
        Assert.InRange(ann.Texts.Count, 98, 100);

        var (bob, dan) = (SignIn("Bob"), SignIn("Dan"));
        Found(bob, "Larks");
        Join(dan, "Larks");
        foreach (var line in Enumerable.Range(0, 40)) Say(bob, $"{line}");
        // Say demands success, so the server has to take all 150 of Dan's lines, and yet none of
        // Bob's 40 may be lost to them.
        foreach (var line in Enumerable.Range(0, 150)) Say(dan, $"{line}");
        OpenChat(bob);
        Assert.Equal(40, bob.Texts.Count(static text => text.StartsWith("Bob", StringComparison.Ordinal)));

        var items = Enumerable.Repeat(new { s = "album_chest_basic", x = 1 }, 200).ToList();
        // Each call has an activity_id of its own, so none counts as a repeat. The query is lazy
        // and Count runs it once: 200 letters of 200 items each are tried, and from 1 to 10 may
        // pass.
        var letters = Enumerable.Range(0, 200)
            .Select(activity_id => Call(eve, "send_rewards", new { activity_kind = "job", activity_id = $"{activity_id}", items }));
        Assert.InRange(letters.Count(static status => status == 200), 1, 10);

        // Connect gives null for a refused socket. ToList makes all 40 attempts before the
        // accepted ones are counted.
        var sockets = Enumerable.Range(0, 40).Select(_ => Backend.Game.Connect(new($"{Link.Address}ws?token={TokenOf(eve)}"), static _ => { })).ToList();
        Assert.InRange(sockets.Count(static socket => socket is not null), 4, 20);

        // Invisible letters don't count in a name, but taking them out of a long text costs time for each team.
        var search = new WebRequest($"{Link.Address}v2/group?name=Larks{Uri.EscapeDataString(new('\u200B', 800))}");
        // Escaped, each of the 800 characters takes nine, %E2%80%8B, so the query carries 7200
        // characters after the name. The answer is an empty list even though a team called Larks
        // exists.
        Assert.Equal("""{"groups":[]}""", Await(Link.Send(search with { Headers = [("Authorization", "Bearer " + TokenOf(eve))] })).Text);
    }

    /// <summary>All players come through a proxy on the server's machine. What a player writes into its header stands before the real address.</summary>
    [Theory]
    [InlineData(false, "203.0.113.5", "203.0.113.6")]
    [InlineData(true, "::ffff:203.0.113.5", "::ffff:203.0.113.6")]
    [InlineData(false, "2001:db8:0:1::{0}", "2001:db8:0:2::1")]
    public void WhoeverMakesManyAccountsKeepsNobodyElseOut(bool inTheCloud, string address, string another)
    {
        UseWebServer();
        var statuses = Enumerable.Range(0, 210)
            .Select(account => Register(account, $"10.0.0.{account}, {string.Format(CultureInfo.InvariantCulture, address, account)}")).ToList();
        // In the third case the real address changes too, but only within one IPv6 /64 network, so
        // the server has to count by network. The second case needs the reverse: IPv4 addresses in
        // mapped form share their first 64 bits, and the neighbour ending in 6 must still get in.
        Assert.Equal((200, 429), (statuses[0], statuses[^1]));
        Assert.Equal(200, Register(999, another));

        int Register(int account, string addresses)
        {
            var key = Convert.ToBase64String(Encoding.UTF8.GetBytes(Backend.Keys.ServerKey + ":"));
            // Only the cloud form needs the signature, a hash over the prefix, user id, device id
            // and platform. Both ids are the same here, hence the repetition.
            var (user, signature) = ($"player {account}", Crypto.Sha1String($"{Backend.Keys.SigningPrefix}player {account}player {account}p"));
            var request = inTheCloud
                ? WebRequest.Form($"{Link.Address}cloud/authAnonymous", ("user_id", user), ("device_id", user), ("platform", "p"), ("token", signature))
                : WebRequest.Json($"{Link.Address}v2/account/authenticate/custom", Json(new { id = user }));
            return Await(Link.Send(request with { Headers = [("Authorization", "Basic " + key), ("X-Forwarded-For", addresses)] })).Status;
        }
    }

    [Fact]
    public void ASocketNeedsASessionAndIsClosedForAMegabyte()
    {
        UseWebServer();
        var (ann, eve) = (SignIn("Ann"), SignIn("Eve"));
        var team = Found(ann);
        var end = TestContext.Current.CancellationToken;
        Assert.Throws<WebSocketException>(() => Open("forged"));

        using var socket = Open(TokenOf(eve));
        // Broken JSON gets an error reply and leaves the socket open, which the next question on
        // the same socket depends on.
        Assert.Contains("\"code\":400", Ask("{]"), StringComparison.Ordinal);
        Assert.Contains("\"code\":403", Ask(Json(new { cid = "1", channel_join = new { target = team.id } })), StringComparison.Ordinal);

        // A send that breaks off leaves the client's state as it was.
        Record.Exception(() => Ask(megabyte));
        Assert.Throws<WebSocketException>(() => Ask("{]"));
        Say(ann, "Still here");

        ClientWebSocket Open(string token)
        {
            var opened = new ClientWebSocket();
            Await(Task.Run(async () => { await opened.ConnectAsync(new($"ws://{Link.Address.Authority}/ws?token={token}"), end); return true; }));
            return opened;
        }

        string Ask(string text) => Await(Task.Run(async () =>
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, end);
            // One receive into 1024 bytes is enough for the short error replies; a longer one
            // would be cut. A close frame carries no text and gives an empty string.
            var answer = new byte[1024];
            return Encoding.UTF8.GetString(answer, 0, (await socket.ReceiveAsync(answer, end)).Count);
        }));
    }

    [Fact]
    public void TheCloudGivesADocumentToItsOwnersOnly()
    {
        var link = Outside.Services.CloudSaves;
        var cloud = new BackendV1(link);
        var (ann, eve) = (Register("ann", "")!, Register("eve", "")!);
        Assert.Equal(200, Upload(ann.id_token, ann.document_id));

        Assert.Null(Register("eve", ann.document_id));
        // Forcing the login doesn't help either. The refusal comes as an empty document id here,
        // while AuthAnonymous answers with null.
        Assert.Equal("", Ask<string>(done => cloud.AuthWithToken("eve", "eve", "p", "token", ann.document_id, "google", forced: true, done)));
        Assert.Equal(403, Upload(eve.id_token, ann.document_id));
        Assert.Equal(403, Upload(eve.id_token, "../keys"));
        Assert.Null(Download(eve));

        // A provider's id is as public as the user id.
        Assert.Equal(ann.document_id, Ask<string>(done => cloud.AuthWithToken("ann", "ann", "p", "public", ann.document_id, "google", false, done)));
        // The call answers true though Ann's document stays, so the answer proves nothing and the
        // next line looks at the document itself.
        Assert.True(Ask<bool>(done => cloud.DeleteAccount(new() { ["user_id"] = "ann", ["device_id"] = "eve", ["token_google"] = "public" }, done)));
        Assert.Equal(4, Download(ann)?.level);

        // Each login brings a new token for the same account. At least one and at most 200 of the
        // 300 may get the document id back.
        var logins = Enumerable.Range(0, 300).Select(login => Ask<string>(done =>
            cloud.AuthWithToken("ann", "ann", "p", $"{login}", ann.document_id, "vk", true, done)));
        Assert.InRange(logins.Count(static document => document.Length > 0), 1, 200);

        var unsigned = WebRequest.Form(link.Address + "authAnonymous", ("user_id", "a"), ("device_id", "b"), ("token", "guess"));
        Assert.Equal(401, Await(link.Send(unsigned)).Status);

        AuthResponse? Register(string device, string document) =>
            Ask<AuthResponse?>(done => cloud.AuthAnonymous(device, device, "p", document, done));

        long Upload(string token, string document) =>
            Ask<long>(done => cloud.SetDocument(token, document, "anonymous", """{"level":4}""", "5", "0", true, "user", "", done, 2));

        RemoteUserProfile? Download(AuthResponse who) =>
            Ask<RemoteUserProfile?>(done => cloud.GetDocument(who.id_token, ann.document_id, "anonymous", "0", done, 2));
    }

    /// <summary>
    /// Reads the session afresh at each call and so follows renewals. A test that wants an old
    /// token has to keep the string.
    /// </summary>
    static string TokenOf(TestPlayer player) => player.Client.Session!.AuthToken;

    static string Json(object value) => JsonSerializer.Serialize(value);

    static string Content(string message, int kind = 0) => Json(new { message, kind });

    T Ask<T>(Action<Action<T>> request)
    {
        var answer = new TaskCompletionSource<T>();
        request(answer.SetResult);
        return Await(answer.Task);
    }

    /// <summary>
    /// A function's payload travels as a JSON string that itself holds JSON, hence the double Json.
    /// The attempts with broken input use Send directly, to spoil one layer and leave the other
    /// whole.
    /// </summary>
    int Call(TestPlayer player, string function, object payload) => Send(TokenOf(player), "rpc/" + function, Json(Json(payload)));

    /// <summary>The HTTP status, or the code inside a function's reply.</summary>
    int Send(string token, string path, string? body = null)
    {
        var request = body is null ? new($"{Link.Address}v2/{path}") : WebRequest.Json($"{Link.Address}v2/{path}", body);
        var reply = Await(Link.Send(request with { Headers = [("Authorization", "Bearer " + token)] }));
        // A function can refuse inside a successful HTTP reply: {"payload":"{\"code\":403}"} gives
        // 403. The text of a failed reply isn't parsed, so a 413 comes back as it is.
        return reply.IsSuccess && JsonElement.Parse(reply.Text).TryGetProperty("payload", out var payload)
            ? JsonElement.Parse(payload.GetString()!).GetProperty("code").GetInt32()
            : reply.Status;
    }
}
