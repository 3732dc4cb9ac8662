using Kestova.Services;

namespace Kestova.Game.App;

/// <summary>How long start-up waits for outside services, in seconds.</summary>
public sealed record StartWaits
{
    /// <summary>The waits for local services, which answer at once or not at all.</summary>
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

    /// <summary>Whether the initial wait also covers the stores, not only the remote values.</summary>
    public bool ForStores { get; init; } = true;

    /// <summary>Whether the first launch requires a server connection.</summary>
    public bool NeedsConnection { get; init; } = true;

    /// <summary>The longest wait for remote values, each time that start-up needs them.</summary>
    public double ForRemoteValues { get; init; } = 10;

    /// <summary>A delay that lets the server choose values by the user properties just sent; 0 for none.</summary>
    public double AfterAnalytics { get; init; } = 5;

    /// <summary>The longest wait for CDN files, on every start but the first.</summary>
    public double ForFiles { get; init; } = 10;

    public double AtTheEnd { get; init; } = 0.1;
}
