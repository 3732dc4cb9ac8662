namespace Kestova.Analytics;

/// <summary>The player has heard of new levels, and goes there or doesn't.</summary>
public sealed class EventNewEpisodePopupClosed : AnalyticsEvent
{
    const string CLOSE_RESULT_ID = "result";

    public EventNewEpisodePopupClosed(bool goes) : base("remote_episode_popup_closed") =>
        data[CLOSE_RESULT_ID] = goes ? "go" : "closed";
}
