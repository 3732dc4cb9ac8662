namespace Kestova.Game.Progress;

/// <summary>Repairs and migrates saved items.</summary>
static class SavedItems
{
    /// <summary>Null when nothing is saved. A record of which no item is left is set aside, so that the field starts over.</summary>
    /// <param name="report">The line for each empty entry.</param>
    public static List<ItemDataSave>? Read<T>(string key, Func<T, List<ItemDataSave>?> getItems, string report) where T : class
    {
        var items = DataStorage.GetObject<T>(key, JsonUtil.SerializerMode.Fast, deviceSpecific: false) is { } record ? getItems(record) : null;
        if (items is not null) Repair(items, report);
        if (items is [_, ..] || DataStorage.GetString(key, deviceSpecific: false, "") is not { Length: > 0 } text) return items;

        // The game itself writes an empty list without anything between the brackets.
        if (items is not null && text.EndsWith("[]}", StringComparison.Ordinal)) return items;
        DataStorage.SetAside(key, deviceSpecific: false, "It holds no items.");
        return null;
    }

    /// <summary>Drops empty entries and fills in the chain names of those that only have a number.</summary>
    static void Repair(List<ItemDataSave> items, string report)
    {
        for (var index = items.Count - 1; index >= 0; index--)
        {
            if (items[index] is not { IsValid: true } item)
            {
                DebugEx.LogError(LogModule.GameState, report);
                items.RemoveAt(index);
            }
            else if (string.IsNullOrWhiteSpace(item.chainName))
            {
                item.chainName = item.chainType.ToString();
            }
        }
    }
}
