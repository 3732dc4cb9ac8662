namespace Kestova.Services;

public sealed record RemoteValuesSettings
{
    /// <summary>Holds the values that a server would send, see <see cref="LocalRemoteConfiguration"/>.</summary>
    public DirectoryInfo? Folder { get; init; }

    public ICloudPlatform CreatePlatform() => new LocalCloudPlatform { RemoteConfiguration = new(Folder?.FullName) };
}
