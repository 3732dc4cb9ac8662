namespace Kestova.Game.Progress;

/// <summary>The items that the player has put aside. All fields share them.</summary>
public sealed class InventorySave
{
    public List<ItemDataSave> list { get; } = [];

    public void Load() => throw new NotImplementedException();

    public void Save() => throw new NotImplementedException();
}
