/*
 * Connects the leaderboard records to the game's events. A started workshop gets a record, the
 * timer moves its opponents, earned points raise its score, and its end turns it into a result
 * that the rewards manager shows and pays. All of these go through the one save, and Refresh then
 * carries the change to badge, widget and window. With an inactive schedule, Initialize stops
 * early and none of this is connected.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Runs a leaderboard from its workshop's start to its end, and keeps its widget, badge and window up to date.</summary>
public sealed class WorkshopLeaderboardInitializer : Feature, ITimerUpdater
{
    /// <summary>The seconds that points take to fly to the widget.</summary>
    const float UPDATE_DELAY = 1;

    /// <summary>
    /// Keyed by the activity's unique id. A badge that is built again replaces the entry.
    /// </summary>
    readonly Dictionary<string, WorkshopLeaderboardPlacementView> placements = [];
    WorkshopLeaderboardSchedule schedule = null!;
    WorkshopLeaderboardWindows windows = null!;
    WorkshopLeaderboardRewardsManager rewards = null!;
    WorkshopLeaderboardWidgetView? widget;

    public WorkshopLeaderboardSave save { get; } = new();

    public void Initialize()
    {
        schedule = new();
        if (!schedule.IsActive) return;

        windows = new(Scene.Popups);
        var activities = Scene.Get<ActivitiesFeature>();
        activities.Handlers.startedActivity += OnActivityStarted;
        activities.Operator.activityChangedState += ActivityStateHandler;
        // The record has to end first, since that is what puts the result into the store that
        // ShowResult looks at.
        activities.Operator.endActivtiy += activity =>
        {
            End(activity.UniqueId);
            if (activity.IsWorkshop) Run(ShowResult());
        };
        activities.Operator.Initialized += () => EndAbandoned(activities.Operator.Shown);
        activities.Badges.onActivityBadgeCreated += OnActivityBadgeCreated;
        GameplayInterfaceManager.onScreenOrActivityChanged += OnLoadGameField;
        CurrencyManager.instance.workshopExpSystem.onExpAdded += ScoreUpdate;
        // The anchor is asked for at each use, because OnLoadGameField replaces the widget.
        FlyingCurrency.AddCurrencyAdditionalTarget(ConsumableType.workshopExperience, () => widget?.xpAnchor, _ => widget is { isDisplayed: true });

        rewards = new WorkshopLeaderboardRewardsManager(save, windows, Scene.ChestScreen);
        ModalWindowsPriorityManager.AddListener(rewards, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab);
        // Records loaded from the save may already be running, and no start event is needed for
        // them to tick.
        FollowClock();
    }

    /// <summary>-1 for an appearance without a leaderboard.</summary>
    public int GetPlayerPlace(string workshopId) => schedule.IsActive ? save.GetSaveData(workshopId)?.PlayerRank ?? -1 : -1;

    public void UpdateTimer(DateTime now)
    {
        // An update changes a record but not the list, so the list can be walked directly.
        // EndAbandoned needs a copy, since ending a record removes it.
        foreach (var record in save.Running)
        {
            if (!WorkshopLeaderboardBotsScoreUpdater.Update(record, now)) continue;

            save.SaveState();
            Refresh(record);
        }
    }

    void FollowClock()
    {
        // Removing first keeps the listener from being registered twice, and drops it when nothing
        // runs any more.
        TimerController.RemoveListener(this);
        if (save.Running.Count > 0) TimerController.AddListener(this);
    }

    void OnActivityStarted(Activity activity)
    {
        // A workshop that already has a running record keeps it, with its score and opponents.
        if (save.FindRunning(activity.UniqueId) is not null || schedule.GetNewSaveData(activity) is not { } record) return;

        save.Add(record);
        FollowClock();
    }

    void ActivityStateHandler(Activity activity)
    {
        if (activity.status is Activity.Status.ResultsReady) End(activity.UniqueId);
    }

    /// <summary>A workshop whose variant has left the configuration never reports its end.</summary>
    void EndAbandoned(IReadOnlyList<Activity> shown)
    {
        foreach (var record in save.Running.ToArray())
        {
            // Both conditions count: a shown workshop reports its own end, even when its time is
            // over.
            if (record.EndTime <= Stage.Clock.UtcNow && !shown.Any(activity => activity.UniqueId == record.wsId)) End(record.wsId);
        }
    }

    void End(string wsId)
    {
        // The end can be reported more than once, by the state change and by the end event. The
        // second call finds no running record and does nothing.
        if (save.FindRunning(wsId) is not { } record) return;

        // The ticks still due must be applied before the record leaves Running, which is the list
        // UpdateTimer walks. The rank sent below and the result then include them.
        UpdateTimer(Stage.Clock.UtcNow);
        save.End(record);
        FollowClock();
        Refresh(record);
        AnalyticsHub.SendEvent(new AnalyticsEvent("leaderboard_complete")
        {
            data =
            {
                ["leaderboard_id"] = record.lbId,
                ["unique_id"] = record.wsId,
                ["activity_variant"] = record.wsVariant,
                ["position"] = record.PlayerRank,
            },
        });
    }

    /// <summary>Follows the workshop's own result and its chests. At a board, the result waits for the village.</summary>
    IEnumerator<Wait> ShowResult()
    {
        while (IsInVillage && !IsVillageFree) yield return Wait.NextFrame;
        // At a board this is false and the result stays stored, to be shown when the home tab is
        // entered. It is false too if the leaderboard left no result.
        if (rewards.IsReadyToShow(ModalWindowsTriggerType.None)) rewards.ShowWindow(ModalWindowsTriggerType.None);
    }

    void ScoreUpdate(Activity activity, int scoreAdded)
    {
        if (save.FindRunning(activity.UniqueId) is not { } record) return;

        // The score counts and is saved at once; only the display waits until the points have
        // landed.
        record.currentScore += scoreAdded;
        save.SaveState();
        Motions.After(UPDATE_DELAY, () => Refresh(record)).Of(Node);
    }

    void OnLoadGameField()
    {
        var fieldWidgets = Scene.Gameplay.fieldWidgets;
        if (widget is not null)
        {
            fieldWidgets.RemoveWidget(widget);
            widget.Node.Destroy();
        }

        // A screen whose activity has no running leaderboard gets no widget, so the other methods
        // allow for null.
        widget = save.FindRunning(GameplayInterfaceManager.currentActivityUniqueId) is { } record ? new(record, () => OpenPopup(record)) : null;
        if (widget is not null) fieldWidgets.AddWidget(widget);
    }

    void OnActivityBadgeCreated(ActivityBadge badge, Activity activity)
    {
        if (!schedule.HasLeaderboard(activity)) return;

        var view = placements[activity.UniqueId] = new(Layout.At(0, 1, 100, 48).Move(-26, 0));
        badge.Node.Add(view.Node);
        view.Node.MoveToFront();
        // Without a record yet, the tag stays hidden until a later Refresh.
        if (save.GetSaveData(activity.UniqueId) is { } record) view.Show(record);
    }

    void OpenPopup(WorkshopLeaderboardSaveData record)
    {
        // Set before Refresh, because it reveals the place on badge and widget. It also makes the
        // leaderboard leave a result when the player has no points.
        record.popupWasOpened = true;
        save.SaveState();
        windows.ShowWindow(record);
        Refresh(record);
    }

    void Refresh(WorkshopLeaderboardSaveData record)
    {
        // The badge, and the tag with it, may be gone by now, while the entry remains.
        if (placements.GetValueOrDefault(record.wsId) is { Exists: true } placement) placement.Show(record);
        widget?.UpdateProgress();
        windows.Refresh();
    }
}
