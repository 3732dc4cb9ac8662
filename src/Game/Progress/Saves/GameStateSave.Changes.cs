/*
 * Edits the in-memory lists of the field and the inventory, finding entries by id, and then calls
 * Save, which marks them for one write at the end of the frame. A move between the lists passes on
 * the same entry object, so its other saved values survive. Moves, coordinate updates and null
 * entries that fail are logged and return before Save. DeleteFieldSave instead goes through
 * DeleteField, which removes the stored key.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>Applies board changes to the save.</summary>
public sealed partial class GameStateSave
{
    public void AddItem(
        int id,
        int order,
        bool isLocked,
        int gemsCost,
        ItemType itemType,
        string chainType,
        Int2 coordinates,
        bool isFtue,
        bool isItBubble,
        int stimulusChestEpisode)
    {
        // The chainType parameter holds the chain's name and goes to chainName; the entry's legacy
        // chainType keeps its default.
        field.Add(new()
        {
            id = id,
            order = order,
            isLocked = isLocked,
            gemsCost = gemsCost,
            isItBubble = isItBubble,
            itemType = itemType,
            chainName = chainType,
            coordinates = coordinates,
            isFtue = isFtue,
            stimulusChestEpisode = stimulusChestEpisode,
        });
        Save();
    }

    public void RemoveBubbleByID(int id)
    {
        // Only the flag is cleared; the item stays in the field's list.
        if (Find(field, id) is { } item) item.isItBubble = false;
        else DebugEx.LogError(LogModule.GameState, $"RemoveBubbleByID. Id not found: {id}");
        Save();
    }

    /// <summary>False when the item isn't saved on this field.</summary>
    public bool UpdateCoordinates(Item item, Int2 coordinates)
    {
        if (Find(field, item.id) is not { } saved)
        {
            DebugEx.LogException(LogModule.GameState, new InfoException(
                $"UpdateCoordinates. Id not found: {item.id} coordinates: {coordinates}{Describe(item)}"));
            return false;
        }

        saved.coordinates = coordinates;
        Save();
        return true;
    }

    /// <summary>Removes an item from the field, or else from the inventory.</summary>
    public void RemoveByID(int id)
    {
        // The inventory is searched only if the field has no such id, which lets TakeItems use
        // this for inventory entries too.
        if (RemoveFrom(field, id) is null) RemoveFrom(Inventory, id);
        Save();
    }

    /// <param name="fromField">False to move it inside the inventory.</param>
    public void MoveToInventoryByID(int id, int pos, bool fromField)
    {
        if (RemoveFrom(fromField ? field : Inventory, id) is not { } item)
        {
            DebugEx.LogError(LogModule.GameState, "Can't move NULL item to inventorySave.list");
            return;
        }

        item.coordinates = new(pos, 0);
        // The entry is already out of its list, so pos counts without it: moving A to 2 in A, B, C
        // gives B, C, A. Insert throws outside 0 to Count, hence the clamp; with 3 entries, 7
        // becomes 3.
        Inventory.Insert(Math.Clamp(pos, 0, Inventory.Count), item);
        Save();
    }

    public void MoveFromInventoryByID(int id)
    {
        if (RemoveFrom(Inventory, id) is not { } item)
        {
            DebugEx.LogError(LogModule.GameState, "Can't MoveFromInventoryByID for NULL item");
            return;
        }

        // The entry still carries its inventory place as coordinates. UpdateCoordinates searches
        // the field alone, so it can set the cell only after this.
        field.Add(item);
        Save();
    }

    /// <summary>Removes an item from the field and returns its entry, for undo.</summary>
    public ItemDataSave? RemoveItemDataByID(int id)
    {
        // Null if the field has no such id. SetItemData takes the entry back, but at the end of
        // the list.
        var item = RemoveFrom(field, id);
        Save();
        return item;
    }

    public void SetItemData(ItemDataSave? dataSave)
    {
        if (dataSave is null)
        {
            DebugEx.LogError(LogModule.GameState, "GameStateSave. Can't add NULL item");
            return;
        }

        field.Add(dataSave);
        Save();
    }

    /// <summary>Deletes the field's save and the data of all its items. The inventory is kept.</summary>
    public void DeleteFieldSave()
    {
        // Timers and charges are stored by item id, so they must be cleared before DeleteField
        // empties the list.
        foreach (var item in field)
        {
            ProfileStorage.SetTimer(item.id, "", questIdx);
            ContainerDataStorage.RemoveContainerChargeData(item.id);
            ProfileStorage.ClearBubbleTimer(item.id);
        }

        DeleteField();
    }

    static ItemDataSave? Find(List<ItemDataSave> items, int id) => items.Find(item => item.id == id);

    static ItemDataSave? RemoveFrom(List<ItemDataSave> items, int id)
    {
        var item = Find(items, id);
        if (item is not null) items.Remove(item);
        return item;
    }

    /// <summary>
    /// Item data is read only once the item is inited; before that the text is empty.
    /// </summary>
    static string Describe(Item item) =>
        item.isInited ? $" item type: {item.itemData.ChainName} order: {item.itemData.Order} code: {item.GetItemCode()}" : "";
}
