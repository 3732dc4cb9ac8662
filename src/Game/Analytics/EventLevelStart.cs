using System.Globalization;

namespace Kestova.Analytics;

/// <summary>Reports that the player has begun a level, once for each.</summary>
public sealed class EventLevelStart : AnalyticsEvent
{
    const string LAST_LEVEL_EVENT = "EventLevelStart.LAST_LEVEL_EVENT";

    EventLevelStart() : base("level_start")
    {
    }

    /// <summary>Raised with the number of the level.</summary>
    public static event Action<int>? onSent;

    public static void UnsubscribeAll() => onSent = null;

    /// <param name="isSeason">Only the fields of seasons have levels.</param>
    public static void Send(bool isSeason)
    {
        if (!isSeason || !int.TryParse(Analytics.getLevelId(), CultureInfo.InvariantCulture, out var level)) return;
        if (level <= DataStorage.GetInt(LAST_LEVEL_EVENT, false, 0)) return;
        Analytics.SendEvent(new EventLevelStart());
        onSent.Raise(level);
        DataStorage.SetInt(LAST_LEVEL_EVENT, level, false);
    }
}
