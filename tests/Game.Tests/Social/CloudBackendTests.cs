/*
 * Checks how BackendV1 treats a missing network and replies of several shapes. Two requests are
 * made while nothing is reachable and have to wait. Once the network is back, each callback must
 * have been called exactly once, with null where the reply can't be used. FixedReply stands in for
 * the web handler and answers with the same text whatever is asked.
 */
using System.IO.Compression;
using Kestova.Game.Social;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>The replies that a hosted backend may give and the local one doesn't.</summary>
public sealed class CloudBackendTests : GameFixture
{
    const string Profile = """{"level":7}""";

    readonly BackendV1 backend = new(new NetworkServerLink(new("https://cloud.example/functions"), "12345"));

    /// <summary>
    /// One profile comes as plain JSON, in the game's own compression and as Base64 of GZip, and
    /// gives level 7 each time. Text that is no profile gives null, not an exception.
    /// </summary>
    public static TheoryData<string, int?> Replies => new()
    {
        { Profile, 7 },
        { StringCompression.Compress(Profile), 7 },
        { GZip(Profile), 7 },
        { "", null },
        { "<html>Sign in to this network</html>", null },
    };

    [Theory]
    [MemberData(nameof(Replies))]
    public void WaitsForTheNetworkAndAnswersOnce(string reply, int? level)
    {
        (Stage.Web.HandlerOverride, Stage.Web.Reachability) = (new FixedReply(reply), Reachability.None);
        var (levels, countries) = (new List<int?>(), new List<string?>());
        backend.GetCountryCode(countries.Add);
        backend.GetDocument("token", "document", "anonymous", "0", profile => levels.Add(profile?.level), sv: 2);
        Host.Wait(5);
        // Five seconds offline neither fail the request nor end it.
        Assert.Equal("GetDocument", backend.GetRunningCoroutineName());

        Stage.Web.Reachability = Reachability.LocalNetwork;
        Host.Wait(1.2);
        Assert.Equal([level], levels);
        // None of the replies is a country, so this callback gets null in each row, but still gets
        // its call.
        Assert.Equal([null], countries);
        Assert.False(backend.inProgress);
    }

    static string GZip(string text)
    {
        var packed = new MemoryStream();
        // The writer must be closed before the bytes are taken, since GZip writes its last block
        // only then. ToArray still works on the closed stream.
        using (var writer = new StreamWriter(new GZipStream(packed, CompressionLevel.Fastest))) writer.Write(text);
        return Convert.ToBase64String(packed.ToArray());
    }

    sealed class FixedReply(string text) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage { Content = new StringContent(text) });
    }
}
