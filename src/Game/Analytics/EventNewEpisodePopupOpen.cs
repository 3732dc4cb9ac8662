namespace Kestova.Analytics;

/// <summary>Reports that the new episode popup was shown.</summary>
public sealed class EventNewEpisodePopupOpen() : AnalyticsEvent("remote_episode_popup_opened");
