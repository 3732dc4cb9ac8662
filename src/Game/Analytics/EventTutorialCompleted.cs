namespace Kestova.Analytics;

/// <summary>Reports that a new player has learned the first steps.</summary>
public sealed class EventTutorialCompleted() : AnalyticsEvent("ftue_completed");
