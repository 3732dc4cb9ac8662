using System.Globalization;

namespace Kestova.Game.App;

/// <summary>Values that are constant for the run.</summary>
public static class ApplicationValues
{
    const string SessionKey = "ApplicationValues.sessionID";
    const string DailySessionKey = "ApplicationValues.dailySessionID";
    const string LastStartKey = "ApplicationValues.lastDateInv";

    /// <summary>How often the game was started on this device, this time included.</summary>
    public static int sessionId { get; private set; }

    /// <summary>The same for today alone.</summary>
    public static int dailySessionId { get; private set; }

    /// <summary>The version of the game, such as "0.9.0".</summary>
    public static string version { get; } = typeof(ApplicationValues).Assembly.GetName().Version!.ToString(3);

    /// <summary>Whether there is any network; it says nothing of what can be reached through it.</summary>
    public static bool internetAvailable => Stage.Current.Web.Reachability != Reachability.None;

    /// <summary>Counts the run once, however often the game starts over in it.</summary>
    public static void CountSession()
    {
        if (sessionId > 0) return;
        var now = Stage.Current.Clock.Now;
        var last = DataStorage.GetDateTime(LastStartKey, false, null) ?? now;
        var isSameDay = last.Day == now.Day && (now - last).Duration() < TimeSpan.FromDays(1);
        sessionId = DataStorage.GetInt(SessionKey, false, 0) + 1;
        dailySessionId = isSameDay ? DataStorage.GetInt(DailySessionKey, false, 0) + 1 : 1;
        DataStorage.SetInt(SessionKey, sessionId, false);
        DataStorage.SetInt(DailySessionKey, dailySessionId, false);
        DataStorage.SetDateTime(LastStartKey, now, false);
        DataStorage.Save(false);
        AnalyticsHub.getSessionId = static () => sessionId.ToString(CultureInfo.InvariantCulture);
        AnalyticsHub.getLevelId = static () => (ProfileStorage.numLevels - 1).ToString(CultureInfo.InvariantCulture);
    }

    internal static void ResetAll() => sessionId = dailySessionId = 0;
}
