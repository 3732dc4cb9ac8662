namespace Kestova.Analytics;

/// <summary>Reports a completed level, and what it has taken.</summary>
public sealed class EventLevelComplete : AnalyticsEvent
{
    public EventLevelComplete(int level, int score, int timeSpent, int spentEnergy, int mergesCount) : base("level_complete")
    {
        this.level = level;
        this.score = score;
        data["time_spent"] = timeSpent;
        data["spent_energy"] = spentEnergy;
        data["merges_count"] = mergesCount;
    }

    public int level { get; }

    /// <summary>The player's whole experience.</summary>
    public int score { get; }
}
