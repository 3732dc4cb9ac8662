/*
 * Builds the objects that show and run activities, then joins them through the operator's events.
 * Created makes the objects and Init subscribes them, so Created has to run first: Init reads
 * Handlers, Badges and Jobs, which are null until then. The operator itself is started later, when
 * the main menu is shown, so its events find these subscriptions in place. After that a changed
 * record flows to the badges, the widgets, the jobs tab and an open screen.
 */
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Connects activities to the main scene: the jobs tab, badges, widgets, screens and their fields.</summary>
public sealed class ActivitiesFeature : Feature
{
    GameFieldLoader fields = null!;
    Tween? announcement;

    public AvailableActivitiesOperator Operator { get; } = new();

    public ActivitiesScreens Screens { get; } = new();

    public ActivityStatesHandlers Handlers { get; private set; } = null!;

    public ActivityBadgeManager Badges { get; private set; } = null!;

    public ActivityView Jobs { get; private set; } = null!;

    public void Init()
    {
        Scene.Menu.Tabs.SetPage(TabIds.Activities, new ActivityTab(Jobs));
        var widgets = new ActivityWidgetsManager(Operator, Scene.Gameplay.fieldWidgets, Handlers.WidgetClickHandler);
        Operator.activityChangedState += Badges.AddOrUpdate;
        Operator.activityChangedState += widgets.AddOrUpdateWidget;
        Operator.activityChangedState += FollowChange;
        Operator.activityHidden += Badges.HideBadge;
        Operator.activityHidden += widgets.RemoveWidget;
        Operator.activityHidden += _ => Jobs.Refresh();
        Operator.endActivtiy += CleanUp;
        Operator.sendRewardsByEmail += Scene.Get<MailFeature>().SendRewardsByEmail;
        Operator.Initialized += RegisterWindows;
        Handlers.loadGamefield += Badges.OnActivityStartGamefield;

        Node.Add(new ActivityBoardControls(Scene, Operator));
        Scene.Gameplay.orders.activityGoalsPressed += ShowGoals;
        Scene.Get<AnalyticsFeature>().AvailableActivities = () => Operator.GetAvailableActivities().Select(static one => (one.ID, one.Variant));
        Scene.Screens.onShowMainMenu += StartAfterFirstTutorial;
        Scene.Get<LevelEndFeature>().Closed += () => Operator.SetPlayerLevel(ProfileStorage.numLevels);
    }

    protected override void Created()
    {
        // Handlers takes fields, and Badges and Jobs take a handler from Handlers, so those two
        // must be made in this order.
        Node.Add(Operator);
        fields = Node.With(new GameFieldLoader(Scene));
        Handlers = new(Operator, AddPopup(Screens), fields, Scene.ChestScreen);
        Badges = new(Operator, Scene.Badges, Handlers.BaseClickHandler);
        Jobs = new(Operator, Handlers.BaseClickHandler);
    }

    void StartAfterFirstTutorial()
    {
        // The menu can be shown repeatedly. While the tutorial is unfinished the start waits for a
        // later showing, and once the operator is initialized a further showing does nothing.
        if (FTUEFirstController.FTUEIsCompleted && !Operator.IsInitialized) Operator.Init(Scene);
    }

    void RegisterWindows()
    {
        foreach (var activity in Operator.Shown.Where(static activity => activity is { IsWaiting: true, HasLevel: true }))
        {
            ModalWindowsPriorityManager.AddListener(new ActivityPriorityWindow(activity, Operator, Handlers), ModalWindowsTriggerType.AppStart);
        }
    }

    void FollowChange(Activity activity)
    {
        Jobs.Refresh();
        if (activity.status is Activity.Status.NotStarted) AnnounceNewActivities();
        if (activity.status is not Activity.Status.ResultsReady) return;

        // Records don't change, so a screen opened during play still holds its old status and is
        // closed here. A screen that already shows results stays open.
        if (Screens.Current?.activity is { status: not Activity.Status.ResultsReady }) CloseScreenOf(activity);
        fields.Leave(activity);
    }

    /// <summary>One trigger for all that arrive in a frame.</summary>
    void AnnounceNewActivities()
    {
        // If three new activities arrive in one frame, the first two calls are stopped and only
        // the third fires the trigger.
        announcement?.Stop();
        announcement = Motions.After(0, static () => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.ActivitiesDistributed)).Of(Node);
    }

    void CleanUp(Activity activity)
    {
        CloseScreenOf(activity);
        if (activity.HasLevel) fields.Discard(activity);
    }

    void CloseScreenOf(Activity activity)
    {
        // Compares instance ids because the screen may hold an older record of the same
        // appearance. With no open screen the left side is null and nothing is closed.
        if (Screens.Current?.activity.instanceID == activity.instanceID) Screens.HideOpenedActivityPopups();
    }

    void ShowGoals()
    {
        if (GameplayInterfaceManager.SelectedActivtiy is { } activity) Handlers.ShowInProgressScreen(activity);
    }
}
