/*
 * Copies each old field's text to its new key, carries the item timers over to the new field id,
 * and then deletes the old key.
 */
namespace Kestova.Game.Progress;

/// <summary>Migrates the first two seasons' fields from their legacy storage keys.</summary>
public static class MigratingFieldTypeToFieldGroup
{
    const string Key = "ProfileStorage_GameStateSave";

    static readonly (string Old, string New)[] fields = [("season1", "20"), ("season2", "21")];

    /// <summary>Runs at each start, and does something only once.</summary>
    public static void Migrate()
    {
        // The first old key doubles as the marker: once it is deleted, later starts stop here.
        if (Read(fields[0].Old).Length == 0) return;
        var inventory = new InventorySave();
        inventory.Load();
        foreach (var (oldName, newName) in fields)
        {
            DataStorage.SetString(Key + newName, Read(oldName), deviceSpecific: false);
            // Reads the old key, so it must come before the deletion. Inventory items are included
            // because their timers are stored per field too.
            foreach (var item in new GameStateSave(oldName).GetFieldData().Concat(inventory.list)) MoveTimer(item.id, oldName, newName);
            DataStorage.DeleteKey(Key + oldName);
            DataStorage.Save(false);
        }
    }

    static string Read(string field) => DataStorage.GetString(Key + field, deviceSpecific: false, "");

    static void MoveTimer(int id, string oldName, string newName)
    {
        if (ProfileStorage.GetTimer(id, oldName) is { Length: > 0 } timer) ProfileStorage.SetTimer(id, timer, newName);
    }
}
