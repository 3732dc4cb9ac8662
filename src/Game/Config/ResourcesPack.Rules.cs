using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    /// <summary>Adds what an item of a catalogue says about its bubbles and waits, unless there are such rules already.</summary>
    internal void AddRulesOf(ItemData item)
    {
        if (GetItemObjectByCode(item.itemCode) is not { } found) return;
        if (item.bubbleConfigData is { } bubble && (bubble.chance > 0 || bubble.costToUnlock >= 1)) bubblesConfig.TryAddToItemsCache(new(found, bubble));
        if (item.itemSpeedUpCostData is { } costs) speedUpCostsConfig.currentConfig.TryAddRuntimeCostValue(new(found, costs));
    }
}
