using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>Restoring a field from its save. A damaged save never stops the load.</summary>
public sealed partial class GameState
{
    /// <summary>Clears the board and loads the save with that name. If the save is empty, the board creates the initial layout.</summary>
    /// <param name="RemoveWrongItems">Repairs the save before the items are created.</param>
    public GameStateSave SetGameStateAndLoadField(string questId, Action? RemoveWrongItems = null)
    {
        DestroyItemsFromField();
        gameStateSave.Finish();
        TimerManager.SetActiveQuest(questId);
        ReadSave(questId);
        if (!isEmpty)
        {
            RemoveWrongItems?.Invoke();
            CreateField(gameStateSave);
        }

        ObsoleteDataCleaner.StartCleaning(questId);
        return gameStateSave;
    }

    /// <summary>Without any item on a season's field or in the inventory nothing could be played, so that the field starts over.</summary>
    public GameStateSave SetGameStateAndLoadSeasonField(FieldGroup fieldGroup) => SetGameStateAndLoadField(fieldGroup.ToString(), () =>
    {
        RemoveWrongItems(fieldGroup);
        if (gameStateSave.field.Count + Inventory.Count == 0) gameStateSave.DeleteFieldSave();
    });

    /// <summary>Creates the views of the stored items, hidden until the inventory shows them.</summary>
    public Item[] InitInventory()
    {
        var (views, field) = (new List<Item>(), TimerManager.currentQuestIndex);
        TimerManager.SetActiveQuest(TimerManager.Inventory);
        foreach (var entry in Inventory)
        {
            if (FindItem(entry) is not { currentItemData: var data })
            {
                ReportUnknown(entry, "in the inventory");
                continue;
            }

            ResetIfKindChanged(entry, data);
            var view = AddItem(
                data, entry.isLocked, null, false, topContainer,
                newObject: false, id: entry.id, episode: entry.stimulusChestEpisode);
            if (view is null) continue;
            view.Node.Scale = default;
            views.Add(view);
        }

        TimerManager.SetActiveQuest(field);
        return [.. views];
    }

    /// <summary>Drops what doesn't belong onto a season's field. An item that nobody knows stays in the save.</summary>
    void RemoveWrongItems(FieldGroup fieldGroup)
    {
        var stored = Inventory.FindAll(IsWrong);
        var placed = gameStateSave.field.FindAll(IsWrong);
        if (stored.Count + placed.Count == 0) return;
        stored.ForEach(entry => Inventory.Remove(entry));
        placed.ForEach(entry => gameStateSave.field.Remove(entry));
        gameStateSave.Save();
        var inInventory = stored.Count == 0 ? "" : $" in inventory {string.Concat(stored.Select(static entry => $"{entry.chainName}{entry.order}, "))}";
        var onField = placed.Count == 0 ? "" : " on game field ";
        DebugEx.LogError(
            LogModule.GameState,
            $"fieldGroup Type:{fieldGroup.Type} Subtype: {fieldGroup.Subtype} contains incorrect items. {inInventory}{onField}");
        InventoryUpdated?.Invoke(Inventory);
    }

    /// <summary>Only the game's own catalogue can tell. A remote one may be mistaken for a while.</summary>
    bool IsWrong(ItemDataSave entry) =>
        FindItem(entry) is { } item && !IsForSeasons(item.currentItemData) && ResourcesPack.instance.itemsObjects.Contains(item);

    void CreateField(GameStateSave save)
    {
        // Immovable items are placed first, so that the movable one yields in a conflict.
        foreach (var entry in save.field.OrderBy(static entry => entry is { isLocked: false, itemType: not ItemType.boxed }).ToArray()) Restore(save, entry);
    }

    void Restore(GameStateSave save, ItemDataSave entry)
    {
        if (FindItem(entry) is not { } item)
        {
            ReportUnknown(entry, $"on field {save.questIdx}");
            return;
        }

        var data = entry.itemType is ItemType.boxed ? item.CloneAsBoxed().currentItemData : item.currentItemData;
        ResetIfKindChanged(entry, data);
        if (!IsInside(entry.coordinates)) GiveBack("Out of field bounds");
        else if (cells[entry.coordinates.x, entry.coordinates.y] is not { } cell) GiveBack("Null cell on the field");
        else if (cell.item is { } blocked) MakeRoom(cell, blocked);
        else Create(cell);

        void Create(Cell cell) =>
            AddItem(data, entry.isLocked, cell, false, bottomContainer, null, false, entry.id, entry.isFtue, entry.isItBubble, entry.stimulusChestEpisode);

        void MakeRoom(Cell cell, Item blocked)
        {
            string status;
            if (FindRoomBeside(cell) is { } free)
            {
                entry.coordinates = free.coordinates;
                save.Save();
                Create(free);
                status = $"Returned to field cell [{free.coordinates}]";
            }
            else if (IsForSeasons(data))
            {
                PutIntoRewardsBox();
                status = "Returned to rewards box.";
            }
            else
            {
                status = "Failed to restore item.";
            }

            DebugEx.LogException(LogModule.GameState, new FieldStateException(
                $"Multiple items in a one cell. Restore status:{status}", blocked, data, save, entry));
        }

        void GiveBack(string reason)
        {
            PutIntoRewardsBox();
            DebugEx.LogException(LogModule.GameState, new FieldStateException(reason, null, data, save, entry));
        }

        void PutIntoRewardsBox()
        {
            RewardsBox.AddRewardItem(data.ChainName, data.Order, data.fieldGroup, currentEpisodeIndex, true);
            save.field.Remove(entry);
            save.Save();
        }
    }

