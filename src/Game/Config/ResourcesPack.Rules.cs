using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    /// <summary>Adds a catalogue item's bubble and speed-up rules, unless it already has some.</summary>
    internal void AddRulesOf(ItemData item)
    {
        if (GetItemObjectByCode(item.itemCode) is not { } found) return;
        if (item.bubbleConfigData is { } bubble && (bubble.chance > 0 || bubble.costToUnlock >= 1)) bubblesConfig.TryAddToItemsCache(new(found, bubble));
        if (item.itemSpeedUpCostData is { } costs) speedUpCostsConfig.currentConfig.TryAddRuntimeCostValue(new(found, costs));
    }
}
