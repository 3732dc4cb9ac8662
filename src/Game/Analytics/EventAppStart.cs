/*
 * Builds the app_start event from the activities on offer, lets the collector add the previous
 * session's data, and sends it. Send doesn't check isSent itself, so keeping to one report in a
 * run is up to its caller.
 */
namespace Kestova.Analytics;

/// <summary>Reports once in a run what is on offer, and sums up the previous session.</summary>
public sealed class EventAppStart : AnalyticsEvent, IAttributionEvent
{
    const string Separator = " ,";

    EventAppStart(IEnumerable<(string Id, string Variant)> available, bool isTowerAvailable) : base("app_start")
    {
        var activities = available.Where(static activity => activity.Id != "merge_treasures").ToList();
        data["version"] = ApplicationValues.version;
        data["hotplates_available"] = !isTowerAvailable ? "False" : ProfileStorage.towerOfFortuneFreeStartNumber > 0 ? "Free" : "Gems";
        // Ids are made distinct but variants are not, so the lists needn't match by position: (a,
        // x) and (a, y) give "a" and "x ,y".
        data["activity_id_available"] = string.Join(Separator, activities.Select(static activity => activity.Id).Distinct());
        data["activity_variant_available"] = string.Join(Separator, activities.Select(static activity => activity.Variant));
    }

    public static event Action? onSent;

    /// <summary>Stays set when the game starts over inside the program.</summary>
    public static bool isSent { get; private set; }

    public static void Send(IEnumerable<(string Id, string Variant)> activities, bool isTowerAvailable, AppStartEventDataCollector collector)
    {
        // Set first, so handlers of onSent already see it as true; they run before the event
        // reaches the sinks.
        isSent = true;
        var start = new EventAppStart(activities, isTowerAvailable);
        collector.MovePreviousSessionTo(start.data);
        onSent.Raise();
        Analytics.SendEvent(start);
    }

    public static void UnsubscribeAll() => onSent = null;

    void IAttributionEvent.Send() => AttributionEvents.Track(name);

    internal static void ResetAll() => isSent = false;
}
