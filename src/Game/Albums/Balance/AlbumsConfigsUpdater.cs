/*
 * Reads both remote values again whenever they are updated, and then tells its owner through
 * onUpdate. The constructor only subscribes, so the properties hold empty defaults until
 * ForceUpdateConfigs first runs. Dispose must be called, or the event keeps this object alive and
 * updating.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Albums;

/// <summary>Keeps the albums' two remote values up to date. One that is missing or unreadable leaves the last good one in force.</summary>
public sealed class AlbumsConfigsUpdater : IDisposable
{
    public const string ScheduleKey = "albums_schedule", PoolKey = "albums_pool";

    readonly Action onUpdate;

    public AlbumsConfigsUpdater(Action onUpdate)
    {
        this.onUpdate = onUpdate;
        FlexValues.onUpdated += ForceUpdateConfigs;
    }

    public AlbumsBalanceConfig AlbumsBalanceConfig { get; private set; } = new();

    public AlbumsSchedule AlbumsSchedule { get; private set; } = new();

    public void ForceUpdateConfigs()
    {
        if (GetValue<AlbumsBalanceConfig>(PoolKey) is { albums: not null, chests_duplicates_balance: not null } balance)
        {
            balance.albums.RemoveAll(IsUnreadable);
            AlbumsBalanceConfig = balance;
        }

        if (GetValue<AlbumsSchedule>(ScheduleKey) is { appointments: not null } schedule)
        {
            schedule.appointments.RemoveAll(IsUnreadable);
            AlbumsSchedule = schedule;
        }

        // Runs even if neither value could be read, so the receiver must cope with unchanged
        // configs.
        onUpdate();
    }

    public void Dispose() => FlexValues.onUpdated -= ForceUpdateConfigs;

    /// <summary>
    /// More than a test: UpdateValues also fills in albumID and the season's times, which the JSON
    /// leaves out, so entries can't be looked up before this pass.
    /// </summary>
    static bool IsUnreadable(AlbumEntry entry) => !entry.UpdateValues();

    static T? GetValue<T>(string key) where T : class
    {
        if (FlexValues.GetObject<T>(key, JsonUtil.SerializerMode.Fast) is { } found) return found;
        DebugEx.LogWarning(LogModule.Configs, $"Empty config value for: {key}");
        return null;
    }
}
