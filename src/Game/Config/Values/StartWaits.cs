using Kestova.Services;

namespace Kestova.Game.Config;

/// <summary>How long start-up waits for outside services, in seconds.</summary>
public sealed record StartWaits
{
    /// <summary>For services on this machine, which answer at once or not at all.</summary>
    public static StartWaits Local { get; } = new()
    {
        OverLocalNetwork = 1,
        OverCarrier = 1,
        ForStores = false,
        NeedsConnection = false,
        ForRemoteValues = 1,
        AfterAnalytics = 0,
        ForFiles = 5,
        AtTheEnd = 0,
    };

    /// <summary>With a CDN the first start insists on a connection, and every start gives its files longer.</summary>
    public static StartWaits For(ServiceSettings settings) => settings.Cdn.Address is null ? Local : Local with { NeedsConnection = true, ForFiles = 15 };

    public double OverLocalNetwork { get; init; } = 3;

    public double OverCarrier { get; init; } = 5;

    /// <summary>Whether these first seconds are for the stores too, and not only for the remote values.</summary>
    public bool ForStores { get; init; } = true;

    /// <summary>Whether a new player can't begin without what the server has for them.</summary>
    public bool NeedsConnection { get; init; } = true;

    /// <summary>At most, each time that the start depends on the remote values.</summary>
    public double ForRemoteValues { get; init; } = 10;

    /// <summary>A delay that lets the server choose values by the user properties just sent; 0 for none.</summary>
    public double AfterAnalytics { get; init; } = 5;

    /// <summary>At most, on every start but the first.</summary>
    public double ForFiles { get; init; } = 10;

    public double AtTheEnd { get; init; } = 0.1;
}
