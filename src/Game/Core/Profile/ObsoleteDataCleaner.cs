namespace Kestova.Game.Core;

/// <summary>Records on this device which boards have been checked for obsolete data of earlier seasons.</summary>
public static class ObsoleteDataCleaner
{
    const int Done = 1000000;

    public static void DisableCleaning(string questIndex) => DataStorage.SetInt(KeyOf(questIndex), Done, deviceSpecific: true);

    public static bool CleanupRequired(string questIndex) => DataStorage.GetInt(KeyOf(questIndex), deviceSpecific: true, 0) < Done;

    /// <summary>There is no obsolete season data to delete yet.</summary>
    public static void StartCleaning(string questIndex) { }

    static string KeyOf(string questIndex) => "ObsoleteDataCleaner.completed:" + questIndex;
}
