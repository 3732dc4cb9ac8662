namespace Kestova.Game.Teams;

/// <summary>What the player has filled in to found a team.</summary>
public sealed record TeamDraft(string Name, string Logo, string Description, bool IsOpen, int LevelRequired);
