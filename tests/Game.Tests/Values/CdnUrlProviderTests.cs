/*
 * Checks which server file addresses are rewritten to, after a probe of the primary and the
 * fallback, and which analytics events the choice sends. Each case configures both servers, lets
 * some of them answer, runs the probe to its end and then rewrites an address.
 */
using Kestova.Game.Content;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class CdnUrlProviderTests : ValuesFixture
{
    [Theory]
    [InlineData("https://a.example/one/", "https://b.example/two", "one,two", "https://a.example/one/x/y.json", "")]
    [InlineData("https://a.example/one", "https://b.example/two", "two", "https://b.example/two/x/y.json", "cdn_fallback_switched")]
    [InlineData("https://a.example/one", "https://b.example/two", "", "https://old.example/game/x/y.json", "cdn_fallback_switched,cdn_both_unavailable")]
    [InlineData("https://a.example/one", "https://A.example/one/", "", "https://old.example/game/x/y.json", "cdn_fallback_switched,cdn_both_unavailable")]
    [InlineData("https://a.example/one", "", "one", "https://old.example/game/x/y.json", "")]
    public void FilesComeFromTheServerThatAnswers(string primary, string fallback, string answering, string address, string events)
    {
        AllowFaults("has no primary or fallback URL");
        foreach (var folder in answering.Split(',')) Files.Texts[folder + "/"] = "";
        FlexValues.Setup(BuiltIn(Text("cds_config", $$"""{"primary":"{{primary}}","fallback":"{{fallback}}"}""")));
        var analytics = new AnalyticsReader();
        AnalyticsHub.Connect(analytics);

        CdnUrlProvider.Init();
        var probe = Stage.Routines.Start(CdnUrlProvider.ProbeConnection());
        Until(() => !probe.IsRunning);

        Assert.Equal(address, CdnUrlProvider.RewriteUrl("https://old.example/game/x/y.json"));
        // An address without a path has nothing to move and comes back unchanged.
        Assert.Equal("https://old.example", CdnUrlProvider.RewriteUrl("https://old.example"));
        Assert.Equal(events, string.Join(',', analytics.Events));
    }
}
