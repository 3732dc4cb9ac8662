using System.Globalization;

namespace Kestova.Analytics;

/// <summary>Reports a completed level and the resources spent on it.</summary>
public sealed class EventLevelComplete : AnalyticsEvent, IAttributionEvent
{
    public EventLevelComplete(int level, int score, int timeSpent, int spentEnergy, int mergesCount) : base("level_complete")
    {
        this.level = level;
        this.score = score;
        data["time_spent"] = timeSpent;
        data["spent_energy"] = spentEnergy;
        data["merges_count"] = mergesCount;
        onSent.Raise(level);
    }

    /// <summary>Raised with the number of the level, just before the event is sent.</summary>
    public static event Action<int>? onSent;

    public int level { get; }

    /// <summary>The player's total experience.</summary>
    public int score { get; }

    public static void UnsubscribeAll() => onSent = null;

    void IAttributionEvent.Send() => AttributionEvents.Track(
        name, ("af_level", (level + 1).ToString(CultureInfo.InvariantCulture)), ("af_score", score.ToString(CultureInfo.InvariantCulture)));
}
