/*
 * Drives one badge and one popup from a single value, State. Activity changes, the closing of the
 * level end, new remote values and the popup's timer all lead to Refresh, which resolves State
 * again and then shows, refills or hides the two views. Init has to run first, as it subscribes to
 * these sources and loads the config. Apart from that, completed levels and workshop milestones
 * are passed on as events, without touching State.
 */
using Kestova.Game.Activities;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>Announces the four-day workshop with a badge while none is running, and reports how far players come in it.</summary>
public sealed class RoyalWs : Feature
{
    public const int TARGET_GAME_LEVEL = 10;

    const int MILESTONE_1 = 1, MILESTONE_7 = 7, DAYS_IN_WEEK = 7;

    VillageBadge? badge;
    RoyalWsPopupView? popup;
    RoyalWsConfig config = new();

    public RoyalWsBadgeState State { get; private set; }

    AvailableActivitiesOperator Activities => Scene.Get<ActivitiesFeature>().Operator;

    /// <summary>Null when none begins within a week.</summary>
    public static DateTime? GetNextFourDayStartUtc()
    {
        if (ActivitiesScheduleManager.ReadPool().GetConditionsById(nameof(ActivityTypeID.workshop)) is not { } conditions) return null;

        var (workshops, now) = (WorkshopConfig.Read(), Stage.Clock.UtcNow);
        // Takes the first match in the order the schedule returns. A start that has already passed
        // is skipped, and so is a variant that the workshop config doesn't know, because the
        // pattern fails on null.
        return ActivitiesScheduleManager.ReadSchedule().GetAppearancesInWindow(conditions, DAYS_IN_WEEK)
            .Find(appearance => appearance.triggerTime > now && workshops.FindVariantFromConfig(appearance.variant) is { isFourDay: true })
            ?.triggerTime;
    }

    public void Init()
    {
        Activities.activityChangedState += _ => Refresh();
        Activities.activityHidden += _ => Refresh();
        Activities.milestoneReached += TrackWorkshopMilestone;
        Scene.Get<LevelEndFeature>().Closed += Refresh;
        EventLevelComplete.onSent += TrackLevelComplete;
        FlexValues.onUpdated += ReloadConfig;
        // Runs last to load the config and set the first State, since none of the subscriptions
        // above fires by itself.
        ReloadConfig();
    }

    protected override void Destroyed()
    {
        // These two events belong to types rather than to an object, so a handler left behind
        // would keep this feature alive and still be called.
        EventLevelComplete.onSent -= TrackLevelComplete;
        FlexValues.onUpdated -= ReloadConfig;
    }

    static bool IsRoyal(Activity activity) => activity.IsWorkshop && activity.wsData.isFourDay;

    void ReloadConfig()
    {
        // Has to come before Refresh, which decides by the new values.
        config = RoyalWsConfig.Load();
        Refresh();
    }

    void Refresh()
    {
        State = ResolveState();
        if (State is RoyalWsBadgeState.Hidden)
        {
            // Badge and popup are made only when first needed, so both may still be null here.
            // Once made, they are kept and reused.
            badge?.IsShown = false;
            popup?.Close();
            return;
        }

        badge ??= new(Scene.Badges, BadgesType.royal_ws, "royal workshop", ShowPopup) { Side = BadgesSide.Right };
        badge.IsShown = true;
        if (popup is { IsShown: true }) Fill(popup);
    }

    RoyalWsBadgeState ResolveState()
    {
        var level = ProfileStorage.numLevels;
        // Without a remote value the config is a new one with isActive false, which ends here.
        if (!config.isActive || level < config.level_from) return RoyalWsBadgeState.Hidden;
        // A four-day workshop that is shown and waiting makes the announcement needless, whatever
        // the level.
        if (Activities.Shown.Any(static activity => activity.IsWaiting && IsRoyal(activity))) return RoyalWsBadgeState.Hidden;

        // With level_from 5, levels 5 to 9 give ReachLevel, and 10 or more gives WaitingFourDay.
        return level < TARGET_GAME_LEVEL ? RoyalWsBadgeState.ReachLevel : RoyalWsBadgeState.WaitingFourDay;
    }

    void ShowPopup()
    {
        // The popup gets Refresh as its timer callback, so when the countdown ends the state is
        // resolved again and, if still shown, the popup is filled with the next start.
        if (popup is null) Scene.Popups.Add(new Node("Royal workshop", Layout.Fill()) { (popup = new(Refresh)) });
        Fill(popup);
        popup.Node.MoveToFront();
        popup.Show();
    }

    void Fill(RoyalWsPopupView view)
    {
        if (State is RoyalWsBadgeState.ReachLevel) view.ShowReachLevel();
        else view.ShowWaitingFourDay(GetNextFourDayStartUtc());
    }

    void TrackLevelComplete(int completedLevel)
    {
        // Finishing level 9 sends the event, as 9 + 1 is 10. The test is for equality, so higher
        // levels don't send it again.
        if (config.isActive && completedLevel + 1 == TARGET_GAME_LEVEL) EventRoyalWsLevel10ReachedUA.Send();
    }

    void TrackWorkshopMilestone(Activity activity, int milestone)
    {
        if (!config.isActive || ProfileStorage.numLevels < TARGET_GAME_LEVEL || !IsRoyal(activity)) return;

        // The three tests are independent, so one milestone can send several events: in a workshop
        // of seven levels, milestone 7 sends both the seventh and the completed one.
        if (milestone == MILESTONE_1) EventRoyalWsMilestone1CompletedUA.Send();
        if (milestone == MILESTONE_7) EventRoyalWsMilestone7CompletedUA.Send();
        if (milestone == activity.wsData.LevelCount) EventRoyalWsCompletedUA.Send();
    }
}

public enum RoyalWsBadgeState
{
    /// <summary>
    /// As the zero value, this is what State holds until the first Refresh.
    /// </summary>
    Hidden,
    ReachLevel,
    WaitingFourDay,
}

public sealed class RoyalWsConfig
{
    public const string CONFIG_KEY = "royal_ws_config";

    public bool isActive;
    public int level_from;

    public static RoyalWsConfig Load() => FlexValues.GetObject<RoyalWsConfig>(CONFIG_KEY) ?? new();
}
