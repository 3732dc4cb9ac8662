/*
 * Turns configured settings into a link that sends requests through the stage's web object and
 * makes a new WebSocket adapter for each call.
 */
using Nakama;

namespace Kestova.Services;

public sealed record ServerSettings
{
    public required Uri Address { get; init; }

    /// <inheritdoc cref="IServerLink.Key"/>
    public required Secret Key { get; init; }

    public IServerLink CreateLink() => new NetworkServerLink(Address, Key.Value);
}

/// <summary>Reaches a server through the stage's web requests and a WebSocket.</summary>
public sealed class NetworkServerLink(Uri address, string key) : IServerLink
{
    /// <summary>
    /// A path of /api or /api// becomes /api/. Without the last slash, a relative address would
    /// replace the last segment instead of extending it.
    /// </summary>
    public Uri Address { get; } = new(address.AbsoluteUri.TrimEnd('/') + "/");

    public string Key => key;

    public bool IsLocal => false;

    public bool IsReachable => Stage.Current.Web.Reachability != Reachability.None;

    public async Task<WebReply> Send(WebRequest request) => await Stage.Current.Web.Send(request);

    public ISocketAdapter CreateSocketAdapter() => new NetworkSocket();
}
