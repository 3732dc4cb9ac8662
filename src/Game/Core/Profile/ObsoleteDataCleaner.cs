namespace Kestova.Game.Core;

/// <summary>Remembers on this device which boards hold nothing of an earlier season that would have to go.</summary>
public static class ObsoleteDataCleaner
{
    const int Done = 1000000;

    public static void DisableCleaning(string questIndex) => DataStorage.SetInt(KeyOf(questIndex), Done, deviceSpecific: true);

    public static bool CleanupRequired(string questIndex) => DataStorage.GetInt(KeyOf(questIndex), deviceSpecific: true, 0) < Done;

    /// <summary>No season has left anything behind so far.</summary>
    public static void StartCleaning(string questIndex) { }

    static string KeyOf(string questIndex) => "ObsoleteDataCleaner.completed:" + questIndex;
}
