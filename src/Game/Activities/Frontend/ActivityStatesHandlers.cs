using Kestova.Game.Economy;
using Interaction = Kestova.Analytics.EventActivity.InteractionType;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Activities;

/// <summary>
/// Carries out what the player does with an activity that has a field. A screen may have stood open past the activity's end, so each
/// step first checks that the instance is still in the state for it.
/// </summary>
public sealed class ActivityStatesHandlers(
    AvailableActivitiesOperator activities, ActivitiesScreens screens, GameFieldLoader fields, ChestClaimPopup chestScreen)
{
    /// <summary>Raised when the player starts an activity, before its kind does.</summary>
    public event Action<Activity>? startedActivity;

    /// <summary>Raised when the player sets out for an activity's field.</summary>
    public event Action<Activity>? loadGamefield;

    /// <summary>What a tap on a row or a badge does.</summary>
    public void BaseClickHandler(Activity activity)
    {
        if (activity.status is Status.InProgress) Continue(activity);
        else ShowScreen(activity);
    }

    public void WidgetClickHandler(Activity activity)
    {
        if (activity.status is Status.InProgress && activities.KindOf(activity).HasSomethingToClaim(activity))
        {
            Continue(activity, () => ShowInProgressScreen(activity));
        }
        else
        {
            BaseClickHandler(activity);
        }
    }

    /// <summary>Opens the welcome screen, or the results once the time is up.</summary>
    /// <param name="onHidden">Called when the screen is gone; at once if none opens.</param>
    public void ShowScreen(Activity activity, Action? onHidden = null)
    {
        var kind = activities.KindOf(activity);
        switch (activity.status)
        {
            case Status.NotStarted: screens.Show(kind.CreateWelcomeScreen(activity), () => Start(activity), onHidden); break;
            case Status.InProgress: screens.Show(kind.CreateWelcomeScreen(activity), () => Continue(activity), onHidden); break;
            case Status.ResultsReady: screens.Show(kind.CreateResultsScreen(activity), () => ClaimResults(activity), onHidden); break;
            default: onHidden?.Invoke(); break;
        }
    }

    public void ShowInProgressScreen(Activity activity)
    {
        if (activities.Find(activity.instanceID) is not { status: Status.InProgress } current) return;

        screens.Show(activities.KindOf(current).CreateInProgressScreen(current), () => CompleteActivityManually(current));
    }

    /// <summary>Pays rewards of a running or ended activity out of a chest without finishing it, as a workshop's levels do.</summary>
    /// <param name="markClaimed">Reaches the disk together with the rewards.</param>
    public void InstantRewardHandler(Activity activity, List<ItemPack> rewards, Action markClaimed)
    {
        if (activities.Instances.GetActivityInstance(activity) is not { currentStatus: not Status.Finished } instance) return;

        var kind = activities.KindOf(activity);
        chestScreen.SetInstantRewardState(true);
        chestScreen.Give(kind.Chest, rewards, OriginOf(activity), markClaimed);
        EventActivity.SendResultInteract(instance, Interaction.instant_claim_ws, kind.GetMilestone(activity));
    }

    void Start(Activity activity)
    {
        if (!activities.Instances.IsInstanceInStatus(activity.instanceID, Status.NotStarted)) return;

        startedActivity.Raise(activity);
        activities.KindOf(activity).Start(activity);
        activities.Instances.ActivityStarted(activity);
        LoadGamefield(activity, null);
    }

    void Continue(Activity activity, Action? onShown = null)
    {
        if (activities.Instances.GetActivityInstance(activity) is not { currentStatus: Status.InProgress } instance) return;

        activities.KindOf(activity).Continue(activity);
        LoadGamefield(activity, onShown);
        EventActivity.SendContinue(instance);
    }

    void LoadGamefield(Activity activity, Action? onShown)
    {
        if (activities.Find(activity.instanceID) is not { status: Status.InProgress } current) return;

        fields.Load(current, activities.KindOf(current).GetLook(current).Host, onShown);
        activities.Instances.GetActivityInstance(current)?.ActivityOpened();
        loadGamefield.Raise(current);
        MonsterEventDataSources.TookPartInActivity();
    }

    void CompleteActivityManually(Activity activity)
    {
        if (activities.Instances.GetActivityInstance(activity) is not { currentStatus: Status.InProgress } instance) return;

        instance.CompletionWay = ActivityInstance.CompletedWay.manual;
        PayAndFinish(activity, instance, Interaction.advance_claim, activities.KindOf(activity).GetWinRewards(activity), showsChest: true);
    }

    void ClaimResults(Activity activity)
    {
        if (activities.Instances.GetActivityInstance(activity) is not { currentStatus: Status.ResultsReady } instance) return;

        var kind = activities.KindOf(activity);
        instance.CompletionWay = ActivityInstance.CompletedWay.auto;
        PayAndFinish(activity, instance, Interaction.interact_results, kind.GetResultRewards(activity), kind.ShowsResultsInChest);
    }

    void PayAndFinish(Activity activity, ActivityInstance instance, Interaction interaction, List<ItemPack> rewards, bool showsChest)
    {
        var kind = activities.KindOf(activity);
        EventActivity.SendResultInteract(instance, interaction, kind.GetMilestone(activity));
        if (rewards.Count == 0) Finish();
        else if (showsChest) chestScreen.Give(kind.Chest, rewards, OriginOf(activity), Finish);
        else RewardDistributor.GrantWithFlight(rewards, OriginOf(activity), screens.Node, Finish);

        MonsterEventDataSources.TookPartInActivity();

        void Finish() => activities.FinishActivity(activity);
    }

    RewardOrigin OriginOf(Activity activity) => new(EnumCurrencySourceType.Chest, EnumCurrencySource.Custom)
    {
        pathCustom = activity.FieldGroup.fieldBalance is { Length: > 0 } balance ? balance : activity.FieldGroup.GetTypeStr(),
        wsMilestone = activities.KindOf(activity).GetMilestone(activity) ?? -1,
        tokenSource = EventTokenEarnData.CurrencySource.activity,
    };
}
