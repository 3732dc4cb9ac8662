namespace Kestova.Analytics;

/// <summary>Reports that the player had to choose between two profiles, and which one was kept.</summary>
public static class EventCloudSaveConflict
{
    public static void Send(bool anonAuth, string newPlayerId) => Analytics.SendEvent(new AnalyticsEvent("cloud_save_conflict")
    {
        data = { ["anon_auth"] = anonAuth.ToString(), ["new_player_id"] = newPlayerId },
    });
}
