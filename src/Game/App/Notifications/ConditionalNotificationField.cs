namespace Kestova.Game.App;

/// <summary>The notification that a container is recharged. Desktops have no notifications for a closed game.</summary>
public static class ConditionalNotificationField
{
    /// <param name="cell">Where the container stands; nothing when it isn't on the board.</param>
    public static void TryEnqueue(int seconds, Int2? cell)
    {
    }

    public static void UpdateByCoordinates(Int2? cell)
    {
    }
}
