namespace Kestova.Services;

public sealed record ReportsSettings
{
    /// <summary>The base address of "updateContainers". Without one, nothing is uploaded.</summary>
    public Uri? CloudFunctions { get; init; }

    /// <summary>Whether the local stand-in of a social network is told of each start.</summary>
    public bool SocialNetwork { get; init; }

    public string? AddressOf(string function) => CloudFunctions is null ? null : $"{CloudFunctions.AbsoluteUri.TrimEnd('/')}/{function}";
}
