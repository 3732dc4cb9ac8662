/*
 * Drives the row of widgets above the board through a running game, so its manager, layout and
 * input are tested together. The constructor starts the game on the board and waits until it
 * stands; each test then adds stub widgets, lets frames pass and reads what is displayed, where it
 * is and how many clicks it got. The stub overrides only what the tests steer: type, end, a
 * failure on demand and a click counter.
 */
using Kestova.Game.Board;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class FieldWidgetsTests : GameFixture
{
    readonly GameplayScene scene;

    public FieldWidgetsTests()
    {
        scene = StartGame(new() { OnBoard = true }).GetBelow<GameplayScene>()!;
        Host.Wait(2);
    }

    FieldWidgetsManager Widgets => scene.fieldWidgets;

    /// <summary>
    /// Sorted by the position on the screen, so the assertions check the layout itself and not the
    /// order in which widgets were added.
    /// </summary>
    IEnumerable<string> Row => scene.View.AllBelow<Widget>()
        .Where(static widget => widget.isDisplayed).OrderBy(widget => Host.PointOf(widget.Node).X).Select(static widget => widget.Name);

    [Fact]
    public void EachFieldShowsItsWidgetsByPriorityAndEnd()
    {
        // Added out of order on purpose. Daily challenges stand before the piggy bank whatever was
        // added first, and of two alike the one ending in 1 hour precedes the one ending in 9. The
        // unknown type never shows, and the leaderboard has to wait for a workshop field.
        Add(WidgetType.piggyBank, "pig");
        Add(WidgetType.dailyChallenge, "later", hours: 9);
        Add(WidgetType.unknown, "stranger");
        Add(WidgetType.workshopLeaderboard, "ranks");
        Add(WidgetType.dailyChallenge, "sooner");
        Assert.Equal(["sooner", "later", "pig"], Row);

        Widgets.OnGameFieldLoaded(FieldGroup.CreateWorkshop(0));
        Host.Frames();
        Assert.Equal(["ranks", "sooner", "later"], Row);

        // Reopening brings back the row of the board, not that of the workshop loaded last.
        scene.Close();
        Host.Wait(1);
        Assert.Empty(Row);
        scene.Open();
        Host.Wait(1);
        Assert.Equal(["sooner", "later", "pig"], Row);
    }

    [Fact]
    public void AWidgetThatFailsIsLeftOutAndTheBoardOpens()
    {
        Add(WidgetType.piggyBank, "pig");
        // Set only after Add has displayed the widget, so the exception comes when the scene opens
        // again. It must cost one logged error and this widget, not the others.
        Add(WidgetType.dailyChallenge, "broken").IsBroken = true;
        scene.Close();
        Host.Wait(1);

        scene.Open();
        Host.Wait(1);

        Assert.Equal(["pig"], Row);
        Assert.Single(Errors);
    }

    [Fact]
    public void TheBoardMakesRoomOnlyWhileThereIsAWidget()
    {
        var before = OrdersY();
        var pig = Add(WidgetType.piggyBank, "pig");
        Assert.True(OrdersY() < before - 50);
        Widgets.RemoveWidget(pig);
        // No frames pass between removal and this check, so the orders have to be back in place at
        // once.
        Assert.Equal(before, OrdersY(), 0.01);
        Assert.False(Widgets.IsWidgetAvailable(pig));

        float OrdersY() => Host.PointOf(scene.Orders).Y;
    }

    [Fact]
    public void TheOrdersBelowLeaveAWidgetItsWholeHeight()
    {
        var pig = Add(WidgetType.piggyBank, "pig");
        // The tap goes to a small child at the rim of the widget, where the orders could cover it,
        // and still has to count as a click on the widget.
        var edge = new Node("Lower edge", Layout.At(0.5f, 0, 10, 10));
        pig.Node.Add(edge);

        Host.Tap(edge);

        Assert.Equal(1, pig.Clicks);
    }

    [Fact]
    public void OnlyTutorialsThatItAllowsLeaveAWidgetItsInput()
    {
        var wheel = Add(WidgetType.luckyWheel, "wheel");
        Host.Tap(wheel.Node);
        // The stub allows only the LuckyWheel tutorial. One click comes before any tutorial, none
        // during Storage and one during LuckyWheel, which makes 2.
        foreach (var tutorial in (EnumFtue[])[EnumFtue.Storage, EnumFtue.LuckyWheel])
        {
            FTUEManager.instance!.StartFtue(tutorial);
            Host.Wait(1);
            Host.Tap(wheel.Node);
            FTUEManager.instance.CompleteFtue(tutorial);
        }

        Assert.Equal(2, wheel.Clicks);
    }

    [Fact]
    public void TheEarlierWidgetKeepsTheFocusAndAnotherKindOfFieldStartsAtTheLeft()
    {
        // The ends are 1 to 8 hours away, so the index in the array is also the place in the row.
        var row = Enumerable.Range(1, 8).Select(hours => Add(WidgetType.dailyChallenge, $"{hours}", hours)).ToArray();
        var start = Host.PointOf(row[0].Node).X;
        // row[5] gets the focus first, row[3] ends earlier and takes it, and row[7] ends later and
        // is refused. So row[3] stays in the middle of the screen.
        foreach (var widget in (Widget[])[row[5], row[3], row[7]])
        {
            widget.Focus();
            Host.Wait(1);
        }

        Assert.Equal(Stage.Screen.Size.X / 2, Host.PointOf(row[3].Node).X, 1.0);
        Widgets.OnGameFieldLoaded(FieldGroup.CreateSeasons(1));
        Assert.Equal(Stage.Screen.Size.X / 2, Host.PointOf(row[3].Node).X, 1.0);
        // A season field keeps the scroll position, but a side job is another kind of field and
        // returns the row to where it started.
        Widgets.OnGameFieldLoaded(FieldGroup.CreateSidejob(default));
        Assert.Equal(start, Host.PointOf(row[0].Node).X, 1.0);
    }

    Widget Add(WidgetType type, string name, int hours = 1)
    {
        var widget = new Widget(type, name, Stage.Clock.UtcNow.AddHours(hours));
        Widgets.AddWidget(widget);
        Host.Frames(2);
        return widget;
    }

    sealed class Widget : WidgetViewBase
    {
        public Widget(WidgetType type, string name, DateTime end)
        {
            (widgetType, Name, endTimeUtc, allowedFtue) = (type, name, end, EnumFtue.LuckyWheel);
            Node.Add(new WidgetPlate("🐷"));
        }

        public override WidgetType widgetType { get; }

        public override DateTime endTimeUtc { get; }

        public string Name { get; }

        public int Clicks { get; private set; }

        public bool IsBroken { get; set; }

        public void Focus() => RequestFocus();

        public override void UpdateVisibility()
        {
            if (IsBroken && isDisplayed) throw new InvalidOperationException("What it shows is damaged.");
            base.UpdateVisibility();
        }

        protected override void OnClick() => Clicks++;
    }
}
