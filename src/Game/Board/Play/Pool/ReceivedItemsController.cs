using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>Records every item that the player has ever had, and raises an event for new ones.</summary>
public sealed class ReceivedItemsController
{
    const string KEY = "ReceivedItemsController.received_items_save";
    const string OldKey = "ProfileStorage_received_items_save";

    /// <summary>Raised with the chain's name and the place in it.</summary>
    public event Action<string, int>? OnReceivedNewItem;

    public event NewContainer? OnReceivedNewContainer;

    public delegate void NewContainer(string chainName, FieldGroup fieldGroup, int order, bool fromMerge, bool runtime);

    public ItemsHashSet receivedItems { get; private set; } = [];

    public void Load() => receivedItems = DataStorage.GetObject<ItemsHashSet>(KEY, JsonUtil.SerializerMode.Default, false) ?? LoadOldForm();

    public bool WasItemReceived(string chainType, int order) => receivedItems.Contains(chainType, order);

    /// <summary>Notes an item that has come onto a board. Only the first one of its kind changes anything.</summary>
    /// <param name="idKey">The item's code.</param>
    public void AddNewItem(string chainType, FieldGroup fieldGroup, int order, string idKey, ItemType itemType, bool fromMerge, bool runtime)
    {
        if (WasItemReceived(chainType, order)) return;
        if (!FTUEManager.hasActiveFtue) EventItemFirstOccurrence.Send(idKey, itemType);
        if (order < 0) return;
        OnReceivedNewItem?.Invoke(chainType, order);
        if (itemType is ItemType.container or ItemType.containerPredictable) OnReceivedNewContainer?.Invoke(chainType, fieldGroup, order, fromMerge, runtime);
        receivedItems.Add(chainType, order);
        Save();
    }

    void Save()
    {
        DataStorage.SetObject(KEY, receivedItems, false);
        DataStorage.Save(false);
    }

    /// <summary>
    /// Reads the legacy format, which stored items by name. Unreadable data counts as empty, so that the game still starts.
    /// </summary>
    ItemsHashSet LoadOldForm()
    {
        if (DataStorage.GetObject<ReceivedItemSave>(OldKey, JsonUtil.SerializerMode.Fast, deviceSpecific: false) is not { } old) return [];
        receivedItems = [];
        foreach (var item in old.items) receivedItems.Add(item.chainName.Trim() is { Length: > 0 } name ? name : item.chainType.ToString(), item.order);
        DataStorage.DeleteKey(OldKey);
        Save();
        return receivedItems;
    }

    sealed class ReceivedItemSave
    {
        public ReceivedItem[] items = [];
    }

    sealed class ReceivedItem
    {
        public ChainType chainType = ChainType.fridge;
        public string chainName = "";
        public int order = -1;
    }
}
