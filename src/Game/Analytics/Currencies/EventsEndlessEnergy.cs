/*
 * Keeps two stored counters between a start and an end of endless energy: the seconds granted and
 * the uses that cost nothing. Each start adds to the first, UpdateSpentValues adds to the second,
 * and the end event reports both and sets them back to zero.
 */
namespace Kestova.Analytics;

/// <summary>Reports how much endless energy the player gets and how much of it is used.</summary>
public static class EventsEndlessEnergy
{
    const string CumulativeKey = "EventsOperatorEndlessEnergy_CumulativeEndlessEnergy";
    const string SavedKey = "EventsOperatorEndlessEnergy_SavedEnergy";

    public static void SendStartAnalyticEvent(int addedSeconds, double totalTimerSeconds)
    {
        Analytics.SendEvent(new AnalyticsEvent("endless_energy_start")
        {
            data = { ["time"] = addedSeconds, ["total_time_available"] = (int)totalTimerSeconds, ["source_type"] = EnumCurrencySourceType.MergeTreasures },
        });
        // Adds instead of overwriting, because energy can be extended before it ends: starts with
        // 300 and 600 seconds make the end event report 900.
        DataStorage.SetInt(CumulativeKey, DataStorage.GetInt(CumulativeKey, false, 0) + addedSeconds, false);
    }

    /// <summary>Counts one use of energy that cost nothing.</summary>
    public static void UpdateSpentValues() => DataStorage.SetInt(SavedKey, DataStorage.GetInt(SavedKey, false, 0) + 1, false);

    public static void SendEndAnalyticEvent(bool isActive)
    {
        Analytics.RemoveParameter("endless_energy_active");
        Analytics.SendEvent(new AnalyticsEvent("endless_energy_end")
        {
            data = { ["time"] = DataStorage.GetInt(CumulativeKey, false, 0), ["energy_saved"] = DataStorage.GetInt(SavedKey, false, 0) },
        });
        // The reset must come after the event has read the counters, or it would report zeros.
        DataStorage.SetInt(CumulativeKey, 0, false);
        DataStorage.SetInt(SavedKey, 0, false);
    }
}
