namespace Kestova.Game.Teams;

/// <summary>Where a teams screen was opened, as analytics names it.</summary>
public static class TeamsPlacement
{
    public const string Tab = "social", Settings = "settings";
}
