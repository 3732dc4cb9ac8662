using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Platform;

/// <summary>Sets up the reminders that come while the game is minimised.</summary>
public sealed class RemindersFeature : Feature
{
    public void Init() => Run(SetUp());

    /// <summary>Waits a frame, so that the player's first sight of the game isn't delayed.</summary>
    IEnumerator<Wait> SetUp()
    {
        yield return Wait.NextFrame;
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
