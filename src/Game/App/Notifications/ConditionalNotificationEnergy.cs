namespace Kestova.Game.App;

/// <summary>The notification that energy is full. Desktops have no notifications for a closed game.</summary>
public static class ConditionalNotificationEnergy
{
    /// <summary>Sets the message for when all energy will be back, if much is missing.</summary>
    public static void CheckConditions()
    {
    }

    /// <summary>Cancels the scheduled notification, whose time is now wrong.</summary>
    public static void Update()
    {
    }
}
