namespace Kestova.Analytics;

/// <summary>The player hears of new levels.</summary>
public sealed class EventNewEpisodePopupOpen() : AnalyticsEvent("remote_episode_popup_opened");
