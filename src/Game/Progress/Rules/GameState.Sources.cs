/*
 * Searches the item catalogue for whatever can yield an item and narrows the hits by what the
 * player holds. GetSourceContainers runs GetItemSource for the item and for the first item of its
 * chain, groups the hits by chain, and has ChooseSource pick one per group from what FindOwned
 * reports. The selling check works apart from that search, on the saved entries of the field and
 * the inventory.
 */
using Kestova.Game.Board;
using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>Finding an item's sources, and whether the item is safe to sell.</summary>
public sealed partial class GameState
{
    /// <summary>One container for each chain that gives the item: the best that the player has, or else the first to get.</summary>
    public List<ItemData> GetSourceContainers(ItemData goalItemObject)
    {
        var first = goalItemObject.activeData.chain?.GetItemAt(0)?.currentItemData;
        // With episode index 3, sources up to startEpisode 4 pass. A source found by both searches
        // lands in the same group, so it can't appear twice.
        return
        [
            .. GetItemSource(goalItemObject).Concat(first is null ? [] : GetItemSource(first))
                .Where(static source => source.startEpisode <= currentEpisodeIndex + 1)
                .GroupBy(static source => source.ChainName)
                .Select(ChooseSource),
        ];
    }

    /// <summary>Whether selling it would leave the player without the best container of its chain, or without a part for one.</summary>
    public bool ItIsHighestLevelContainerOrPart(ItemData? itemData)
    {
        if (itemData?.chain is not { currentItems.Length: > 0 } chain)
        {
            DebugEx.LogError(LogModule.GameState, "Check empty data");
            return false;
        }

        if (!Array.Exists(chain.currentItems, static item => item is not null && IsSpawning(item.currentItemData.itemType))) return false;
        // Inventory entries of the chain are kept whatever their type, while from the field only
        // free containers count.
        var stored = Inventory.FindAll(item => item.chainName == chain.chainName);
        var placed = gameStateSave.field.FindAll(item => item.chainName == chain.chainName
            && IsSpawning(item.itemType)
            && item is { isLocked: false, isItBubble: false });
        if (placed.Exists(item => item.order > itemData.Order)) return false;
        // The count includes the item itself, so one container of the top order gives 1 and is
        // kept, while a second of that order gives 2 and frees either. A part matters only while
        // no container of its chain is stored.
        return IsSpawning(itemData.itemType)
            ? !stored.Exists(item => item.order > itemData.Order) && stored.Concat(placed).Count(item => item.order == itemData.Order) < 2
            : !stored.Exists(static item => IsSpawning(item.itemType));
    }

    /// <summary>Everything that gives the item on the current field.</summary>
    List<ItemData> GetItemSource(ItemData wanted)
    {
        var field = GameplayInterfaceManager.currentFieldGroup;
        var layout = field == FieldGroup.CreateSidejob(default) ? LayoutItems() : null;
        return [.. GetAllItemsObjects().Select(static item => item.currentItemData).Where(IsSource)];

        bool IsSource(ItemData source)
        {
            if (source.locked || source.itemType is ItemType.boxed || !source.canShowAsSourceContainer) return false;
            if (source.fieldGroup != field && !IsForSeasons(source)) return false;
            // Tested before the layout, so an item that drops the wanted one on destruction counts
            // even if the side job didn't start with it.
            if (source.destrucionDrop && source.destructionItems is { } left && Array.Exists(left, IsWanted)) return true;
            // Outside the side job, layout is null; the comparison then isn't false and the check
            // passes.
            if (layout?.Exists(item => item.CompareChainAndOrder(source)) is false) return false;
            return source.containerItems is { } given && Array.Exists(given, item => IsKnown(item, source) && IsWanted(item.target));
        }

        bool IsWanted(ItemObject? item) => item is not null && item.activeData.CompareChainAndOrder(wanted);
    }

    static bool IsKnown(ItemReference item, ItemData source)
    {
        if (item.target is not null) return true;
        DebugEx.LogError(LogModule.GameState, $"ERROR: containerItem is null for {source.title}");
        return false;
    }

    /// <summary>The initial items of the side job's field.</summary>
    List<ItemData> LayoutItems() =>
    [
        .. (questDataCurrent?.activity.FieldData?.tiles ?? [])
            .Select(tile => resourcesPack.GetItemObjectByCode(tile?.itemTileData?.itemCode))
            .OfType<ItemObject>()
            .Select(static item => item.currentItemData),
    ];

    ItemData ChooseSource(IEnumerable<ItemData> candidates)
    {
        // Of owned orders 2 and 4, 4 wins. With nothing owned, the lowest order is taken; a group
        // has at least one member, so MinBy finds one.
        var owned = candidates.SelectMany(FindOwned).OrderBy(static data => data.Order).LastOrDefault();
        return owned ?? candidates.MinBy(static data => data.Order)!;
    }

    IEnumerable<ItemData> FindOwned(ItemData source)
    {
        // A placed item yields its own active data, an inventory entry the catalogue's.
        if (fieldItems.Find(item => item.interactable && item.itemData.CompareChainAndOrder(source)) is { } placed) yield return placed.activeData;
        if (Inventory.Exists(item => item.chainName == source.ChainName && item.order == source.Order)) yield return source;
    }
}
