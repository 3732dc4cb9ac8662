/*
 * Plays levels on the gameplay screen as a player would, by tapping customers, buttons and
 * containers and by dragging items, then checks the field, the orders and the profile. Begin opens
 * a field from its text and shows the level's orders through ShowOrders. Customers, Popup and
 * Cells look the scene up anew at each use, so they follow what a touch has changed. The game
 * needs simulated time to react, hence the waits between a touch and the next check.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

/// <summary>Tests orders and levels through simulated touches on the gameplay screen.</summary>
public sealed class CustomersTests : PlayingFixture
{
    [Fact]
    public void ATouchServesWhoeverIsReady()
    {
        Begin("vg3 dr2 vg1 L:vg3 .");
        // The first level wants a vg3, a dr2, and a vg3 together with a dr3, so two customers can
        // be served here. The locked vg3 stays unchecked, and the empty fifth cell has no entry in
        // fieldItems.
        Assert.Equal([true, true, false], Customers.Select(static card => card.IsReady));
        Assert.Equal([true, true, false, false], Scene.gameState.fieldItems.Select(static item => item.goalsChecked));

        var (coins, experience) = (ProfileStorage.numCoins, ProfileStorage.earnedExp);
        Host.Tap(Customers[1].Node);
        Host.Wait(1);
        Assert.Equal("vg3 . vg1 L:vg3 .", Items);
        Assert.Equal((coins + 10, experience + 2), (ProfileStorage.numCoins, ProfileStorage.earnedExp));
        Assert.Equal([true, false], Customers.Select(static card => card.IsReady));

        Host.Tap(Customers[0].Node);
        Host.Wait(1);
        Assert.Equal(". . vg1 L:vg3 .", Items);
        Assert.Equal([false], Customers.Select(static card => card.IsReady));
        Assert.False(Popup.IsShown);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ALevelIsPlayedToItsEnd()
    {
        Begin("vg3 dr2 vg3 dr3 vg4");
        // Indexes count the customers who are still there: once the first has left, ^1 is the
        // rightmost of the other two, and 0 is then the one who remains.
        Host.Tap(Customers[0].Node);
        Host.Wait(1);
        Host.Tap(Customers[^1].Node);
        Host.Wait(1);
        Host.Tap(Customers[0].Node);
        Host.Wait(1);
        Assert.Equal(". . . . vg4", Items);
        Assert.True(Popup.IsShown, "After the last order the way out of the level opens.");

        Tap("Finish level 1");
        // The second tap comes 0.1 seconds after the first, while the button is still visible. It
        // must not finish another level, so numLevels goes from 1 to 2 and not to 3.
        Tap("Finish level 1");
        Host.Wait(1.5);
        Assert.False(Popup.IsShown);
        Assert.Equal(2, ProfileStorage.numLevels);
        Assert.Equal(["1/2/1", "1/2/2", "1/2/3"], Scene.goalsController.CurrentGoals.Select(static goal => goal.id).Order());
        // The vg4 left over from the first level stays on the field and already fills one order of
        // the second.
        Assert.Equal([true, false, false], Customers.Select(static card => card.IsReady));

        // Tapping a customer who isn't ready opens the popup instead of serving, and the order
        // that is ready can then be handed over from there.
        Host.Tap(Customers[^1].Node);
        Host.Wait(1);
        Assert.True(Popup.IsShown);
        Tap("Hand over");
        Host.Wait(1);
        Assert.Equal(". . . . .", Items);
        Assert.Equal(2, Popup.Node.AllBelow<GoalsPopupGoalElement>().Count(static card => card.IsRunning));
        Assert.Empty(Errors);
    }

    /// <summary>As when the server sends other seasons while the game runs.</summary>
    [Fact]
    public void ALevelWhoseOrdersHaveChangedCanBeFinished()
    {
        Begin("vg3 . .");
        // The level's own list is emptied and refilled, so ShowOrders gets the new order when it
        // asks the game state for its goals. The customer's image has to be taken before the list
        // is cleared.
        var orders = GameState.CurrentLevel!.goals;
        var customer = orders[0].clientImage;
        orders.Clear();
        orders.Add(new() { id = "1/1/9", clientImage = customer, goalTarget = [new(ResourcesPack.instance.GetItemObjectByCode("vg3"), 1)] });
        ShowOrders();

        Host.Tap(Customers[0].Node);
        Host.Wait(1);
        Tap("Finish level 1");
        Host.Wait(1.5);
        Assert.Equal(2, ProfileStorage.numLevels);
    }

    [Fact]
    public void ServingTheVeryLastOrderWithOneTapEndsTheContent()
    {
        // Cuts the content down to one level in one episode of the first season. This happens
        // before Begin, so that the level being played is the last one there is.
        var seasons = ResourcesPack.instance.seasonsConfig.config.seasonsList;
        foreach (var later in seasons.Skip(1)) later.seasonEpisodes!.episodes.Clear();
        var episodes = seasons[0].seasonEpisodes!.episodes;
        episodes.RemoveRange(1, episodes.Count - 1);
        episodes[0].levels.RemoveRange(1, episodes[0].levels.Count - 1);
        Begin("vg3 dr2 vg3 dr3 vg4");
        foreach (var customer in (Index[])[0, ^1, 0])
        {
            // Checked before each tap, so the flag has to come with the third and not earlier. No
            // button to finish the level is tapped afterwards, unlike in a level that others
            // follow.
            Assert.False(DataStorage.GetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, false, false));
            Host.Tap(Customers[customer].Node);
            Host.Wait(1);
        }

        Assert.True(DataStorage.GetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, false, false));
        Assert.True(Stage.Root.GetBelow<ComingSoonPopup>()?.IsShown);
    }

    [Fact]
    public void AnArrowLeadsToTheCustomersOutOfSight()
    {
        Begin("vg1 .");
        var (left, right) = (Scene.orders.Bar.Find("Scroll left")!, Scene.orders.Bar.Find("Scroll right")!);
        Assert.Equal((false, false), (left.Active, right.Active));

        // Narrowing the bar by 300 puts customers beyond its right edge, and two frames let the
        // arrows follow. One tap then reaches the end of the list, so the right arrow gives way to
        // the left one.
        Scene.Orders.Width -= 300;
        Host.Frames(2);
        Assert.Equal((false, true), (left.Active, right.Active));
        Host.Tap(right);
        Host.Wait(1);
        Assert.Equal((true, false), (left.Active, right.Active));
        // The tap belongs to the arrow and must not open the orders as well.
        Assert.False(Popup.IsShown);
    }

    /// <summary>With nothing but the first field, its containers and the energy that a new player has.</summary>
    [Fact]
    public void TheFirstLevelCanBePlayed()
    {
        OpenSeason();
        Host.Wait(2);
        // The sequence of the branches is the strategy: finish, hand over, serve, merge, and tap a
        // container when nothing else can be done. Merging before tapping frees cells for what the
        // container drops. The limit of 200 moves turns a dead end into a failure that shows the
        // field.
        for (var moves = 0; ProfileStorage.numLevels == 1; moves++)
        {
            Assert.True(moves < 200, $"The level doesn't end: {Items}");
            var handOver = Scene.Orders.AllBelow<Label>().FirstOrDefault(static label => label.IsRunning && label.Text == "Hand over");
            if (Popup.IsShown) Tap("Finish level 1");
            else if (handOver is not null) Host.Tap(handOver.Node);
            else if (Customers.FirstOrDefault(static card => card.IsReady) is { } customer) Host.Tap(customer.Node);
            else if (FindPair() is var (from, to)) Drag(from, to);
            else Tap(Cells.First(static cell => cell.item is ItemContainer { isLocked: false, isBoxed: false }));
            Host.Wait(0.7);
        }

        Assert.Empty(Errors);
    }

    /// <summary>Experience and items are doubled, and a player who can't pay can still finish without doubling.</summary>
    [Theory]
    [InlineData("gems", 1, 30, 10, 30)]
    [InlineData("gems", 1, 3000, 5, 0)]
    [InlineData("gems", 2, 30, 5, 0)]
    [InlineData("rv", 1, 30, 5, 0)]
    [InlineData("something", 1, 30, 5, 0)]
    public void GemsMayDoubleTheRewards(string mode, int firstLevel, int price, int experience, int paid)
    {
        AllowFaults("x2_finish_level incorrect");
        var values = new GivenValues();
        values.Send(("x2_finish_level", mode), ("x2_finish_level_starts_at_this_level", $"{firstLevel}"), ("x2_finish_level_price", $"{price}"));
        Begin("vg1 .");
        FlexValues.Setup(values);
        CurrencyManager.instance.gemsSystem.AddGems(100, EnumCurrencySourceType.Unknown, EnumCurrencySource.Unknown);
        foreach (var goal in Scene.goalsController.CurrentGoals) goal.Completed = true;
        Scene.goalsController.UpdateGoals(true);
        // Read after the 100 gems were added and the orders completed, so the differences show the
        // end of the level alone: 5 experience, or 10 for 30 gems.
        var (before, gems) = (ProfileStorage.earnedExp, ProfileStorage.numGems);
        Host.Tap(Scene.Orders.Find("All clear")!);
        Host.Wait(1);
        var payment = $"{price} <sprite=1>";
        // Rows without this offer skip the tap. If the popup is still open afterwards, as when the
        // price can't be paid, the plain button finishes the level.
        if (Seen(payment).Any()) Tap(payment);
        if (Popup.IsShown) Tap("Finish level 1");
        Host.Wait(1.5);
        Assert.Equal((2, before + experience, gems - paid), (ProfileStorage.numLevels, ProfileStorage.earnedExp, ProfileStorage.numGems));
    }

    /// <summary>
    /// The grid can hold null where a field has no cell, and OfType drops those entries.
    /// </summary>
    IEnumerable<Cell> Cells => Board.GetCells().Cast<Cell?>().OfType<Cell>();

    GoalsPopup Popup => Scene.View.GetBelow<GoalsPopup>()!;

    /// <summary>The customers that can be seen, from left to right.</summary>
    OrderCard[] Customers => [.. Scene.Orders.AllBelow<OrderCard>().Where(static card => card.IsRunning).OrderBy(static card => card.Node.WorldCenter.X)];

    /// <summary>Opens a field, for which the first level has its orders.</summary>
    void Begin(string field)
    {
        Open(field);
        ShowOrders();
    }

    void ShowOrders()
    {
        // The controller gets its goals from the game state again before it refreshes, so a level
        // whose orders were changed shows the new ones.
        Scene.goalsController.SetCurrentGoals(Scene.gameState.GetGoals());
        Scene.goalsController.UpdateGoals(true);
        Host.Wait(1);
    }

    /// <summary>Two items that can be merged and that no order needs.</summary>
    (Cell From, Cell To)? FindPair()
    {
        // The dragged item must be interactable and not checked for an order. Its partner just has
        // to be another unboxed item with the same code.
        foreach (var from in Cells.Where(static cell => cell.item is ItemMerging { interactable: true, goalsChecked: false }))
        {
            var partner = Cells.FirstOrDefault(to =>
                to != from && to.item is ItemMerging { isBoxed: false } item && item.GetItemCode() == from.item!.GetItemCode());
            if (partner is not null) return (from, partner);
        }

        return null;
    }

    /// <summary>Taps the first button with this caption in the list of orders.</summary>
    void Tap(string caption)
    {
        // First throws if no such label is visible, so a missing button fails the test at this
        // point.
        Host.Tap(Seen(caption).First().Node);
        Host.Wait(0.1);
    }

    IEnumerable<Label> Seen(string caption) => Popup.Node.AllBelow<Label>().Where(label => label.IsRunning && label.Text == caption);
}
