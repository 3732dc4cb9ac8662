using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>Values that are constant for the run.</summary>
public static class ApplicationValues
{
    const string SessionKey = "ApplicationValues.sessionID";
    const string DailySessionKey = "ApplicationValues.dailySessionID";
    const string LastStartKey = "ApplicationValues.lastDateInv";
    const string OldLastStartKey = "ApplicationValues.lastDate";

    /// <summary>How often the game was started on this device, this time included.</summary>
    public static int sessionId { get; private set; }

    /// <summary>How often the game was started today.</summary>
    public static int dailySessionId { get; private set; }

    /// <summary>The culture of the device.</summary>
    public static CultureInfo currentCulture { get; } = CultureInfo.CurrentCulture;

    /// <summary>The version of the game, such as "1.0.0".</summary>
    public static string version { get; } = typeof(ApplicationValues).Assembly.GetName().Version!.ToString(3);

    /// <summary>The fourth part of the assembly's version, which a release build sets.</summary>
    public static int buildNumber { get; } = typeof(ApplicationValues).Assembly.GetName().Version!.Revision;

    /// <summary>Whether the program was started for testers. They get their tools, and a log that says more.</summary>
    public static bool IsForTesters { get; set; }

    /// <summary>Whether the device has a network. Servers may still be unreachable.</summary>
    public static bool internetAvailable => Stage.Current.Web.Reachability != Reachability.None;

    /// <summary>Counts the session once per process, even if the game restarts within it.</summary>
    public static void CountSession()
    {
        if (sessionId > 0) return;
        var now = Stage.Current.Clock.Now;
        var last = TakeOldLastStart() ?? DataStorage.GetDateTime(LastStartKey, false, null) ?? now;
        var isSameDay = last.Day == now.Day && (now - last).Duration() < TimeSpan.FromDays(1);
        sessionId = DataStorage.GetInt(SessionKey, false, 0) + 1;
        dailySessionId = isSameDay ? DataStorage.GetInt(DailySessionKey, false, 0) + 1 : 1;
        DataStorage.SetInt(SessionKey, sessionId, false);
        DataStorage.SetInt(DailySessionKey, dailySessionId, false);
        DataStorage.SetDateTime(LastStartKey, now, false);
        DataStorage.Save(false);
    }

    internal static void ResetAll()
    {
        sessionId = dailySessionId = 0;
        IsForTesters = false;
    }

    /// <summary>Older versions wrote the time in the device's culture.</summary>
    static DateTime? TakeOldLastStart()
    {
        var text = DataStorage.GetString(OldLastStartKey, false, "");
        DataStorage.DeleteKey(OldLastStartKey);
        if (text.Length == 0) return null;

        return DateTime.TryParse(text, currentCulture, out var time) ? time : DateTime.MinValue;
    }
}
