using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Starts the challenge that the schedule has for now, once the last one is over.</summary>
public sealed class DailyChallengeSchedule
{
    public const string DC_SCHEDULE = "daily_challenge_schedule";

    readonly ScheduleInitializer schedule = new();
    readonly DailyChallengeSave save;

    public DailyChallengeSchedule(DailyChallengeSave save)
    {
        this.save = save;
        schedule.Init(DC_SCHEDULE);
    }

    static DateTime Now => Stage.Current.Clock.UtcNow;

    public bool IsActive() => schedule.config.isActive;

    public bool IsEnded() => save.GetEndTime() < Now || InvariantDate.Read(save.Data.startDate)?.IsFromWrongClock() is true;

    /// <summary>Returns whether a challenge runs afterwards, be it the stored one or a new one.</summary>
    /// <param name="getConfig">Asked only when a record is needed.</param>
    public bool TryToLaunchChallenge(Func<DailyChallengeConfig> getConfig)
    {
        if (!IsEnded()) return save.IsActive && HasChest(getConfig);
        if (!schedule.TryGetClosestEntry(Now, ProfileStorage.numLevels, out var entry)) return false;
        if (getConfig().Find(entry.id) is not { } record) return false;
        StartNewChallenge(entry, record);
        return true;
    }

    /// <summary>A challenge that was stored without its chest takes it from the configuration.</summary>
    bool HasChest(Func<DailyChallengeConfig> getConfig)
    {
        var record = save.Data.record;
        if (!string.IsNullOrEmpty(record.randomChestId)) return true;
        if (getConfig().Find(record.id) is { } configured)
        {
            record.randomChestId = configured.randomChestId;
            return true;
        }
        Log.Error(new InfoException($"Can't find random chest id for Daily Challenge {record.id}"));
        return false;
    }

    void StartNewChallenge(ScheduleEntry entry, DailyChallengeConfig.Record record)
    {
        ModalWindowsPriorityManager.RemoveCooldown(ModalWindows.daily_challenge_popup);
        entry.TryGetAvailableTimeData(Now, out var start, out var end);
        save.Data = new()
        {
            version = DailyChallengeSave.VERSION,
            state = DailyChallengeState.Active,
            startDate = InvariantDate.Write(start),
            endDate = InvariantDate.Write(end),
            levelFrom = entry.levelFrom,
            levelTo = entry.levelTo,
            tutorialPassed = save.Data.tutorialPassed,
            attempt = save.Data.attempt + 1,
            record = record,
            variant = entry.id,
            firstShowAfterDistribution = true,
        };
        EventDailyChallenge.SendDistribute(save.Data);
        save.SaveState();
    }
}
