namespace Kestova.Game.App;

/// <summary>The reminder of an unopened chest. Desktops have no notifications for a closed game.</summary>
public static class ConditionalNotificationChestMissed
{
    /// <param name="cell">Where the chest stands; nothing when it isn't on the board.</param>
    public static void TryEnqueue(Int2? cell)
    {
    }

    public static void UpdateByCoordinates(Int2? cell)
    {
    }
}
