namespace Kestova.Services;

/// <summary>The cloud platform shared by several online services. It must be prepared before any of them works.</summary>
public interface ICloudPlatform
{
    IRemoteConfiguration RemoteConfiguration { get; }

    /// <summary>Makes the platform ready; fails when it can't be used on this device.</summary>
    Task Prepare();
}
