namespace Kestova.Services;

/// <summary>Which offerwalls there are. Both need somebody's account, so only their local stand-ins can be switched on.</summary>
public sealed record OfferwallSettings
{
    /// <summary>The wall of tasks that pay gems.</summary>
    public bool TestWall { get; init; }

    /// <summary>The partner whose account the player can link.</summary>
    public bool TestPartner { get; init; }
}
