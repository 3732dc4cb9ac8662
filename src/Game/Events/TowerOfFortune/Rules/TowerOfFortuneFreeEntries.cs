/*
 * Counts the free entries and refills them when the stored time has passed. Update has to run
 * before Count and UntilRefill are read, as the entry popup does, because refreshTime isn't set
 * until then.
 */
using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>The free entries, which are refilled once a day at a local time. Those left over don't add up.</summary>
public sealed class TowerOfFortuneFreeEntries
{
    const string REMOTE_TOF_RESET_TIME = "tof_reset_time", REMOTE_TOF_FREE_ENTRIES_AMOUNT = "tof_free_entries_amount";

    readonly int defaultFreeStartValue = (int)FlexValues.GetLong(REMOTE_TOF_FREE_ENTRIES_AMOUNT);
    readonly TimeSpan resetTime = ReadResetTime();
    DateTime refreshTime;

    public int Count
    {
        get;
        private set => ProfileStorage.towerOfFortuneFreeStartNumber = field = value;
    } = ProfileStorage.towerOfFortuneFreeStartNumber;

    public TimeSpan UntilRefill => refreshTime - Now;

    static DateTime Now => Stage.Current.Clock.Now;

    /// <summary>Refills them if that is due. It is cheap enough to call every second.</summary>
    public void Update()
    {
        if (Now < refreshTime) return;
        refreshTime = Now.Date + resetTime;
        // With a reset at 06:00, 05:00 leads to 06:00 today and 08:00 to 06:00 tomorrow.
        if (refreshTime <= Now) refreshTime = refreshTime.AddDays(1);
        // Read before the timer is overwritten below. A missing timer counts as due, while one
        // still ahead keeps the count after a restart.
        var isDue = Timer.Read(ProfileStorage.towerOfFortuneFreeTimer) is not { } stored || Now >= stored.date;
        if (isDue) Count = defaultFreeStartValue;
        ProfileStorage.towerOfFortuneFreeTimer = JsonUtil.Serialize(new Timer(refreshTime), JsonUtil.SerializerMode.Fast);
        DataStorage.Save(false);
    }

    /// <summary>
    /// There is no lower bound here, so callers check Count first.
    /// </summary>
    public void Use() => Count--;

    static TimeSpan ReadResetTime()
    {
        var text = FlexValues.GetString(REMOTE_TOF_RESET_TIME);
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, out var time)) return time.TimeOfDay;
        Log.Error($"'{text}' in {REMOTE_TOF_RESET_TIME} is no time, so the free entries are refilled at midnight.");
        return TimeSpan.Zero;
    }
}
