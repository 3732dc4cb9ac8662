namespace Kestova.Services;

/// <summary>Web pages that the game opens in the player's browser.</summary>
public sealed record LinksSettings
{
    /// <summary>Without an address the game shows a page of its own.</summary>
    public Uri? Privacy { get; init; }

    /// <inheritdoc cref="Privacy"/>
    public Uri? Terms { get; init; }

    /// <summary>Where a newer version is to be had. Without an address the update popups have no button for it.</summary>
    public Uri? Store { get; init; }
}
