using Kestova.Services;
using Nakama;

namespace Kestova.Game.Social;

/// <summary>The library's client and the player's session: signs in, keeps the tokens, and renews them when they run out.</summary>
sealed class ServerSession
{
    public const string AUTH_TOKEN = "nakama.authToken", REFRESH_TOKEN = "nakama.refreshToken";

    const int TimeoutSeconds = 15;

    readonly bool storesTokens;

    string customId = "";
    Task? renewal;

    public ServerSession(IServerLink link, bool storesTokens)
    {
        (Link, this.storesTokens) = (link, storesTokens);

        // The library's own refresh goes by the machine's clock, and gives up when the refresh token is refused too.
        var (address, adapter) = (link.Address, new LinkHttpAdapter(link, RenewRefused));
        Client = new Client(address.Scheme, address.Host, address.Port, link.Key, adapter, autoRefreshSession: false)
        {
            GlobalRetryConfiguration = new(baseDelayMs: 1000, maxRetries: 2),
            Timeout = TimeoutSeconds,
        };
    }

    public IServerLink Link { get; }

    public IClient Client { get; }

    /// <summary>One object from the sign-in on; a renewal changes its tokens.</summary>
    public ISession? Session { get; private set; }

    public ISession Required => Session ?? throw new InvalidOperationException("The player isn't signed in.");

    /// <summary>A stored session is held at once, even when renewing it then fails.</summary>
    public Task SignIn(string id)
    {
        customId = id;
        if (storesTokens) Session = Restore(EncryptedStorage.GetString(AUTH_TOKEN), EncryptedStorage.GetString(REFRESH_TOKEN));
        return RenewIfExpiring();
    }

    public Task RenewIfExpiring() => Session is null || Session.HasExpired(Stage.Current.Clock.UtcNow.AddDays(1)) ? Renew() : Task.CompletedTask;

    /// <summary>Stops a renewal that is under way from storing the tokens of a profile that is gone.</summary>
    public void Close() => customId = "";

    async Task<string> RenewRefused(string token)
    {
        if (token == Required.AuthToken) await Renew();
        return Required.AuthToken;
    }

    /// <summary>Calls that find the session expired at the same time share one renewal.</summary>
    Task Renew() => renewal is { IsCompleted: false } ? renewal : renewal = RefreshOrAuthenticate();

    async Task RefreshOrAuthenticate()
    {
        var refreshed = await TryRefresh();
        var fresh = refreshed ?? await Client.AuthenticateCustomAsync(customId);
        if (Session is Session held) held.Update(fresh.AuthToken, fresh.RefreshToken);
        else Session = fresh;

        if (!storesTokens || customId.Length == 0) return;
        EncryptedStorage.SetString(AUTH_TOKEN, fresh.AuthToken);
        if (refreshed is null) EncryptedStorage.SetString(REFRESH_TOKEN, fresh.RefreshToken);
    }

    async Task<ISession?> TryRefresh()
    {
        try
        {
            return Session is null ? null : await Client.SessionRefreshAsync(Session);
        }
        catch (ApiResponseException)
        {
            return null;
        }
    }

    static ISession? Restore(string authToken, string refreshToken)
    {
        if (authToken.Length == 0 || refreshToken.Length == 0) return null;
        try
        {
            return Nakama.Session.Restore(authToken, refreshToken);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            // The library's parser throws whatever it runs into.
            Log.Warning("The stored session can't be read; the player is signed in anew.");
            return null;
        }
    }
}
