namespace Kestova.Analytics;

/// <summary>Reports that the new episode popup was closed, and whether the player went to the episode.</summary>
public sealed class EventNewEpisodePopupClosed : AnalyticsEvent
{
    const string CLOSE_RESULT_ID = "result";

    public EventNewEpisodePopupClosed(bool goes) : base("remote_episode_popup_closed") =>
        data[CLOSE_RESULT_ID] = goes ? "go" : "closed";
}
