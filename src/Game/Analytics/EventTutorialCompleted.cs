namespace Kestova.Game.Core;

/// <summary>Reports that a new player has learned the first steps.</summary>
public sealed class EventTutorialCompleted(string sessionId, string gameId) : AnalyticsEvent("ftue_completed", sessionId, gameId);
