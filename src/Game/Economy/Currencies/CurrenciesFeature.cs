/*
 * Registers the level, energy, coins and gems counters under their lock flags, so Scene.Currencies
 * has to be there before Init runs.
 */
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Connects the currency bar to the interface locks.</summary>
public sealed class CurrenciesFeature : Feature
{
    public void Init()
    {
        Scene.Locks.Add(LockUIFlags.ExpBar, Scene.Currencies.Level);
        Scene.Locks.Add(LockUIFlags.EnergyBar, Scene.Currencies.Energy);
        Scene.Locks.Add(LockUIFlags.CoinsBar, Scene.Currencies.Coins);
        Scene.Locks.Add(LockUIFlags.GemsBar, Scene.Currencies.Gems);
    }
}
