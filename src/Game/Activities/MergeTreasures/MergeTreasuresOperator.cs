using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Activities;

/// <summary>
/// The rules of the treasure hunt: tickets fill a chain of tasks, and the last one wins a chest that the player claims by hand. The
/// save alone says whether that chest is won, so it outlasts the hunt's time and its instance. One hunt runs at a time.
/// </summary>
/// <param name="openAlbumChests">Gets their number, and whether their screen waits for the end of a merge.</param>
public sealed class MergeTreasuresOperator(AvailableActivitiesOperator activities, Action<int, bool> openAlbumChests)
    : BackgroundActivityKind(ActivityTypeID.merge_treasures)
{
    static readonly RewardOrigin taskOrigin = new(EnumCurrencySourceType.MergeTreasures, EnumCurrencySource.Custom)
    {
        pathCustom = "MergeTreasures",
        tokenSource = EventTokenEarnData.CurrencySource.mergeTreasures,
    };

    MTSave? save = MTSave.TryLoad();
    Activity? currentActivity;

    /// <summary>Raised when a hunt begins or ends, and when tickets have been counted towards its tasks.</summary>
    public event Action? scoreUpdated;

    /// <summary>Raised at a board with the tasks just completed, then the current one. The counters don't show their rewards yet.</summary>
    public event Action<IReadOnlyList<MTTaskViewData>>? reachedFinalGoal;

    /// <summary>Null when there is no hunt to show.</summary>
    public MTTaskViewData? CurrentTask => save is not null && Tasks is { } set ? GetTaskViewData(save, set) : null;

    public bool IsGrandPrizeWon => save is not null && Tasks?.CheckCompleted(save.taskIdx, save.score) is true;
    public bool IsRunning => currentActivity?.status is Status.InProgress && CurrentTask is { IsOver: false };
    public bool IsFirstShow => save is { firstShowAfterDistribution: true };

    /// <summary>Tickets that are saved but haven't been counted towards the tasks, such as those from the shop.</summary>
    public int UnshownTickets => IsRunning ? save!.score - save.lastShownScore : 0;

    MTTasksConfig? Tasks => save is null ? null : FindVariant(save.variant)?.mtTasksConfig;

    public override ArtefactsVariant? FindVariant(string variantId) =>
        base.FindVariant(variantId) is { mtTasksConfig.tasks.Count: > 0 } variant ? variant : null;

    public override bool IsLive(string instanceId) => save?.instanceID == instanceId;

    public override void ReportStart(ActivityInstance instance) => EventMergeTreasuresStart.Send(instance.variant);

    public override void Create(Activity activity) => Update(activity);

    public override void Update(Activity activity)
    {
        var isNews = IsLive(activity.instanceID) && activity.status != currentActivity?.status;
        if (isNews) Follow(activity);
        if (activity.status is Status.ResultsReady && !(IsLive(activity.instanceID) && IsGrandPrizeWon))
        {
            Finish(activity, ActivityInstance.CompletedWay.auto);
        }

        if (isNews || activity.status is Status.InProgress) MoveOn();
    }

    /// <summary>Clears away a hunt that is lost and begins one that is due. Both wait until the player is in the village.</summary>
    public void MoveOn()
    {
        if (!GameScreensTranslator.IsInVillage || IsRunning) return;
        if (currentActivity is not null) CompleteTasks(isShown: false);
        if (IsGrandPrizeWon) return;
        if (currentActivity is not null) CleanUpEndedActivity();
        if (IsWaitingForInstance() || activities.Shown.FirstOrDefault(IsDue) is not { } next) return;

        (currentActivity, save) = (next, MTSave.For(next));
        save.Save();
        LetScreenOpen();
        scoreUpdated.Raise();
    }

    /// <summary>Saves the tickets, and returns whether they count. <see cref="CompleteTasks()"/> follows when they have been shown.</summary>
    public bool AddTickets(int tickets, MTPlayerActionType actionType)
    {
        if (!IsRunning || IsGrandPrizeWon) return false;
        save!.score += tickets;
        save.Save();
        activities.EarnTicket(actionType, tickets);
        return true;
    }

    /// <summary>Pays every task whose target is reached, except the last one.</summary>
    public void CompleteTasks() => CompleteTasks(isShown: GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);

    public void ClaimGrandPrize()
    {
        if (!IsGrandPrizeWon) return;
        var (activity, chest) = (currentActivity, new ItemPack(Tasks!.grandPrizeRandomChestId, 1));
        RewardDistributor.Grant([chest], new(EnumCurrencySourceType.MergeTreasures, EnumCurrencySource.MergeTreasures), () =>
        {
            CleanUpEndedActivity();
            if (activity is not null) Finish(activity, ActivityInstance.CompletedWay.manual);
        });
        MoveOn();
    }

    public void MarkScreenSeen()
    {
        save?.firstShowAfterDistribution = false;
        save?.Save();
    }

    static void LetScreenOpen() => ModalWindowsPriorityManager.RemoveCooldown(ModalWindows.MergeTreasuresKeepPlayingPopup);

    bool IsDue(Activity activity) =>
        activity.ID == ID && activity.status is Status.InProgress && activity.InProgressTime > Stage.Current.Clock.UtcNow;

    /// <summary>At the start, the saved hunt's instance may be delivered after that of another one.</summary>
    bool IsWaitingForInstance() =>
        CurrentTask is { IsOver: false } && activities.Instances.IsInstanceInStatus(save!.instanceID, Status.InProgress);

    /// <summary>Tickets that were earned in time still count when the hunt has ended before they were shown.</summary>
    void Follow(Activity activity)
    {
        currentActivity = activity;
        if (activity.status is not Status.InProgress) CompleteTasks(isShown: false);
        if (IsGrandPrizeWon) LetScreenOpen();
        scoreUpdated.Raise();
    }

    void CompleteTasks(bool isShown)
    {
        if (save is null || CurrentTask is not { } first) return;
        var isNewlyWon = first.inGrandPrizeState && first.LastShownScore < first.MaxScore;
        List<MTTaskViewData> tasks = [first];
        while (tasks[^1] is { inGrandPrizeState: false } task && task.CurrentScore >= task.MaxScore)
        {
            Complete(save, task, isShown);
            tasks.Add(CurrentTask!);
        }

        save.lastShownScore = save.score;
        save.Save();
        if (tasks.Count > 1 || isNewlyWon)
        {
            LetScreenOpen();
            if (isShown) reachedFinalGoal.Raise(tasks);
        }

        scoreUpdated.Raise();
    }

    void Complete(MTSave progress, MTTaskViewData task, bool isShown)
    {
        progress.score -= task.MaxScore;
        (progress.taskIdx, progress.lastShownScore, progress.startLevel) = (task.TaskIdx + 1, 0, ProfileStorage.numLevels);
        progress.Save();
        if (task.LastReward.x > 0) GiveReward(task.LastReward, isShown);
        EventMergeTreasuresAchievement.Send(progress.variant, 1, 1, task.TaskIdx + 1, task.TasksTotalAmount);
    }

    void GiveReward(ItemPack reward, bool isShown)
    {
        switch (reward.Kind)
        {
            case RewardType.AlbumChest:
                openAlbumChests(reward.x, isShown);
                break;
            case RewardType.RandomChest or RewardType.NoAds:
                Log.Error(new ArgumentException($"Merge Treasures : Unknown type of reward: {reward.Kind}"));
                break;
            default:
                if (isShown) RewardDistributor.GrantSilently([reward], taskOrigin);
                else RewardDistributor.Grant([reward], taskOrigin);
                break;
        }
    }

    void Finish(Activity activity, ActivityInstance.CompletedWay way)
    {
        activities.Instances.GetActivityInstance(activity)?.CompletionWay = way;
        activities.FinishActivity(activity);
    }

    void CleanUpEndedActivity()
    {
        (save, currentActivity) = (null, null);
        MTSave.Delete();
        scoreUpdated.Raise();
    }

    /// <summary>A set may have become shorter since the save was written. A grand prize before the last task pays nothing.</summary>
    static MTTaskViewData GetTaskViewData(MTSave save, MTTasksConfig set)
    {
        var index = Math.Clamp(save.taskIdx, 0, set.tasks.Count - 1);
        var target = set.tasks[index].MaxScore;
        var reward = index == set.tasks.Count - 1
            ? new(set.grandPrizeRandomChestId, 1)
            : set.GetTaskReward(save.instanceID, index, save.startLevel).Pack;
        if (reward.s == ItemPack.GRAND_PRIZE) reward = new(ItemPack.COINS, 0);

        var chest = ResourcesPack.randomChestsPoolConfig?.GetConfigById(set.grandPrizeRandomChestId);
        return new(save.lastShownScore, Math.Min(save.score, target), target, index, set.tasks.Count, save.endDT, reward, chest);
    }
}