    static void ReportUnknown(ItemDataSave entry, string location) =>
        Report($"Nobody knows the chain of a saved item, which is left out until somebody does: {entry.chainName} {entry.order} {location}");

    /// <summary>The saved item; when its chain has become shorter, the nearest one.</summary>
    ItemObject? FindItem(ItemDataSave entry)
    {
        if (FindChain(entry.chainName) is not { currentItems: { Length: > 0 } items }) return null;
        var order = Math.Clamp(entry.order, 0, items.Length - 1);
        if (order != entry.order) DebugEx.LogError(LogModule.GameState, $"Can't get array element order: {entry.order}, defaultValue: {order}");
        return items[order];
    }

    void ReadSave(string questId)
    {
        gameStateSave = new(questId);
        gameStateSave.Load();

        // The inventory comes first, since its views stay while the fields change.
        HashSet<int> ids = [];
        MendDuplicates(Inventory, ids, " Inventory ");
        MendDuplicates(gameStateSave.field, ids, " Field ");
    }

    /// <summary>
    /// Two items with one id would share their stored data and couldn't be merged, so that the second gets another. An item that is listed
    /// twice counts once.
    /// </summary>
    void MendDuplicates(List<ItemDataSave> entries, HashSet<int> ids, string location)
    {
        HashSet<(int, Int2, string?, int)> known = [];
        foreach (var entry in entries.ToArray())
        {
            var isListed = !known.Add((entry.id, entry.coordinates, entry.chainName, entry.order));
            if (ids.Add(entry.id)) continue;
            var count = gameStateSave.field.Concat(Inventory).Count(other => other.id == entry.id);
            DebugEx.LogException(LogModule.GameState, new FieldStateException(
                $"Duplicate Found! ID: {entry.id} count: {count} chainType: {entry.chainName} order: {entry.order} "
                + $"coords: {entry.coordinates} itemType: {entry.itemType}{location}"));

            // A lower id was never given to an item, so that it can't tell which one this is.
            if (isListed && entry.id >= MIN_ID)
            {
                entries.Remove(entry);
            }
            else
            {
                ids.Add(entry.id = GetUnicID());
                DeleteContainerData(entry.id, entry.itemType);
            }

            gameStateSave.Save();
        }
    }

    /// <summary>If content has changed the item's kind, the data stored for the old kind must be dropped.</summary>
    void ResetIfKindChanged(ItemDataSave entry, ItemData data)
    {
        if (data.itemType == entry.itemType) return;
        DeleteContainerData(entry.id, entry.itemType);
        entry.itemType = data.itemType;
        gameStateSave.Save();
    }

    /// <summary>Deletes the container data stored under an id, which may have belonged to another item.</summary>
    static void DeleteContainerData(int id, ItemType kind)
    {
        var hasData = IsChargeable(kind)
            || kind is ItemType.container or ItemType.containerPredictable
            || kind is ItemType.finiteContainer or ItemType.finiteContainerPredictable;
        if (!hasData) return;
        ContainerDataStorage.RemoveContainerChargeData(id);
        if (IsChargeable(kind))
        {
            ItemChargeableContainer.ResetFillData(id);
            return;
        }

        if (IsSpawning(kind)) ItemContainer.ResetContainerPredefinedIndex(id);
        TimerManager.CancelTimer(id);
    }

    static bool IsForSeasons(ItemData data) => data.fieldGroup.Type is FieldGroup.FIELD_TYPE_COMMON or FieldGroup.FIELD_TYPE_SEASONS;

    static bool IsSpawning(ItemType kind) => kind is ItemType.container or ItemType.containerPredictable;

    /// <summary>Whether the kind must be filled with items before it drops anything.</summary>
    static bool IsChargeable(ItemType kind) => kind is ItemType.chargeContainer or ItemType.energyGenerator or ItemType.chargeContainerPredictable;
}
