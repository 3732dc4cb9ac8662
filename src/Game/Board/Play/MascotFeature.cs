/*
 * Subscribes the mascot's animations to game events, such as an energy refill, a speed-up or a
 * closed introduction.
 */
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Board;

/// <summary>Lets the hedgehog beside the board react to what the player does.</summary>
public sealed class MascotFeature : Feature
{
    /// <summary>
    /// Call it once, when the gameplay scene and the currencies exist; another call would subscribe
    /// every reaction again.
    /// </summary>
    public void Init()
    {
        var mascot = Scene.Gameplay.mascot;
        EnergySystem.onRefillEnergy += mascot.StartThumbsUp;
        CurrencyManager.instance.energySystem.onEnergyUpdated += mascot.SetEnergyState;
        Scene.InfoPanel.onSpeedUp += mascot.StartApplauding;
        Scene.Gameplay.itemInformation.ItemFreed += mascot.StartApplauding;
        Scene.Gameplay.introductions.Popup.onHide += mascot.StartApplauding;
    }
}
