namespace Kestova.Services;

/// <summary>The platform that several services on the network belong to. None of them works before it is ready.</summary>
public interface ICloudPlatform
{
    IRemoteConfiguration RemoteConfiguration { get; }

    /// <summary>Makes the platform ready; fails when it can't be used on this device.</summary>
    Task Prepare();
}
