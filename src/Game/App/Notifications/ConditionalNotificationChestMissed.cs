namespace Kestova.Game.App;

/// <summary>Reminds a player who is away of a chest that wasn't opened. A closed game on a desktop can't remind anybody.</summary>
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
