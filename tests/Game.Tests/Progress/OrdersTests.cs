/*
 * Checks how orders count the player's items, how they are sorted, and what handing one over takes
 * and pays. Tests lay out a board, move some items to the inventory, set the current goals and
 * call Goals.UpdateGoals, which fills in the current amounts. CompleteGoal relies on those
 * amounts, so it comes after an update. The last test leaves orders aside and checks the worth of
 * a chain's items.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests;

public sealed class OrdersTests : BoardFixture
{
    /// <summary>
    /// A season order counts board and inventory: one vg2 left on the board and two stored make 3.
    /// During an activity only the board counts, which gives 1. Items marked L: or B: or in
    /// brackets don't count, nor does another step of the same chain, even a higher one.
    /// </summary>
    [Theory]
    [InlineData("vg2 . .", 0, 1, 1)]
    [InlineData("vg2 vg2 vg2", 2, 3, 1)]
    [InlineData("L:vg2 B:vg2 (vg2) vg1 vg3 dr2", 0, 0, 0)]
    public void WhatThePlayerCanHandOverCounts(string board, int stored, int inSeason, int inActivity)
    {
        Begin(board);
        for (var i = 0; i < stored; i++) Game.ItemToInventory(At(i), i);
        Goals.SetCurrentGoals([Order("1/1/1", ("vg2", 5))]);
        Goals.UpdateGoals(false);
        Assert.Equal(inSeason, Goals.CurrentGoals[0].goalTarget[0].currentAmount);

        GameplayInterfaceManager.SetActivity(new QuestData(new(new(), new("any"), Activity.Status.InProgress, default, "1")));
        Goals.UpdateGoals(false);
        Assert.Equal(inActivity, Goals.CurrentGoals[0].goalTarget[0].currentAmount);
    }

    [Fact]
    public void AnItemFromAboveTheEndOfAShortenedChainIsHandedOverAsItsLastOne()
    {
        ExpectFaults("Can't get array element order");
        Begin("vg7 vg7 vg6");
        Game.ItemToInventory(At(1), 0);
        // vg7 has order 6, the last in its chain. Raising it to 8 in field and inventory imitates
        // a save from when the chain was longer, and saving before Load makes the game read it
        // back.
        Game.gameStateSave.field.Concat(Game.gameStateSave.Inventory).Where(static entry => entry.order == 6).ToList().ForEach(static entry => entry.order = 8);
        Game.gameStateSave.Save();
        Load(3, 1);
        Goals.SetCurrentGoals([Order("1/1/9", ("vg7", 2))]);
        Goals.UpdateGoals(true);
        Assert.True(Goals.CompleteGoal("1/1/9", givingStars: true));
        // Both raised items were accepted as vg7 and taken, one from the board and one from the
        // inventory; only vg6 is left.
        Assert.Equal((1, 0), (Game.fieldItems.Count, Game.gameStateSave.Inventory.Count));
    }

    [Fact]
    public void OrdersNearTheirEndComeFirst()
    {
        Begin("vg2 vg3 vg3 L:vg2");
        var (updates, completed) = (0, Order("b", ("vg5", 1)));
        completed.Completed = true;
        // With one free vg2 and two vg3, order a has 1 of 2 and 2 of 2, c has all it wants and
        // none has nothing. The same two vg3 count for both a and c.
        Goals.SetCurrentGoals([Order("a", ("vg2", 2), ("vg3", 2)), Order("none", ("vg5", 1)), completed, Order("c", ("vg3", 2))]);
        Goals.onGoalsUpdated += _ => updates++;
        Goals.UpdateGoals(false);
        Goals.UpdateGoals(false);
        // The second update finds no change and raises no event; passing true further down raises
        // it regardless.
        Assert.Equal(1, updates);
        Assert.Equal(["b", "c", "a", "none"], Goals.CurrentGoals.Select(static goal => goal.id));
        // The targets within an order are sorted as well, the fulfilled vg3 before the half-filled
        // vg2.
        Assert.Equal(["vg3", "vg2"], Goals.CurrentGoals[2].goalTarget.Select(static target => target.item!.GetItemCode()));
        Assert.Equal([true, true, true, false], Game.fieldItems.Select(static item => item.goalsChecked));

        Goals.UpdateGoals(true);
        Assert.Equal(2, updates);
    }

    [Fact]
    public void AnOrderTakesItsItemsAndPaysOnce()
    {
        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        Begin("L:vg2 vg2 vg2 vg2 vg2 vg1 dr1");
        // Three of the four free vg2 go to the inventory. The board keeps the locked vg2, one free
        // vg2, vg1 and dr1.
        for (var index = 0; index < 3; index++) Game.ItemToInventory(At(index + 2), index);
        var order = Order("1/1/9", ("vg2", 3), ("dr1", 1));
        (order.rewardsExp, order.rewardsItems) = (4, [new("coins", 7), new("vg1", 1)]);
        Goals.SetCurrentGoals([order]);
        // No update has run yet, so the amounts are still 0 and the order can't be completed.
        Assert.False(Goals.CompleteGoal("1/1/9", givingStars: true));
        Goals.UpdateGoals(false);
        var (coins, inventory) = (Coins, new List<int>());
        Game.InventoryUpdated = items => inventory.Add(items.Count);

        Assert.True(Goals.CompleteGoal("1/1/9", givingStars: true));
        Assert.False(Goals.CompleteGoal("1/1/9", givingStars: true));
        Assert.False(Goals.CompleteGoal("unknown", givingStars: true));

        // Of the three vg2 wanted, the free one on the board goes and the inventory gives two,
        // leaving one there. The locked vg2 is not touched.
        Assert.Equal(["vg2", "vg1"], Game.fieldItems.Select(static item => item.GetItemCode()));
        Assert.True(Game.fieldItems[0].isLocked);
        Assert.Equal(Game.fieldItems.Select(static item => item.id), Game.gameStateSave.field.Select(static entry => entry.id));
        // Two items leave the inventory, but the callback comes once, with the final count.
        Assert.Equal([1], inventory);
        Assert.Equal((coins + 7, 4, 1), (Coins, ProfileStorage.numExp, DataStorage.GetInt("num_stars", false, 0)));
        Assert.Equal(["vg1"], Won);
        Assert.Single(reports.Events, "order_completed");
        // Only the unknown id is an error; completing too early or twice is refused without one.
        Assert.Equal(["Can't find goal with id unknown in current goals!"], Errors);
    }

    [Fact]
    public void ARewardThatCantBePaidKeepsNothingBack()
    {
        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        Begin("vg1");
        var (order, coins) = (Order("1/1/9", ("vg1", 1)), Coins);
        // The reward that can't be paid comes first, to show that the coins after it are still
        // paid and the order still completes. The tokens are kept by RewardDistributor.
        order.rewardsItems = [new("event_tokens", 5), new("coins", 7)];
        Goals.SetCurrentGoals([order]);
        Goals.UpdateGoals(false);
        Assert.True(Goals.CompleteGoal("1/1/9", givingStars: false));
        Assert.Equal((coins + 7, 0), (Coins, DataStorage.GetInt("num_stars", false, 0)));
        Assert.Contains("order_completed", reports.Events);
        Assert.Equal("event_tokens", Assert.Single(RewardDistributor.Kept).pack.s);
    }

    [Fact]
    public void ChainsAreWorthWhatWasMergedForThem()
    {
        ExpectFaults("There is no item 99", "in the chain 'none'");
        Begin("vg1 vg3 L:vg3 (vg3) vg3 dr1");
        // An item's worth is the number of first-step items merged into it, so vg1 counts 1 and
        // vg3 counts 4. Locked and bracketed items count here, while dr1 is of another chain.
        Assert.Equal(1 + 4 + 4 + 4, Game.SjItemsValueOnField("vegetable"));
        Game.ItemToInventory(At(4), 0);
        RewardsBox.AddRewardItem("vegetable", 3, FieldGroup.CreateCommon(), -1, restoredItem: false);
        // The box item has order 3, which is the fourth step and worth 8. Board 9, inventory 4 and
        // box 8 would make 21; the stored value is 17, so one vg3 is not counted in it.
        Assert.Equal((1 + 4 + 4, 1 + 4 + 4 + 8), (Game.SjItemsValueOnField("vegetable"), Game.FlashSaleItemValueStored("vegetable")));
        // Orders outside the chain, below or above, must add nothing and must not break the sum.
        Game.gameStateSave.Inventory.AddRange([new() { chainName = "vegetable", order = -1 }, new() { chainName = "vegetable", order = int.MaxValue }]);
        Assert.Equal(1 + 4 + 4 + 8, Game.FlashSaleItemValueStored("vegetable"));
        // Levels in the config count from 1, so level 3 is vg3. An unknown level or chain is
        // logged and left out.
        Assert.Equal(
            ["vg3"],
            Game.ConvertItemsFromConfig([new("vegetable") { level = 3 }, new("vegetable") { level = 99 }, new("none")])
                .Select(static item => item.itemCode));
    }

    static int Coins => CurrencyManager.instance.coinsSystem.balance;

    /// <summary>What the rewards box holds, as codes.</summary>
    IEnumerable<string> Won => RewardsBox.GetMainFieldRewards().items
        .Select(item => Pack.GetItemObject(item.chainName, item.order, false, true)!.GetItemCode());

    Goal Order(string id, params (string Code, int Amount)[] wanted) =>
        new() { id = id, goalTarget = [.. wanted.Select(pair => new GoalTarget(Item(pair.Code), pair.Amount))] };
}
