/*
 * Takes the VK ID sign-in from the opened browser page to the result callback. Authorize opens an
 * address, and Page reads its query back for the state and the code challenge, so Authorize has to
 * run before Page is used. A deep link then plays the browser's return, and TokenEndpoint stands
 * in for the token server, giving its prepared reply only to a request with the matching verifier
 * and code.
 */
using System.Buffers.Text;
using System.Collections.Specialized;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Web;
using Kestova.Game.Social;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class VkIdTests : GameFixture
{
    /// <summary>
    /// Redirect is built from ClientId and RedirectHost in the settings, so these must change
    /// together. The reply holds user_id as a number, while the result is expected to carry the
    /// text "42".
    /// </summary>
    const string Redirect = "VK123://vk.example/blank.html", Granted = """{"user_id":42,"access_token":"a"}""";

    static readonly VkIdSettings settings = new() { ClientId = "123", Address = new("https://id.example"), RedirectHost = "vk.example" };

    readonly List<VkAuthResult> results = [];

    NameValueCollection Page => HttpUtility.ParseQueryString(Host.Opened[^1].Query);

    /// <summary>
    /// STATE is replaced by the state that the run itself has sent. An empty error_description must
    /// fall back to the error code, here "denied".
    /// </summary>
    [Theory]
    [InlineData("?code=c%2B1&state=STATE&device_id=d#rest", Granted, "")]
    [InlineData("?code=c%2B1&state=other", Granted, "VK ID state mismatch")]
    [InlineData("?code=c%2B1", Granted, "VK ID state mismatch")]
    [InlineData("?state=STATE&error=denied&error_description=", Granted, "denied")]
    [InlineData("?state=STATE", Granted, "VK ID redirect is missing the authorization code")]
    [InlineData("?code=c%2B1&state=STATE", """{"error":"e","error_description":"old code"}""", "VK ID token exchange failed: old code")]
    [InlineData("?code=c%2B1&state=STATE", "<html>", "VK ID token exchange failed: empty token response")]
    public void SignsInOnlyWithItsOwnStateAndVerifier(string query, string tokenReply, string error)
    {
        // The challenge goes in as a function because no page is open yet; it is read when the
        // token request arrives.
        Stage.Web.HandlerOverride = new TokenEndpoint(() => Page["code_challenge"], tokenReply);
        new VkIdAuthOAuth(settings).Authorize(results.Add);
        // A link to another address must not end the flow, even with the right state: Single below
        // fails if it adds a second result.
        Stage.Application.ActivateDeepLink("other://host?state=" + Page["state"]);
        Stage.Application.ActivateDeepLink(Redirect + query.Replace("STATE", Page["state"], StringComparison.Ordinal));
        Host.Wait(0.2);
        Assert.Equal((error == "", error == "" ? "42" : "", error), results.Select(static one => (one.success, one.userId, one.error)).Single());
    }

    [Fact]
    public void OneFlowRunsAtATimeAndEndsWhenThePlayerComesBackWithout()
    {
        var vk = new VkIdAuthOAuth(settings);
        vk.Authorize(results.Add);
        var state = Page["state"];
        vk.Authorize(results.Add);
        Stage.Application.Pause(true);
        Stage.Application.Pause(false);
        // After the return the flow waits for a late redirect. At 1.4 seconds only the refusal of
        // the second call is there; by 1.6 the cancellation has followed.
        Host.Wait(1.4);
        Assert.Single(results);
        Host.Wait(0.2);
        new VkIdAuthOAuth(null).Authorize(results.Add);
        Assert.Equal(
            ["VK ID authorization already in progress", "VK ID authorization cancelled", "VK ID client id is not configured"],
            results.Select(static result => result.error));

        // The same object can start again after a cancellation, and has to draw a new state for
        // it.
        vk.Authorize(results.Add);
        Assert.NotEqual(state, Page["state"]);
    }

    [Fact]
    public void TheSettingsLinkTheAccountThroughTheBrowser()
    {
        Stage.Web.HandlerOverride = new TokenEndpoint(() => Page["code_challenge"], Granted);
        StartGame(new()
        {
            Level = 2,
            Values = { ["vk_login_enabled"] = true },
            Services = new() { Settings = new() { SignIn = new() { Vk = settings } } }
        });
        Stage.Root.GetBelow<App.MainScene>()!.parts.Get<Screens.SettingsFeature>().Show();
        Host.Wait(1);
        Host.Tap("VK");
        Stage.Application.ActivateDeepLink($"{Redirect}?code=c%2B1&state={Page["state"]}");
        Host.Wait(1);
        Assert.True(RemoteSavesManager.connectedVk);
        Assert.Contains(Stage.Root.AllBelow<Label>(), static label => label.Text == "Connected");
    }

    sealed class TokenEndpoint(Func<string?> challenge, string reply) : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var form = HttpUtility.ParseQueryString(await request.Content!.ReadAsStringAsync(cancellationToken));
            // The challenge has to be the SHA-256 hash of the verifier in Base64Url, which is
            // recomputed here from the form.
            var isProven = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"]!))) == challenge();
            // Parsing turns c%2B1 into c+1, so a code that was decoded twice or sent unescaped
            // would arrive with a space and get a 400.
            return isProven && form["code"] == "c+1" ? new() { Content = new StringContent(reply) } : new(HttpStatusCode.BadRequest);
        }
    }
}
