/*
 * Lays a downloaded table of texts over the built-in one and checks which text wins, what is kept
 * for the next start and when the game asks again. BeginProcess connects the fake server, the
 * remote values and the built-in table. A test then sets the server's reply and calls Ask, which
 * sends the table's address as a remote value and runs the frames in which the answer is handled.
 * TextServer notes each request, so tests can also check what was not asked.
 */
using System.Net;
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

/// <summary>Texts that come from the network after the game was shipped.</summary>
public sealed class RemoteTextsTests : GameFixture
{
    const string Address = "https://texts.example/en/table.csv?v=2";
    const string BuiltIn = "Key,English,German\nhello,Hello,Hallo\nbye,Bye,Tschüss";

    /// <summary>
    /// Belongs to the test and not to the game, so it outlives Restart, as does the server with its
    /// list of requests. Initializers run before the base constructor, so both exist even if that
    /// calls BeginProcess.
    /// </summary>
    readonly GivenValues values = new();
    readonly TextServer server = new();

    public RemoteTextsTests() : base(keepsData: true)
    {
    }

    [Fact]
    public void NewerTextsTakeTheirPlaceAndStay()
    {
        var label = new Label(Theme.Body, MergeLocalization.Localized("hello"));
        Stage.Root.Add(new Node("Text") { label });
        var loaded = 0;
        MergeLocalization.onLoaded += () => loaded++;
        // The empty cells matter: "hello" has no new German text, and "newest" has none but the
        // English.
        server.Text = "Key,English,German,French\nhello,Hi,,\nnew,New,Neu,\nnewest,Newest,,";
        Assert.Equal("Hello", label.Text);
        Ask();
        Assert.Equal(("Hi", "Bye", "New", 1), (label.Text, TextOf("bye"), TextOf("new"), loaded));
        MergeLocalization.SelectLocale("fr");
        Assert.Equal("Newest", TextOf("newest"));
        MergeLocalization.SelectLocale("de");
        // An empty remote cell doesn't hide the built-in translation, so "hello" is "Hallo" and
        // not the newer English "Hi". "newest" has no German in either table and falls back to
        // English.
        Assert.Equal(("Hallo", "Newest"), (label.Text, TextOf("newest")));

        Ask();
        // The same address again in the same run causes no second request.
        Assert.Equal((1, 2), (server.Requests.Count, loaded));

        Restart();
        Stage.Web.Reachability = Reachability.None;
        Ask();
        // Offline after a restart, the stored table still supplies "new", and the choice of German
        // has lasted too.
        Assert.Equal(("Neu", 1), (TextOf("new"), server.Requests.Count));
    }

    [Fact]
    public void NewTextsWithoutATranslationAreNamedOnce()
    {
        var many = Enumerable.Range(1, 40).Select(static number => $"many_{number},Many,Viele");
        server.Text = string.Join('\n', ["Key,English,German,French", "bye,See you,,", "new,New,,Nouveau", "name,Cobble Ford", .. many]);
        Ask();
        Assert.Equal(11, Warnings.Count());
        Assert.Single(Warnings, static line => line.EndsWith("translated into de: new", StringComparison.Ordinal));
        // French lacks "bye" and the 40 numbered texts, 41 in all. Ten are named, which leaves 31.
        // German lacks only "new", because "bye" has a built-in translation.
        Assert.Single(Warnings, static line => line.Contains("into fr: bye, many_1, many_2,") && line.EndsWith("and 31 more", StringComparison.Ordinal));

        Restart();
        server.Text = "";
        Ask();
        // The count hasn't grown, so the restart doesn't repeat the warnings for the stored table.
        Assert.Equal(11, Warnings.Count());
    }

    [Fact]
    public void OnlyAnotherFileIsRefusedAfterTheDownload()
    {
        server.Text = "Key,English\nhello,Hi";
        Ask();
        Ask();
        Assert.Empty(Warnings);
        // Repeating the address was silent; a different one comes too late for this run and is
        // refused with a warning.
        values.Send(("remote_localization_url", "https://texts.example/en/other.csv"));
        Host.Frames(5);
        Assert.Contains("other.csv", Assert.Single(Warnings), StringComparison.Ordinal);
    }

