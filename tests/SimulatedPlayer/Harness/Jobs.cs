using Kestova.Game.Activities;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;

namespace Kestova.SimulatedPlayer;

/// <summary>What a player does with side jobs and workshops.</summary>
public static class Jobs
{
    /// <summary>A plan with the same activities every day.</summary>
    public static object Daily(params (string Id, string Variant)[] activities) => Plan([activities]);

    /// <summary>A plan with the activities of each day. Its days begin at six, six hours before the stepped clock starts.</summary>
    public static object Plan((string Id, string Variant)[][] days) => new
    {
        activities_framework_start_date = "2020-01-06",
        activities_trigger_time = "06:00",
        activities_schedule_array = days.Select(static day => new
        {
            activities = day.Select(static entry => new { activity_id = entry.Id, variant = entry.Variant }),
        }),
    };

    /// <summary>A plan with that workshop on each Monday, the day on which the stepped clock starts.</summary>
    public static object WeeklyWorkshop(string variant) => Plan([[("workshop", variant)], [], [], [], [], [], []]);

    public static WorkshopLeaderboardSave Leaderboards(this HeadlessHost host) => host.Stage.Root.GetBelow<WorkshopLeaderboardInitializer>()!.save;

    /// <summary>Gives the open workshop experience, as a medal on its board would.</summary>
    public static void EarnInWorkshop(this HeadlessHost host, int points)
    {
        CurrencyManager.instance.workshopExpSystem.AddExp(points, silent: false);
        host.FastForward(TimeSpan.FromSeconds(1.5));
    }

    public static ActivitiesFeature Activities(this HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts.Get<ActivitiesFeature>();

    public static void GoToJobs(this HeadlessHost host)
    {
        host.GoToVillage();
        host.ClosePopups();
        host.Stage.Root.GetBelow<MainScene>()!.parts.Tabs.SetTab(TabIds.Activities);
        host.FastForward(TimeSpan.FromSeconds(1.5));
    }

    /// <summary>Presses the button of the topmost row in that state.</summary>
    public static void TapJob(this HeadlessHost host, Activity.Status status)
    {
        host.GoToJobs();
        var row = host.Activities().Jobs.Rows.FirstOrDefault(row => row.activity.status == status);
        host.Tap(row?.FTUEPointer ?? throw new StuckException($"The jobs tab has no row that is {status}"));
        host.FastForward(TimeSpan.FromSeconds(2));
    }

    /// <summary>Presses the main button of the activity's screen that is open.</summary>
    public static void ConfirmJob(this HeadlessHost host)
    {
        host.Tap(host.Activities().Screens.Current?.FTUEHandPos ?? throw new StuckException("No screen of an activity is open"));
        host.FastForward(TimeSpan.FromSeconds(2));
    }

    /// <summary>Starts the newest activity and goes to its field.</summary>
    public static void StartJob(this HeadlessHost host)
    {
        host.TapJob(Activity.Status.NotStarted);
        host.ConfirmJob();
        host.WaitUntil(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);
        if (OpenedPopupTracker.anyPopupsOpened) host.ClosePopups();
    }

    public static List<Activity> StartedJobs(this HeadlessHost host) =>
        host.Activities().Operator.GetAvailableActivities().FindAll(static activity => activity is { HasLevel: true, status: Activity.Status.InProgress });

    public static void GoToFieldOf(this HeadlessHost host, Activity started)
    {
        host.Activities().Handlers.BaseClickHandler(started);
        host.FastForward(TimeSpan.FromSeconds(3));
    }

    /// <summary>The way back from a job's field would end in the jobs tab.</summary>
    public static void GoToHomeTab(this HeadlessHost host)
    {
        host.Stage.Root.GetBelow<MainScene>()!.parts.Navigation.OpenTab(TabIds.Home);
        host.FastForward(TimeSpan.FromSeconds(3));
        host.ClosePopups();
    }

    /// <summary>Taps the order above a side job's board, hands it over, and takes what the chest holds.</summary>
    public static void HandOverJob(this HeadlessHost host)
    {
        host.Tap(host.Stage.Root.GetBelow<GameplayScene>()!.orders.FirstCustomer);
        host.FastForward(TimeSpan.FromSeconds(1));
        host.ConfirmJob();
        host.ClosePopups();
    }

    public static void SpendAllEnergy(this HeadlessHost host)
    {
        CurrencyManager.instance.energySystem.SpendEnergy(ProfileStorage.numEnergy, GameplayInterfaceState.Main, default, default);
        host.Frames();
    }
}
