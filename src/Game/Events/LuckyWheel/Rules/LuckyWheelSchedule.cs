/*
 * Decides whether a wheel is due now, and puts a new record in place of the saved one.
 * TryToLaunchLuckyWheel asks the saved record first, since a wheel that hasn't ended blocks the
 * next. Then the level, the entry from TryGetId, its configuration and the pool of its first
 * milestone must all be there before StartLuckyWheel changes anything. The plan is read once, when
 * the object is built, and the running wheel lives in the LuckyWheelSave it is given.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>A wheel of the plan, with its times in UTC.</summary>
public sealed record LuckyWheelScheduleData(string id, string dayOfWeek, DateTime startDate, DateTime endDate);

/// <summary>Finds today's wheel in the weekly plan, and starts it.</summary>
public sealed class LuckyWheelSchedule(LuckyWheelSave save)
{
    public const string LW_SCHEDULE = "lucky_wheel_schedule";
    const float LongestHours = 24 * 366;

    readonly LuckyWheelScheduleConfig schedule = Read();

    static DateTime Now => Stage.Current.Clock.UtcNow;

    /// <summary>
    /// Caps the length at 24 * 366 = 8784 hours. The end date and the stored durationH both come
    /// from this value, so they agree.
    /// </summary>
    float Hours => Math.Min(schedule.durationH, LongestHours);

    public bool IsActive() => schedule.isActive;

    /// <summary>
    /// An end date that can't be read arrives as DateTime.MinValue and so counts as ended. A record
    /// with durationH 0 is checked against the length in the plan instead.
    /// </summary>
    public bool IsEnded() => save.Data.state is not LuckyWheelState.None
        && save.GetEndTime() is var end && (end < Now || end.IsFromWrongClock(save.Data.durationH > 0 ? save.Data.durationH : Hours));

    /// <summary>Starts a wheel if one is due, and returns whether one runs now.</summary>
    public bool TryToLaunchLuckyWheel(LuckyWheelConfig config, LuckyWheelPoolsConfig poolsConfig)
    {
        // A wheel in FinishRewards or End whose end date is still ahead returns false here, so
        // closing a wheel early doesn't bring the next one before its time.
        if (save.Data.state is not LuckyWheelState.None && !IsEnded()) return save.Data.state is LuckyWheelState.Active;
        if (ProfileStorage.numLevels < schedule.levelFrom || TryGetId() is not { } today) return false;
        // The pattern also turns away a record with an empty list of milestones, because the first
        // milestone names the pool that fills the slots.
        if (config.records.Find(record => record.id == today.id) is not { milestones: [var first, ..] } found)
        {
            Log.Warning($"NO suitable LW: '{today.id}' has no record with milestones");
            return false;
        }

        if (poolsConfig.Find(first.poolID) is not { } pool) return false;

        StartLuckyWheel(today, found, poolsConfig, new LuckyWheelRewardsDistribution(pool).SelectItems());
        return true;
    }

    /// <summary>The first entry whose latest appearance includes this moment.</summary>
    public LuckyWheelScheduleData? TryGetId()
    {
        var now = Now;
        if (InvariantDate.Read(schedule.startDate) is not { } first || schedule.durationH is not > 0)
        {
            Log.Warning($"No lucky wheel starts: {LW_SCHEDULE} has the startDate '{schedule.startDate}' and the durationH {schedule.durationH}.");
            return null;
        }

        // The startDate has two uses: no wheel runs until it has passed, and its time of day is
        // the starting time of each entry.
        if (first >= now) return null;

        foreach (var entry in schedule.entries)
        {
            // TryParse also accepts numbers, so "9" would parse. IsDefined turns such a value
            // away.
            if (!Enum.TryParse(entry.day, ignoreCase: true, out DayOfWeek day) || !Enum.IsDefined(day))
            {
                Log.Warning($"The lucky wheel '{entry.id}' is left out: '{entry.day}' is no day of the week.");
                continue;
            }

            // Counts back to the entry's latest weekday. On a Wednesday (3), Monday (1) gives (3 -
            // 1 + 7) % 7 = 2 days and Friday (5) gives 5. Adding 7 keeps the remainder from being
            // negative. An entry of today gives 0, so its start can still be ahead, which is why
            // start <= now is checked too.
            var start = now.Date.AddDays(-((now.DayOfWeek - day + 7) % 7)) + first.TimeOfDay;
            var end = start.After(TimeExtensions.Hours(Hours));
            if (start <= now && now <= end) return new(entry.id, entry.day, start, end);
        }

        Log.Warning("No LW for today");
        return null;
    }

    static LuckyWheelScheduleConfig Read()
    {
        if (FlexValues.GetObject<LuckyWheelScheduleConfig>(LW_SCHEDULE) is { } schedule) return schedule;

        Log.Error(new InfoException("lw schedule is null"));
        return new();
    }

    void StartLuckyWheel(
        LuckyWheelScheduleData today,
        LuckyWheelConfig.Record record,
        LuckyWheelPoolsConfig poolsConfig,
        List<LuckyWheelRewardsDistribution.RewardItem> slots)
    {
        // The initializer reads the old record for tutorialPassed and attempt before SetSaveData
        // replaces it. Fields that aren't set here, such as usedSpins and claimedRewards, start
        // from their defaults.
        save.SetSaveData(new()
        {
            rewards = slots,
            state = LuckyWheelState.Active,
            endDate = InvariantDate.Write(today.endDate),
            durationH = Hours,
            levelFrom = schedule.levelFrom,
            startDate = schedule.startDate,
            tutorialPassed = save.Data.tutorialPassed,
            attempt = save.Data.attempt + 1,
            record = record,
            rewardsPools = poolsConfig,
            variant = today.id,
            firstShowAfterDistribution = true,
            tokenConvertedRate = record.convertedRate,
            winLimitations = new(slots),
        });
        EventLuckyWheelCommonMethods.IncreaseActivityVariantAttempt(today.id);
        EventLuckyWheelActivityDistribute.Send(save.Data);
        // SetSaveData changes only memory, so the new wheel reaches the storage here.
        save.SaveState();
    }
}
