namespace Kestova.Game.Economy;

/// <summary>The player's experience, of which so far only the levels exist that it leads through.</summary>
public sealed class ExperienceSystem(PlayerLevelsConfig config)
{
    PlayerLevelsConfig? replacement;

    /// <summary>The levels in force.</summary>
    public PlayerLevelsConfig currentConfig => replacement ?? config;

    /// <summary>Replaces the levels; the player keeps number and experience.</summary>
    public void OverrideConfig(PlayerLevelsConfig newConfig) => replacement = newConfig;

    public void ResetConfig() => replacement = null;
}
