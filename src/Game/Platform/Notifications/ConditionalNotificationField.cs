using Kestova.Game.Board;

namespace Kestova.Game.Platform;

/// <summary>The reminder that the board's containers have recharged.</summary>
public sealed class ConditionalNotificationField(IReadOnlyList<Item> items) : ConditionalNotification(103, "field")
{
    /// <param name="cell">Where the container stands; null when it isn't on the board.</param>
    public static void TryEnqueue(int seconds, Int2? cell) => Find<ConditionalNotificationField>()?.Enqueue(seconds, cell);

    public static void UpdateByCoordinates(Int2? cell) => Find<ConditionalNotificationField>()?.Replan(cell);

    protected override void Check()
    {
        var slowest = items.OfType<ItemContainer>()
            .Where(static item => item.itemData.itemType is ItemType.container or ItemType.containerPredictable)
            .Where(static item => item.currentChargeData.charges == 0)
            .MaxBy(static item => item.rechargeTime);
        if (slowest is not null) Enqueue((int)slowest.rechargeTime, slowest.Cell?.coordinates);
    }
}
