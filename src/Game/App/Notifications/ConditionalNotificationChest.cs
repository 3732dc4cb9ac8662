namespace Kestova.Game.App;

/// <summary>Tells a player who is away that a chest is open. A closed game on a desktop can't tell anybody.</summary>
public static class ConditionalNotificationChest
{
    /// <param name="cell">Where the chest stands; nothing when it isn't on the board.</param>
    public static void TryEnqueue(int seconds, Int2? cell)
    {
    }

    public static void UpdateByCoordinates(Int2? cell)
    {
    }
}
