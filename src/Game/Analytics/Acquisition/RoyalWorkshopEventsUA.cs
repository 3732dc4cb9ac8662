/*
 * Gives four workshop events a class each, which passes a fixed name to AttributionEvents.Track.
 * They hold no state, so the caller decides when and how often one is sent.
 */
namespace Kestova.Analytics;

public static class EventRoyalWsLevel10ReachedUA
{
    public static void Send() => AttributionEvents.Track("royal_ws_level_10_reached");
}

public static class EventRoyalWsMilestone1CompletedUA
{
    public static void Send() => AttributionEvents.Track("royal_ws_milestone_1_completed");
}

public static class EventRoyalWsMilestone7CompletedUA
{
    public static void Send() => AttributionEvents.Track("royal_ws_milestone_7_completed");
}

public static class EventRoyalWsCompletedUA
{
    public static void Send() => AttributionEvents.Track("royal_ws_completed");
}
