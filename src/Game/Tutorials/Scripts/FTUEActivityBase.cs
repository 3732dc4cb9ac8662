using Kestova.Game.Activities;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Introduces an activity: from the village over the jobs tab and its welcome screen to the orders on its field.</summary>
/// <param name="textPrefix">Begins the keys of its texts, which end in 0, 1, 3 and 4.</param>
/// <param name="activityID">The kind of activity.</param>
public abstract class FTUEActivityBase(
    EnumFtue type, ModalWindows window, string analyticsPrefix, string textPrefix, ActivitiesFeature activities, string activityID)
    : ScriptedTutorial(type, window, analyticsPrefix)
{
    /// <summary>The seconds that a page or the board takes to slide into place.</summary>
    const float SlideSeconds = 0.5f;

    public static ModalWindowsTriggerType[] Triggers => [.. FTUEManager.HomeTriggers, ModalWindowsTriggerType.ActivitiesDistributed];

    protected ActivitiesFeature Activities { get; } = activities;

    /// <summary>The button that starts the activity, once its welcome screen is open.</summary>
    protected abstract Node? StartButton { get; }

    protected override bool IsDue =>
        (IsAtHome || (IsInVillage && Scene.Tabs.CheckCurrentTabID(TabIds.Activities))) && IsAvailable(Activity.Status.NotStarted);

    protected override bool IsOver => !IsAvailable(Activity.Status.NotStarted) && !IsAvailable(Activity.Status.InProgress);

    /// <summary>The button of the activity's row in the jobs tab, once that row is there.</summary>
    Node? ActivityButton => Activities.Jobs.GetActivityFtuePointer(activityID);

    /// <summary>Moves the activity's row to the top of the jobs tab, where it is in sight.</summary>
    protected virtual void PlaceActivityToTop() => Activities.Jobs.Introduced = activityID;

    protected override void CleanUp() => Activities.Jobs.Introduced = null;

    protected sealed override IEnumerator<Wait> Script()
    {
        yield return OpenTab(TabIds.Activities, $"{textPrefix}0");
        PlaceActivityToTop();
        yield return Wait.RealSeconds(SlideSeconds);
        yield return Until(() => ActivityButton is not null);
        yield return Press(() => ActivityButton, $"{textPrefix}1", LockUIFlags.MainMenuScreens, () => StartButton is not null);
        yield return Press(() => StartButton, null, until: static () => !GameScreensTranslator.IsInVillage);
        yield return Until(static () => IsAtBoard);

        // The speaker would choose his place by where the orders are while they slide in.
        yield return Wait.RealSeconds(SlideSeconds);
        yield return OpenOrders($"{textPrefix}3");
        yield return Close(Opened<FramedPopup>()!, $"{textPrefix}4");
    }

    bool IsAvailable(Activity.Status status) =>
        Activities.Operator.Shown.Any(activity => activity.ID == activityID && activity.status == status);
}
