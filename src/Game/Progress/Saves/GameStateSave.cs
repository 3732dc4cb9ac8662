using System.Diagnostics.CodeAnalysis;

namespace Kestova.Game.Progress;

/// <summary>
/// The saved items of one field, plus the inventory that all fields share. All changes in a frame are stored together at its end.
/// </summary>
public sealed partial class GameStateSave
{
    const string Key = "ProfileStorage_GameStateSave";

    /// <summary>The chain of a box that used to stand on the board itself.</summary>
    const string ObsoleteBox = "rewardsBox";

    static readonly string[] seasonFields = ["", "20", "21", "22"];

    readonly InventorySave inventorySave = new();
    bool isChanged;

    public GameStateSave(string id)
    {
        questIdx = id;

        // Snapshots only hold registered keys, so register the seasons that this run hasn't shown too.
        foreach (var season in seasonFields) DataStorage.RegisterString(Key + season, deviceSpecific: false);
    }

    /// <summary>The field's id and the suffix of its storage key.</summary>
    public string questIdx { get; }

    /// <summary>The field's items, in the order in which they were added.</summary>
    public List<ItemDataSave> field { get; } = [];

    public List<ItemDataSave> Inventory => inventorySave.list;

    /// <summary>Whether nothing is saved for the field, so that it begins as it was laid out.</summary>
    public bool isEmpty => Text.Length == 0;

    string Text => DataStorage.GetString(Key + questIdx, deviceSpecific: false, "");

    /// <summary>Reads the inventory and the field. An unreadable save is backed up and the field starts over.</summary>
    public void Load()
    {
        inventorySave.Load();
        if (!TryRead(out var items)) return;
        field.Clear();
        field.AddRange(items);
        if (field.FindIndex(static item => item.chainName == ObsoleteBox) is not (>= 0 and var box)) return;
        field.RemoveAt(box);
        Save();
    }

    /// <summary>Reads what is stored for the field, and changes nothing here.</summary>
    public List<ItemDataSave> GetFieldData() => TryRead(out var items) ? items : [];

    /// <summary>Has the field and the inventory stored at the end of this frame.</summary>
    public void Save()
    {
        if (isChanged) return;
        isChanged = true;
        DataStorage.StoreAtFrameEnd(Finish);
        DataStorage.Save(false);
    }

    /// <summary>Stores pending changes at once, before another save is read.</summary>
    public void Finish()
    {
        if (!isChanged) return;
        isChanged = false;
        inventorySave.Save();

        // A field that has yet to be laid out must not be saved as one without items.
        if (field.Count == 0 && isEmpty) return;
        var record = new Record { questIdx = questIdx, field = field };
        DataStorage.SetString(Key + questIdx, JsonUtil.Serialize(record, JsonUtil.SerializerMode.Fast), deviceSpecific: false);
    }

    /// <summary>Deletes the saves of the field and the inventory.</summary>
    public void ResetSave()
    {
        Inventory.Clear();
        inventorySave.Save();
        DeleteField();
    }

    bool TryRead([NotNullWhen(true)] out List<ItemDataSave>? items)
    {
        items = SavedItems.Read<Record>(Key + questIdx, static record => record.field, "GameStateSave. Remove broken item from field!");
        return items is not null;
    }

    void DeleteField()
    {
        isChanged = false;
        field.Clear();
        DataStorage.DeleteKey(Key + questIdx);
        DataStorage.Save(false);
    }

    sealed class Record
    {
        public string questIdx = "";
        public List<ItemDataSave>? field;
    }
}
