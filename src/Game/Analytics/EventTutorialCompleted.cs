namespace Kestova.Game.Core;

/// <summary>Reports that a new player has learned the first steps.</summary>
public sealed class EventTutorialCompleted() : AnalyticsEvent("ftue_completed");
