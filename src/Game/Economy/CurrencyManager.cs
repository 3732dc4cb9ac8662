namespace Kestova.Game.Economy;

/// <summary>Where everyone finds what the player earns and spends.</summary>
public static class CurrencyManager
{
    /// <summary>There is none before the main scene.</summary>
    public static ExperienceSystem? expSystem { get; set; }

    public static void ResetAll() => expSystem = null;
}
