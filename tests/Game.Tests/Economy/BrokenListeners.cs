/*
 * Attaches a throwing handler to each of several payment hooks, so that a test can check that
 * payments go through regardless.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>Listeners to payments that throw: views, windows, and what analytics asks for.</summary>
static class BrokenListeners
{
    public static void Add()
    {
        // One throwing function replaces all three getters, whereas the handlers below are added
        // to those already attached.
        CoinsSystem.getCurrentOpenedActivity = GemsSystem.getCurrentOpenedActivity = EnergySystem.getCurrentOpenedActivity = static () =>
        {
            Throw();
            return default;
        };
        CurrencyManager.instance.coinsSystem.onCoinsUpdated += static _ => Throw();
        CurrencyManager.instance.expSystem.expReceived += static (_, _) => Throw();
        RewardsBox.onRewardAdded += Throw;
        ModalWindowsPriorityManager.onTriggerReceived += static _ => Throw();
    }

    public static void Throw() => throw new InvalidOperationException("The listener is broken.");
}
