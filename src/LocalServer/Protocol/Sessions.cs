/*
 * Turns a custom id or a refresh token into a pair of signed tokens, and an auth token back into a
 * player. No token is stored: FindPlayer computes the signature again and reads the player's id
 * and the expiry from the token itself. Authenticate and Refresh both check the server key first
 * and end in Issue.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Kestova.LocalServer;

/// <summary>Signs players in, and issues and checks their tokens: JSON web tokens, whose expiry a client reads offline.</summary>
sealed class Sessions(ServerKeys keys, World world)
{
    /// <summary>
    /// The use goes into the signing key and not into the claims, so these values must differ, and
    /// changing one invalidates the tokens already issued for it.
    /// </summary>
    const string AuthUse = "auth", RefreshUse = "refresh";

    static readonly TimeSpan authLife = TimeSpan.FromDays(7), refreshLife = TimeSpan.FromDays(60);

    /// <summary>Bounds how fast one machine can fill the server with accounts.</summary>
    readonly Quota newAccounts = new(200, TimeSpan.FromHours(1));

    public object Authenticate(ServerRequest request)
    {
        RequireServerKey(request);

        // The custom id is all that a player needs to sign in, so only its digest is kept.
        var login = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Payload.Parse(request.Body).Text("id", shortest: 6))));
        var known = world.State.Players.Values.FirstOrDefault(player => player.Login == login);
        if (known is not null) return Issue(known, created: false);

        // Only new accounts are charged, so known players can still sign in when the quota is
        // spent. A refusal here comes before the player is added.
        newAccounts.Spend(request.Client, world.Now);
        var player = new Player { Id = World.NewId(), Login = login, UserName = ServerKeys.RandomText(10) };
        world.State.Players.Add(player.Id, player);
        return Issue(player, created: true);
    }

    public object Refresh(ServerRequest request)
    {
        RequireServerKey(request);
        // The default limit of 128 characters is too short for a token, whose header and signature
        // alone take 36 and 43.
        var player = FindPlayer(Payload.Parse(request.Body).Text("token", longest: 1024), RefreshUse);
        return Issue(player ?? throw Refusal.Unauthenticated("The refresh token is invalid or has expired."), created: false);
    }

    public Player RequirePlayer(ServerRequest request) =>
        (request.Authorization.Split(' ') is ["Bearer", var token] ? FindPlayer(token) : null)
        ?? throw Refusal.Unauthenticated("The session is invalid or has expired.");

    public Player? FindPlayer(string token, string use = AuthUse)
    {
        if (token.Split('.') is not [var header, var body, var signature]) return null;
        if (!ServerKeys.AreEqual(signature, Sign($"{header}.{body}", use))) return null;

        // Decoding waits for the signature check, since it throws on malformed text; a body that
        // passed was encoded by Token.
        var claims = Payload.Parse(Base64Url.DecodeFromChars(body));
        // The token is already expired in the very second that "exp" names.
        var hasExpired = claims.Number("exp", 0, double.MaxValue) <= world.Now.ToUnixTimeSeconds();
        return hasExpired ? null : world.State.Players.GetValueOrDefault(claims.Text("uid"));
    }

    void RequireServerKey(ServerRequest request)
    {
        // Basic authentication with the key as user name and an empty password, hence the colon.
        var expected = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(keys.ServerKey + ":"));
        if (!ServerKeys.AreEqual(request.Authorization, expected)) throw Refusal.Unauthenticated("The server key is wrong.");
    }

    object Issue(Player player, bool created)
    {
        // Tokens leave no trace in the world, so only a new account is a change.
        world.HasChanged = created;
        return new { created, token = Token(player, AuthUse, authLife), refresh_token = Token(player, RefreshUse, refreshLife) };
    }

    string Token(Player player, string use, TimeSpan life)
    {
        var claims = new { uid = player.Id, usn = player.UserName, exp = (world.Now + life).ToUnixTimeSeconds() };
        var signed = $"{Encode(new { alg = "HS256", typ = "JWT" })}.{Encode(claims)}";
        return $"{signed}.{Sign(signed, use)}";
    }

    string Sign(string text, string use) => Base64Url.EncodeToString(keys.Sign(text, use));

    static string Encode(object part) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(ServerResponse.ToJson(part)));
}
