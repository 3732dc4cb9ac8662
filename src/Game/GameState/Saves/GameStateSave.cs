namespace Kestova.Game.Progress;

/// <summary>
/// What stands on one field, together with the inventory that all fields share. Any number of changes in one frame are
/// one write, in the next frame.
/// </summary>
public sealed partial class GameStateSave
{
    /// <summary>For another field, or one that nobody has played on, nothing is stored.</summary>
    public GameStateSave(string id) => questIdx = id;

    /// <summary>Names the field, and ends its key.</summary>
    public string questIdx { get; }

    /// <summary>In the order in which the items came.</summary>
    public List<ItemDataSave> field { get; } = [];

    public List<ItemDataSave> Inventory => inventorySave.list;

    /// <summary>Whether nobody has played on the field yet. A field that was played empty is none of these.</summary>
    public bool isEmpty => throw new NotImplementedException();

    public void Load() => throw new NotImplementedException();

    /// <summary>Reads what is stored for the field, and changes nothing here.</summary>
    public List<ItemDataSave> GetFieldData() => throw new NotImplementedException();

    readonly InventorySave inventorySave = new();
}
