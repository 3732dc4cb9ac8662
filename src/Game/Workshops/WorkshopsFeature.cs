/*
 * Wires workshops into the game at start-up and swaps the board's orders for an experience bar
 * while a workshop is selected. Init registers the kind and subscribes to the events; from then on
 * level-ups, claims, ended activities and changes of screen drive the rest. The handlers share the
 * current bar, which DressBoard replaces at each change of screen or activity.
 */
using Kestova.Game.Activities;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Workshops;

/// <summary>Adds workshops to the activities, and dresses the board's screen for them.</summary>
public sealed class WorkshopsFeature : Feature
{
    const float CompensationDelay = 3;

    /// <summary>
    /// Null while no workshop is selected. The handlers read it when their event is raised, so they
    /// reach a new bar without subscribing again.
    /// </summary>
    WorkshopOrdersBar? ordersBar;

    static WorkshopExperienceSystem Experience => CurrencyManager.instance.workshopExpSystem;

    public void Init()
    {
        var activities = Scene.Get<ActivitiesFeature>();
        var kind = new WorkshopKind(activities.Handlers, Scene.Get<WorkshopLeaderboardInitializer>().GetPlayerPlace);
        activities.Operator.Register(kind);
        activities.Operator.Initialized += () => Motions.After(CompensationDelay, Compensate).Of(Node);
        activities.Operator.Initialized += () => ReportExperience(activities.Operator.GetAvailableActivities());
        activities.Operator.endActivtiy += RemoveSave;
        Experience.onLevelUp += activities.Operator.WorkshopLevelUpHandler;
        Experience.onExpUpdated += (progress, immediately) => ordersBar?.Show(progress, immediately);
        kind.Claimed += _ => ordersBar?.UpdateCTA();
        kind.Claimed += activities.Jobs.Renew;
        GameplayInterfaceManager.onScreenOrActivityChanged += DressBoard;

        var tutorial = new FTUEFirstWorkshop(activities);
        Scene.Get<TutorialsFeature>().Manager.Add(tutorial, FTUEActivityBase.Triggers);
        kind.AreWindowsAllowed = () => !tutorial.IsPending;
    }

    /// <summary>The first "app_start" on a device has no earlier session to sum up, and tells the experience so far.</summary>
    static void ReportExperience(IEnumerable<Activity> available)
    {
        if (EventAppStart.isSent) return;
        foreach (var workshop in available.Where(static activity => activity.IsWorkshop))
        {
            if (WorkshopsManager.LoadSave(workshop.instanceID) is { } save) AppStartEventDataCollector.AddWorkshopScore(workshop.Variant, save.currentExp);
        }
    }

    static void RemoveSave(Activity activity)
    {
        // The operator reports the end of other kinds too, and those have no workshop save.
        if (activity.IsWorkshop) WorkshopsManager.RemoveSave(activity);
    }

    void Compensate() => CompensationLostWorkshopProgress.Send(Scene.Get<MailFeature>().SendRewardsByEmail);

    void DressBoard()
    {
        var orders = Scene.Gameplay.orders;
        ordersBar?.Node.Destroy();
        ordersBar = GameplayInterfaceManager.SelectedActivtiy is { IsWorkshop: true } workshop ? new(workshop, orders.ShowGoalsPopup) : null;
        orders.Substitute = ordersBar?.Node;
        Scene.Menu.Background.Override = null;
        if (ordersBar is not { } bar) return;

        Experience.FlyTarget = bar.FlyTarget;
        // A new bar has missed the earlier reports, so the present progress is sent again. This
        // must follow the assignment of ordersBar, through which the report reaches it.
        Experience.ForceUpdate();
        AssetDeliveryManager.LoadRemoteSprite(bar.activity.wsData.scenerySprite, scenery =>
        {
            // The picture may arrive after the player has moved on; then it belongs to a bar that
            // is no longer current, and is dropped.
            if (ordersBar == bar) Scene.Menu.Background.Override = scenery;
        });
    }
}
