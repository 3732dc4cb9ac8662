using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Activities;

/// <summary>
/// The front end of activities: it keeps the appearances that are shown, and tells views and features what becomes of them. What the
/// player can do with one is in <see cref="ActivityStatesHandlers"/>.
/// </summary>
public sealed class AvailableActivitiesOperator : Component
{
    readonly Dictionary<string, ActivityKind> kinds = [];
    readonly List<Activity> activities = [];

    public AvailableActivitiesOperator() => Instances = new(kinds);

    /// <summary>Raised when an appearance with a field, or its teaser, is new or has changed.</summary>
    public event Action<Activity>? activityChangedState;

    /// <summary>Raised with an appearance or teaser that is no longer shown.</summary>
    public event Action<Activity>? activityHidden;

    /// <summary>Raised when an appearance is finished and paid, for whoever keeps a save for it.</summary>
    public event Action<Activity>? endActivtiy;

    /// <summary>Raised with the activity and the new level after a workshop's level was reported.</summary>
    public event Action<Activity, int>? milestoneReached;

    /// <summary>Raised once, when the appearances of the start have been delivered.</summary>
    public event Action? Initialized;

    /// <summary>Raised with the key of a title, an id that is the same for the same rewards, and the rewards of a letter.</summary>
    public event Action<string, string, List<ItemPack>>? sendRewardsByEmail;

    public bool IsInitialized { get; private set; }

    public ActivityInstancesManager Instances { get; }

    /// <summary>All that is shown, teasers included, in the order of arrival.</summary>
    public IReadOnlyList<Activity> Shown => activities;

    /// <summary>The saved state of the activity on whose field the player is.</summary>
    ActivityInstance? OpenInstance => GameplayInterfaceManager.SelectedActivtiy is { } open ? Instances.GetActivityInstance(open) : null;

    public static CurrentOpenedActivity GetOpenedNowActivity() => new(GameplayInterfaceManager.SelectedActivtiy);

    /// <summary>Comes while the main scene is created.</summary>
    public void Register(ActivityKind kind) => kinds.Add(kind.ID, kind);

    /// <summary>The kind of an appearance that has a field.</summary>
    public FieldActivityKind KindOf(Activity activity) => (FieldActivityKind)kinds[activity.ID];

    /// <summary>The newest record of an appearance; null when it is no longer shown.</summary>
    public Activity? Find(string instanceId) => activities.Find(activity => activity.instanceID == instanceId);

    /// <summary>Comes once, when the village is first shown after the first tutorial.</summary>
    public void Init(MainSceneParts scene)
    {
        Instances.addActivity += AddOrUpdateActivity;
        Instances.hideActivity += HideActivity;
        Instances.claimRewardsTimeout += GiveRewardsByTime;
        Log.Guard(() => Instances.Init(ProfileStorage.numLevels), this);
        IsInitialized = true;

        EnergySystem.onEnergySpent += amount => OpenInstance?.EnergySpent(amount);
        EnergySystem.onEnergySpentOnSpawn += amount => OpenInstance?.EnergySpentOnSpawn(amount);
        EnergySystem.onEnergySpentOnSpeedUp += amount => OpenInstance?.EnergySpentOnSpeedUp(amount);
        scene.GameState.merge += () => OpenInstance?.MergeSpent();
        EnergySystem.getCurrentOpenedActivity = GemsSystem.getCurrentOpenedActivity = CoinsSystem.getCurrentOpenedActivity = GetOpenedNowActivity;
        Run(CheckTimers());
        Initialized.Raise();
    }

    public void SetPlayerLevel(int newLevel)
    {
        if (IsInitialized) Instances.SetPlayerLevel(newLevel);
    }

    /// <summary>The appearances whose time isn't up, without teasers.</summary>
    public List<Activity> GetAvailableActivities() =>
        activities.FindAll(static activity => !activity.IsTeaser && activity.status is not Status.ResultsReady);

    /// <summary>Whether the player can start or continue one with that id.</summary>
    public bool CheckIfActivityAvailable(string activityID) =>
        activities.Exists(activity => activity.ID == activityID && activity.status is Status.NotStarted or Status.InProgress);

    /// <summary>The key of its name.</summary>
    public string GetActivityTitle(Activity activity) => KindOf(activity).GetLook(activity).Title;

    /// <summary>Counts tickets for the report of the running merge treasures.</summary>
    public void EarnTicket(MTPlayerActionType actionType, int amount)
    {
        if (activities.Find(static activity => activity is { ID: nameof(ActivityTypeID.merge_treasures), status: Status.InProgress }) is { } hunt)
        {
            Instances.GetActivityInstance(hunt)?.TicketEarned(actionType, amount);
        }
    }

    public void WorkshopLevelUpHandler(Activity activity, int expLvl)
    {
        if (Instances.GetActivityInstance(activity) is not { } instance) return;

        EventActivity.SendMilestoneReached(instance, expLvl);
        milestoneReached.Raise(activity, expLvl);
    }

    /// <summary>Ends an appearance for good, without paying anything.</summary>
    public void FinishActivity(Activity activity)
    {
        Instances.ActivityFinished(activity);
        endActivtiy.Raise(activity);
        HideActivity(activity.instanceID);
    }

    IEnumerator<Wait> CheckTimers()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            Log.Guard(Instances.CheckTimers, this);
        }
    }

    void AddOrUpdateActivity(Activity activity)
    {
        var background = kinds[activity.ID] as BackgroundActivityKind;
        if (background is not null && activity.status is Status.NotStarted)
        {
            Instances.ActivityStarted(activity);
            return;
        }

        var index = activities.FindIndex(shown => shown.instanceID == activity.instanceID);
        if (index < 0) activities.Add(activity);
        else activities[index] = activity;

        if (background is null) activityChangedState.Raise(activity);
        else if (index < 0) background.Create(activity);
        else background.Update(activity);
    }

    void HideActivity(string instanceId)
    {
        if (Find(instanceId) is not { } activity) return;

        activities.Remove(activity);
        activityHidden.Raise(activity);
    }

    void GiveRewardsByTime(Activity activity)
    {
        if (kinds[activity.ID] is FieldActivityKind kind && kind.GetResultRewards(activity) is { Count: > 0 } rewards)
        {
            sendRewardsByEmail?.Invoke(GetActivityTitle(activity), activity.UniqueId, rewards);
        }

        FinishActivity(activity);
    }
}