    [Fact]
    public void ATableWithNothingButItsHeaderTakesThemBack()
    {
        server.Text = "Key,English\nhello,Hi";
        Ask();
        Restart();
        // A header alone is a valid table and replaces the stored one, unlike an empty reply,
        // which leaves it in place.
        server.Text = "Key,English,German";
        Ask();
        Assert.Equal("Hello", TextOf("hello"));

        // An offline start shows that the withdrawal was stored as well.
        Restart();
        Stage.Web.Reachability = Reachability.None;
        Ask();
        Assert.Equal("Hello", TextOf("hello"));
    }

    [Fact]
    public void AsksOnlyForWhatHasChanged()
    {
        server.Text = "Key,English\nhello,Hi";
        Ask();
        Restart();
        server.Text = "";
        Ask();
        // The date of the stored table goes back to the server as If-Modified-Since. The very
        // first request has none to send.
        Assert.Equal(("Hi", TextServer.Date), (TextOf("hello"), server.Requests[^1].IfModifiedSince));
        Assert.Null(server.Requests[0].IfModifiedSince);
    }

    [Theory]
    [InlineData("<html>Sign in to this network</html>", HttpStatusCode.OK)]
    [InlineData("Not here", HttpStatusCode.NotFound)]
    public void WhatIsNoTableChangesNothing(string reply, HttpStatusCode status)
    {
        AllowFaults("Broken remote localization file");
        server.Text = "Key,English\nhello,Hi";
        Ask();
        Restart();
        (server.Text, server.Status) = (reply, status);
        Ask();
        Assert.Equal("Bye", TextOf("bye"));

        // A third start shows that the bad reply has replaced neither the stored texts nor their
        // date.
        Restart();
        (server.Text, server.Status) = ("", HttpStatusCode.OK);
        Ask();
        Assert.Equal(("Hi", TextServer.Date), (TextOf("hello"), server.Requests[^1].IfModifiedSince));
    }

    [Fact]
    public void ARequestThatTheNetworkHasLostIsSentAgain()
    {
        server.IsSilent = true;
        Ask();
        // The first request is still open when the connection goes. It has to be given up in these
        // frames, or the next Ask would find it pending.
        Stage.Web.Reachability = Reachability.None;
        Host.Frames(3);
        (Stage.Web.Reachability, server.IsSilent, server.Text) = (Reachability.Carrier, false, "Key,English\nhello,Hi");
        Ask();
        Assert.Equal("Hi", TextOf("hello"));
    }

    protected override void BeginProcess()
    {
        Stage.Web.HandlerOverride = server;
        FlexValues.Setup(values);
        MergeLocalization.Init(LocalizationTable.Read(BuiltIn));
    }

    static string TextOf(string key) => MergeLocalization.GetLocalization(key);

    /// <summary>
    /// Five frames are enough here, because the fake server answers at once unless it is silent.
    /// </summary>
    void Ask()
    {
        values.Send(("remote_localization_url", Address));
        Host.Frames(5);
    }

    sealed class TextServer : HttpMessageHandler
    {
        public static readonly DateTimeOffset Date = new(2026, 3, 1, 12, 0, 0, default);

        public string Text { get; set; } = "";

        public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;

        public bool IsSilent { get; set; }

        public List<(Uri? Address, DateTimeOffset? IfModifiedSince)> Requests { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Requests.Add((request.RequestUri, request.Headers.IfModifiedSince));
            // This task has no result and ends only when the caller cancels it, like a connection
            // that has gone dead.
            if (IsSilent) return new TaskCompletionSource<HttpResponseMessage>().Task.WaitAsync(cancellationToken);
            var content = new StringContent(Text);
            // Only a good reply carries a date.
            if (Status == HttpStatusCode.OK) content.Headers.LastModified = Date;
            return Task.FromResult(new HttpResponseMessage(Status) { Content = content });
        }
    }
}
