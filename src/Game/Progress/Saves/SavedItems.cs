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

    /// <summary>
    /// Moves unreadable data to a backup key that later saves don't overwrite. The backup is device-specific, since no other device could
    /// read it either.
    /// </summary>
    public static void BackUpDamaged(string key)
    {
        var text = DataStorage.GetString(key, deviceSpecific: false, "");
        var place = 1;
        while (DataStorage.GetString(SpareKey(key, place), deviceSpecific: true, "").Length > 0) place++;
        DataStorage.SetString(SpareKey(key, place), text, deviceSpecific: true);
        DataStorage.DeleteKey(key);
        DataStorage.Save(false);
        DebugEx.LogError(LogModule.GameState, $"What is saved under {key} can't be read. It was moved to {SpareKey(key, place)}, and the game goes on without it.");
    }

    static string SpareKey(string key, int place) => $"{key}_unreadable{place}";
}
