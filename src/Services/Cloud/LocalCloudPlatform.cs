namespace Kestova.Services;

/// <summary>Stands in for the platform on this machine alone, without a network.</summary>
public sealed class LocalCloudPlatform : ICloudPlatform
{
    public LocalRemoteConfiguration RemoteConfiguration { get; init; } = new();

    /// <summary>Simulates a device on which the platform doesn't work.</summary>
    public bool IsUnavailable { get; init; }

    IRemoteConfiguration ICloudPlatform.RemoteConfiguration => RemoteConfiguration;

    public async Task Prepare()
    {
        await Pause.For(0);
        if (IsUnavailable) throw new InvalidOperationException("The local platform was told to be unavailable.");
    }
}
