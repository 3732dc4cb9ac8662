/*
 * Starts the notification services, then registers one condition object for each source: two for
 * chests, one for the board's items and one for energy. They take live game state, so
 * Scene.GameState and CurrencyManager.instance must be ready before Init.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.App;

/// <summary>Sets up the reminders that come while the game is minimised.</summary>
public sealed class RemindersFeature : Feature
{
    public void Init()
    {
        Notifications.Init();
        RetentionNotificationsManager.Init();
        ConditionalNotification.Init(
            new ConditionalNotificationChest(Scene.GameState),
            new ConditionalNotificationChestMissed(Scene.GameState),
            new ConditionalNotificationField(Scene.GameState.fieldItems),
            new ConditionalNotificationEnergy(CurrencyManager.instance.energySystem));
        ConditionalNotificationEnergy.CheckConditions();
    }
}
