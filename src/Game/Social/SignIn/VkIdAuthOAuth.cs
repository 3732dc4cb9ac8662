/*
 * Runs one VK ID authorization at a time and reports it as a VkAuthResult. Authorize guards the
 * entry, RunFlow builds the page's address and checks what comes back, AwaitRedirect waits for the
 * deep link or a return without one, and ResultOf turns the token reply into a user id or a
 * reason. The verifier, state and redirect address made at the start are sent again in the
 * exchange, so they must stay the same throughout one flow.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Web;
using Kestova.Services;

namespace Kestova.Game.Social;

/// <summary>
/// OAuth 2.0 with PKCE: the browser shows VK ID's page, a deep link brings the code back, and the code is exchanged for the
/// player's id.
/// </summary>
public sealed class VkIdAuthOAuth(VkIdSettings? settings) : IVkIdAuth
{
    const string SCOPE = "vkid.personal_info";
    const float CANCEL_GRACE_SECONDS = 1.5f, TimeLimit = 30;

    /// <summary>
    /// Two flows would both listen for the same scheme, so a second call fails at once while this
    /// is set.
    /// </summary>
    bool running;

    public async void Authorize(Action<VkAuthResult> callback)
    {
        if (running || settings is not { ClientId.Length: > 0 })
        {
            callback(VkAuthResult.Fail(running ? "VK ID authorization already in progress" : "VK ID client id is not configured"));
            return;
        }

        running = true;
        var result = await RunFlow(settings);
        running = false;
        callback(result);
    }

    static async Task<VkAuthResult> RunFlow(VkIdSettings vk)
    {
        // The 64 bytes become 86 characters of Base64Url, within the 43 to 128 that PKCE allows a
        // verifier; the 16 become 22.
        var (verifier, state, scheme) = (CreateRandomToken(64), CreateRandomToken(16), "vk" + vk.ClientId);
        var redirectUri = $"{scheme}://{vk.RedirectHost}/blank.html";
        var page = new Uri(
            vk.Address,
            $"/authorize?response_type=code&client_id={Uri.EscapeDataString(vk.ClientId)}&scope={SCOPE}"
            + $"&redirect_uri={Uri.EscapeDataString(redirectUri)}&state={state}"
            + $"&code_challenge={Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(verifier)))}&code_challenge_method=S256");
        if (await AwaitRedirect(page, scheme) is not { } redirect) return VkAuthResult.Fail("VK ID authorization cancelled");

        // The fragment is cut off first, then what follows the first question mark is kept:
        // blank.html?code=a&state=b#c gives code=a&state=b. Without a question mark the query is
        // empty and fails the state check.
        var query = HttpUtility.ParseQueryString(redirect.Split('#')[0].Split('?', 2) is [_, var parameters] ? parameters : "");
        // State is compared first, so that neither an error nor a code is taken from a link that
        // doesn't belong to this flow.
        if (Parameter("state") != state) return VkAuthResult.Fail("VK ID state mismatch");
        if (Parameter("error") is { } error) return VkAuthResult.Fail(Parameter("error_description") ?? error);
        if (Parameter("code") is not { } code) return VkAuthResult.Fail("VK ID redirect is missing the authorization code");

        var exchange = WebRequest.Form(
            new Uri(vk.Address, "/oauth2/auth").AbsoluteUri,
            ("grant_type", "authorization_code"), ("code", code), ("code_verifier", verifier), ("device_id", Parameter("device_id") ?? ""),
            ("client_id", vk.ClientId), ("redirect_uri", redirectUri), ("state", state));
        return ResultOf(await Stage.Current.Web.Send(exchange with { TimeLimit = TimeLimit }));

        // A repeated name gives its last value, and an empty value counts as absent.
        string? Parameter(string name) => NonEmpty(query.GetValues(name)?[^1]);
    }

    /// <summary>None when no browser opens, or when the player comes back from it without finishing.</summary>
    static async Task<string?> AwaitRedirect(Uri page, string scheme)
    {
        var application = Stage.Current.Application;
        var redirect = new TaskCompletionSource<string?>();
        // The listeners are in place before the browser opens, so a quick answer isn't missed.
        application.DeepLinkActivated += OnDeepLinkActivated;
        EngineEventsHelper.onApplicationUnpaused.Add(OnReturn);
        EngineEventsHelper.onApplicationFocused.Add(OnReturn);

        DebugEx.Log(LogModule.RemoteSaves, "VK ID: opening authorize URL");
        var address = application.Device.Open(page) ? await redirect.Task : null;

        application.DeepLinkActivated -= OnDeepLinkActivated;
        EngineEventsHelper.onApplicationUnpaused.Remove(OnReturn);
        EngineEventsHelper.onApplicationFocused.Remove(OnReturn);
        return address;

        void OnDeepLinkActivated(string link)
        {
            // The colon keeps the scheme vk12 from matching a link that starts with vk123.
            if (link.StartsWith(scheme + ":", StringComparison.OrdinalIgnoreCase)) redirect.TrySetResult(link);
        }

        // The return to the game may be reported before the deep link. The delay gives the link
        // time to arrive, and whichever sets the result first wins; a later attempt has no effect.
        void OnReturn() => Motions.After(CANCEL_GRACE_SECONDS, () => redirect.TrySetResult(null));
    }

    static VkAuthResult ResultOf(WebReply reply)
    {
        var tokens = Parse(reply.Text);
        // A successful request is not enough: the body must also name a user and carry no error.
        if (reply.IsSuccess && tokens is { user_id: not 0, error: null or "" })
        {
            var (id, access, refresh, identity, _, _) = tokens;
            return new() { success = true, userId = $"{id}", accessToken = access, refreshToken = refresh, idToken = identity };
        }

        var reason = NonEmpty(tokens?.error_description) ?? NonEmpty(tokens?.error) ?? NonEmpty(reply.Error) ?? "empty token response";
        return VkAuthResult.Fail("VK ID token exchange failed: " + reason);
    }

    /// <summary>
    /// A body that isn't valid JSON gives null, so ResultOf falls back to the reply's own error.
    /// </summary>
    static TokenResponse? Parse(string body)
    {
        try
        {
            return JsonUtil.Deserialize<TokenResponse>(body, JsonUtil.SerializerMode.Default);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static string CreateRandomToken(int byteCount) => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(byteCount));

    static string? NonEmpty(string? text) => text is "" ? null : text;

    sealed record TokenResponse(
        long user_id, string? access_token, string? refresh_token, string? id_token, string? error, string? error_description);
}
