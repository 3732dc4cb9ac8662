using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>A feature's schedule from the remote values, and which of its entries are on.</summary>
public sealed class ScheduleInitializer
{
    public ScheduleConfig config { get; private set; } = new();

    /// <summary>Reads that remote value. An unreadable one leaves the schedule as it was.</summary>
    public void Init(string configKey) => config = FlexValues.GetObject<ScheduleConfig>(configKey) ?? config;

    public List<ScheduleEntry> GetAllAvailableEntries(DateTime dateTime, int level) =>
        [.. config.entries.Where(entry => entry.IsAvailable(dateTime, level))];

    /// <summary>The available entry that began first. Without one, the entry is an empty one that is never available.</summary>
    public bool TryGetClosestEntry(DateTime currentDate, int level, out ScheduleEntry entry)
    {
        var closest = GetAllAvailableEntries(currentDate, level).MinBy(static entry => entry.startDateUtc);
        entry = closest ?? new OneTimeEntry("", Stage.Current.Clock.UtcNow, TimeSpan.Zero) { levelFrom = -1, levelTo = -1 };
        return closest is not null;
    }
}
