using Kestova.Game.Progress;

namespace Kestova.Game.Platform;

/// <summary>The reminder of a chest that the player has received and left alone.</summary>
public sealed class ConditionalNotificationChestMissed(GameState game) : ConditionalNotification(101, "chestmissed")
{
    const int SECONDS_AFTER_RECEIVED = 3600;

    /// <param name="cell">Where the chest stands; null when it isn't on the board.</param>
    public static void TryEnqueue(Int2? cell) => Find<ConditionalNotificationChestMissed>()?.Enqueue(SECONDS_AFTER_RECEIVED, cell);

    public static void UpdateByCoordinates(Int2? cell)
    {
        if (Find<ConditionalNotificationChestMissed>() is { } kind && kind.IsPlannedFor(cell)) kind.Check();
    }

    protected override void Check()
    {
        if (!ConditionalNotificationChest.StartedChests(game.gameStateSave).Any(static chest => chest.SecondsLeft <= 0)) Cancel();
    }
}
