namespace Kestova.Game.Progress;

/// <summary>The saved inventory, shared by all fields.</summary>
public sealed class InventorySave
{
    const string Key = ProfileStorage.INVENTORY_SAVE;

    public List<ItemDataSave> list { get; } = [];

    /// <summary>Reads the inventory. An unreadable save is backed up and the game continues without it.</summary>
    public void Load()
    {
        if (SavedItems.Read<Record>(Key, static record => record.list, "InventorySave. Remove broken item form inventorySave.list!") is not { } items) return;
        list.Clear();
        list.AddRange(items);
    }

    public void Save() => DataStorage.SetString(Key, JsonUtil.Serialize(new Record { list = list }, JsonUtil.SerializerMode.Fast), deviceSpecific: false);

    sealed class Record
    {
        public List<ItemDataSave>? list;
    }
}
