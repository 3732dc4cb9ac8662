namespace Kestova.Services;

public sealed record CdnSettings
{
    /// <summary>The folder on a web server that holds the hash file and the remote pictures. Without it only built-in ones are shown.</summary>
    public Uri? Address { get; init; }
}
