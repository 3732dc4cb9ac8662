namespace Kestova.Services;

/// <summary>A local, offline implementation of the cloud platform.</summary>
public sealed class LocalCloudPlatform : ICloudPlatform
{
    public LocalRemoteConfiguration RemoteConfiguration { get; init; } = new();

    /// <summary>Simulates a device on which the platform doesn't work.</summary>
    public bool IsUnavailable { get; init; }

    IRemoteConfiguration ICloudPlatform.RemoteConfiguration => RemoteConfiguration;

    public async Task Prepare()
    {
        await NetworkDelay.For(0);
        if (IsUnavailable) throw new InvalidOperationException("The local platform was told to be unavailable.");
    }
}
