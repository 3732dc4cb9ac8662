using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Progress;

namespace Kestova.Game.Platform;

/// <summary>The reminder that a chest has opened.</summary>
public sealed class ConditionalNotificationChest(GameState game) : ConditionalNotification(106, "chest")
{
    /// <param name="cell">Where the chest stands; null when it isn't on the board.</param>
    public static void TryEnqueue(int seconds, Int2? cell) => Find<ConditionalNotificationChest>()?.Enqueue(seconds, cell);

    public static void UpdateByCoordinates(Int2? cell) => Find<ConditionalNotificationChest>()?.Replan(cell);

    /// <summary>The chests of the board and the inventory whose opening was begun. An open one has no seconds left.</summary>
    internal static IEnumerable<(double SecondsLeft, Int2? Cell)> StartedChests(GameStateSave save)
    {
        foreach (var item in save.field.Concat(save.Inventory))
        {
            if (item.itemType is not (ItemType.finiteContainer or ItemType.finiteContainerPredictable)) continue;
            if (!TimerManager.GetTimer(item.id, out var timer)) continue;
            if (ResourcesPack.instance.GetItemData(item.chainName ?? "", item.order) is not { } chest) continue;

            yield return (chest.timeToUnlock - timer.secondsPassed, save.field.Contains(item) ? item.coordinates : null);
        }
    }

    protected override void Check()
    {
        var opening = StartedChests(game.gameStateSave).Where(static chest => chest.SecondsLeft > 0).OrderBy(static chest => chest.SecondsLeft);
        if (opening.ToArray() is [var next, ..]) Enqueue((int)next.SecondsLeft, next.Cell);
    }
}
