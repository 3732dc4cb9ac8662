namespace Kestova.Game.Progress;

/// <summary>Repairs and migrates saved items.</summary>
static class SavedItems
{
    /// <summary>Drops empty entries and fills in the chain names of those that only have a number.</summary>
    public static void Repair(List<ItemDataSave> items, string report)
    {
        for (var place = items.Count - 1; place >= 0; place--)
        {
            if (items[place] is not { IsValid: true } item)
            {
                DebugEx.LogError(LogModule.GameState, report);
                items.RemoveAt(place);
            }
            else if (string.IsNullOrWhiteSpace(item.chainName))
            {
                item.chainName = item.chainType.ToString();
            }
        }
    }

    /// <summary>Null when nothing is saved. A record without a list is set aside, so that the field starts over.</summary>
    public static List<ItemDataSave>? Read<T>(string key, Func<T, List<ItemDataSave>?> getItems) where T : class
    {
        var items = DataStorage.GetObject<T>(key, JsonUtil.SerializerMode.Fast, deviceSpecific: false) is { } record ? getItems(record) : null;
        if (items is null && DataStorage.GetString(key, deviceSpecific: false, "").Length > 0) DataStorage.SetAside(key, deviceSpecific: false, "It holds no items.");
        return items;
    }
}
