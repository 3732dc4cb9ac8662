/*
 * Adds the energy spent to a stored tally for the level being played, from Init until ResetAll
 * unsubscribes.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>Counts the energy spent in each level.</summary>
public static class EnergyCounter
{
    static readonly LevelTally tally = new("EnergyCounter.amount:");
    static Seasons? seasonsConfig;

    public static void Init(Seasons seasons)
    {
        seasonsConfig = seasons;
        // Unsubscribing first keeps a repeated Init from counting each spend twice.
        EnergySystem.onEnergySpent -= Count;
        EnergySystem.onEnergySpent += Count;
    }

    public static int Get(Level level) => tally.Get(level);

    public static void Increment(Level level, int val) => tally.Increment(level, val);

    /// <summary>
    /// Drops the subscription and the seasons; the stored counts stay.
    /// </summary>
    public static void ResetAll()
    {
        EnergySystem.onEnergySpent -= Count;
        seasonsConfig = null;
    }

    static void Count(int amount)
    {
        if (seasonsConfig is not null) tally.Count(seasonsConfig, amount);
    }
}
