/*
 * Shows the board with widgets of running events, a booster with a reskin, and a long row of
 * orders. ShowEvents reaches its state by playing through the host, whereas Add places made-up
 * Sample widgets directly on the board. ShowBooster and AddOrders change the items and goals of
 * the running scene before the picture is taken.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Gallery;

/// <summary>The board while events run.</summary>
static class FieldWidgetsScene
{
    const string Christmas = """[{ "skinLocation": "WidgetZone", "skinID": "Christmas" }]""";

    /// <summary>
    /// The schedule plan has seven lists and only the first holds activities, three of them; the
    /// other six are empty.
    /// </summary>
    static readonly GameSetup everyEvent = new()
    {
        Level = 25,
        PlayerLevel = 12,
        Activities = true,
        LuckyWheel = true,
        PiggyBank = true,
        DailyChallenge = true,
        Values =
        {
            ["activities_schedule"] =
                Jobs.Plan([[("merge_treasures", "mt_river"), ("sidejob", "sj_post"), ("workshop", "ws_kites")], [], [], [], [], [], []]),
        },
    };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Field widgets", everyEvent, ShowEvents),
        Exhibit.InGame("Field widgets further on", everyEvent, static host =>
        {
            ShowEvents(host);
            host.Tap(host.Stage.Root.GetBelow<WidgetsContainerView>()!.Node.Find("Scroll right")!);
            host.Wait(1);
        }),
        Exhibit.InGame("Field widgets that scroll", new() { OnBoard = true }, static host => Add(host, 6), width: 590),
        Exhibit.InGame("Recharge booster and skin", new() { OnBoard = true, Values = { ["ui_reskin_config"] = Christmas } }, ShowBooster),
        Exhibit.InGame("Many orders", new() { OnBoard = true }, AddOrders),
    ];

    /// <summary>The board with every event that can run at once, after the jobs were started and some energy was spent.</summary>
    static void ShowEvents(HeadlessHost host)
    {
        // The loop variable is unused: the filtered list only sets how often a job is started.
        // Popups are closed on each pass so that none covers the next start.
        host.SpendAllEnergy();
        foreach (var _ in host.Activities().Operator.GetAvailableActivities().FindAll(static activity => activity.HasLevel))
        {
            host.StartJob();
            host.EarnInWorkshop(50);
            host.ClosePopups();
        }

        host.GoToHomeTab();
        host.GoToBoard();
        host.Wait(2);
    }

    static void ShowBooster(HeadlessHost host)
    {
        var scene = host.Stage.Root.GetBelow<GameplayScene>()!;
        // Each pair names a column in row 4 and the order of the reward. The item there is sold
        // before the booster is added, which frees a cell for it when the rewards box is tapped.
        // The first pass sells at (2, 4) with order 0, the second at (3, 4) with order 1.
        foreach (var (x, order) in (ReadOnlySpan<(int, int)>)[(2, 0), (3, 1)])
        {
            scene.itemInformation.Sell(scene.board.GetCells()[x, 4]!.item!);
            RewardsBox.AddRewardItem("boosterrecharge", order, FieldGroup.CreateCommon());
            host.Wait(1);
            host.Tap(scene.rewardsBox.Node);
            host.Wait(1);
        }

        // This is the cell that the second sale emptied.
        host.Tap(scene.board.GetCells()[3, 4]!.Node);
        Add(host, 2);
    }

    static void AddOrders(HeadlessHost host)
    {
        var scene = host.Stage.Root.GetBelow<GameplayScene>()!;
        var goals = scene.goalsController;
        // Goals of the first episode's levels are joined in level order and cut at five, so they
        // may come from several levels at once; fewer goals give fewer orders.
        goals.SetCurrentGoals([.. GameState.currentSeason.seasonEpisodes!.episodes[0].levels.SelectMany(static level => level.goals).Take(5)]);
        goals.UpdateGoals(true);
        host.Wait(1);
        host.Tap(scene.orders.Bar.Find("Scroll right")!);
        host.Wait(0.15);
    }

    /// <summary>
    /// The count takes samples from the front: 2 gives the daily challenge and the lucky wheel, 6
    /// gives the whole array. A larger count would make the range throw.
    /// </summary>
    static void Add(HeadlessHost host, int count)
    {
        Sample[] samples =
        [
            new(WidgetType.dailyChallenge, "📅", "3/5", 0.6f),
            new(WidgetType.luckyWheel, "🎡", "2", null, isReady: true),
            new(WidgetType.sidejob, "🧺", "5h 12m", null),
            new(WidgetType.piggyBank, "🐷", "120", 0.3f),
            new(WidgetType.mergeTreasures, "🗺️", "1d 4h", 0.85f),
            new(WidgetType.workshopExternal, "🔨", "2d 9h", 0.1f),
        ];
        foreach (var sample in samples[..count]) host.Stage.Root.GetBelow<GameplayScene>()!.fieldWidgets.AddWidget(sample);
        host.Wait(0.5);
    }

    /// <summary>
    /// A widget with fixed content, so that a plate can be shown without its event running. A null
    /// progress is passed on to the plate as it is.
    /// </summary>
    sealed class Sample : WidgetViewBase
    {
        public Sample(WidgetType type, string picture, string text, float? progress, bool isReady = false) : base(WidgetPlate.Width)
        {
            widgetType = type;
            Node.Add(new WidgetPlate(picture) { Caption = { Text = text }, Time = "2d", Progress = progress, IsReady = isReady });
        }

        public override WidgetType widgetType { get; }
    }
}
