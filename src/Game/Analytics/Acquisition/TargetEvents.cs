/*
 * Sends the attribution events for the target level, the target revenue and single completed
 * levels. The two target events check nothing themselves, as UserAttributionHelper tests
 * threshold, time window and earlier sending before it calls them.
 */
namespace Kestova.Analytics;

/// <summary>Posts straight to the attribution service, like the other two events of the <see cref="UserAttributionHelper"/>.</summary>
public static class EventTargetReachedLevelUA
{
    public static void Send() => AttributionEvents.Track("target_level_reached");
}

public static class EventTargetReachedRevenueUA
{
    public static void Send() => AttributionEvents.Track("target_revenue_reached");
}

public static class EventLevelCompleteUA
{
    static readonly int[] registeredLevels =
        [2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 14, 15, 16, 17, 18, 19, 20, 21, 22, 24, 25, 27, 29, 31, 33, 35, 36, 38, 39, 42, 45, 46, 50, 60, 75, 100];

    /// <summary>
    /// Level 10 is listed and goes out as "level_10_complete"; level 11 is not, so it only leaves
    /// an error in the log. A new milestone in the remote configuration needs its level in the list
    /// too.
    /// </summary>
    public static void Send(int level)
    {
        var name = $"level_{level}_complete";
        if (registeredLevels.Contains(level)) AttributionEvents.Track(name);
        else Log.Error(new InfoException($"The event {name} is not registered with the attribution service."));
    }
}
