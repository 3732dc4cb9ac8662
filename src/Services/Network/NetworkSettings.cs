using System.Net;

namespace Kestova.Services;

public sealed record NetworkSettings
{
    /// <summary>Plays a device without a network, for the local stand-ins too.</summary>
    public bool Offline { get; init; }

    /// <summary>What the connectivity check asks first; the CDN when there is none.</summary>
    public Uri? CheckAddress { get; init; }

    /// <summary>What it pings when that request fails.</summary>
    public IReadOnlyList<IPAddress> PingAddresses { get; init; } = [];
}
