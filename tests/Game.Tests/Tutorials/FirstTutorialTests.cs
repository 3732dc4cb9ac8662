/*
 * Checks both versions of the first tutorial, from the first merge to the first served orders. The
 * tests start the game with Play and move on with Follow or FollowOnce, while the hand's Start and
 * End tell what is expected of the player. Some of them restart on the kept data to see whether
 * the tutorial begins again or stays away. AssertIsFree is the common check that the game is
 * handed back, and TouchEverythingElse plays a clumsy player before a step.
 */
using System.Text.Json.Nodes;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class FirstTutorialTests : TutorialFixture
{
    [Theory]
    [InlineData("FirstV2", false, "first_v2_steps_step_", "1 2 3 4 5 6 8", "1/1/1")]
    [InlineData("FirstV2", true, "first_v2_steps_step_", "1 2 3 4 5 6 8", "1/1/1")]
    [InlineData("First", false, "firststeps_step_", "1 2 3 4 5 6 7 8 9 10 11 12 13 14", "1/1/1 1/1/2")]
    [InlineData("First", true, "firststeps_step_", "1 2 3 4 5 6 7 8 9 10 11 12 13 14", "1/1/1 1/1/2")]
    public void LeadsFromTheFirstMergeToTheFirstOrders(string version, bool isClumsy, string prefix, string steps, string served)
    {
        Play(version);
        Follow(isClumsy ? TouchEverythingElse : null);
        Assert.Equal(steps.Split(' ').Select(step => prefix + step), Steps);
        // The ids are sorted, so the order in which the goals are listed doesn't matter.
        Assert.Equal(served.Split(' '), Scene.goalsController.CurrentGoals.Where(static order => order.Completed).Select(static order => order.id).Order());
        Assert.Contains("ftue_completed", Reports.Events);
        Assert.Empty(Errors);
        AssertIsFree();

        Restart();
        Play(version);
        AssertIsFree();
    }

    [Theory]
    [InlineData("FirstV2")]
    [InlineData("First")]
    public void BeginsAgainUntilItIsOver(string version)
    {
        Play(version);
        var field = Items;
        // Each pass follows one step more than the last and then restarts: one step, two steps,
        // and so on. As long as the tutorial is active after a restart, the field, energy,
        // inventory and orders must be as at the very beginning. The loop ends once a pass got far
        // enough to complete it.
        for (var steps = 1; FTUEManager.hasActiveFtue; steps++)
        {
            Assert.Equal(field, Items);
            Assert.Equal(0, CurrencyManager.instance.energySystem.currentTime);
            Assert.Empty(Scene.inventorySmall.Items);
            Assert.DoesNotContain(Scene.goalsController.CurrentGoals, static order => order.Completed);
            for (var i = 0; i < steps; i++) FollowOnce();
            Restart();
            Play(version);
        }

        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("FirstV2")]
    [InlineData("First")]
    public void LeavesAloneWhoKnowsTheGame(string version)
    {
        // The other version is completed first, so the one under test finds a player who has
        // already learned the game and must leave the field as it is.
        Play(version is "First" ? "FirstV2" : "First");
        Follow();
        var field = Items;
        Restart();
        Play(version);
        Assert.Equal(field, Items);
        AssertIsFree();
    }

    [Fact]
    public void TwoFreeItemsMergeEitherWay()
    {
        Play("FirstV2");
        var backwards = 0;
        // The limit of 20 ends the loop even if the tutorial never finishes; the checks below then
        // fail instead of the test hanging.
        for (var steps = 0; steps < 20 && FTUEManager.hasActiveFtue; steps++)
        {
            // A selectable target cell means that both items are free, so the drag can go from End
            // to Start. Other steps have to be done as the hand shows.
            if (Hand.End?.Get<Cell>() is { isSelectable: true })
            {
                backwards++;
                Host.Drag(Hand.End, Hand.Start!);
                Host.Wait(1.5);
            }
            else
            {
                FollowOnce();
            }
        }

        Assert.Equal(3, backwards);
        AssertIsFree();
    }

    /// <summary>Fields may come from the network.</summary>
    [Theory]
    [InlineData("FirstV2")]
    [InlineData("First")]
    public void LetsThePlayerGoWhereTheFieldIsNotMadeForIt(string version)
    {
        var seasons = JsonNode.Parse(File.ReadAllText(Path.Combine(Stage.Folders.Content, "seasons", "season-1.json")))!;
        seasons["seasons"]![0]!["field"] = JsonNode.Parse("""
            {
              "size": { "x": 3, "y": 1 },
              "fieldGroup": { "data": { "type": 2 } },
              "tiles": [{ "itemTileData": { "itemCode": "fr1" } }, { "itemTileData": { "itemCode": "fr1" } }, null]
            }
            """);
        // The season has to be sent before Play, which passes the collected values to the game as
        // it starts.
        Send("seasons_config", seasons.ToJsonString());
        Play(version);
        Assert.Contains("The field isn't made for the first tutorial", Assert.Single(Errors), StringComparison.Ordinal);
        AssertIsFree();
    }

    /// <summary>Nothing is locked, hidden or pointed at.</summary>
    void AssertIsFree()
    {
        Assert.True(FTUEFirstController.FTUEIsCompleted);
        Assert.False(FTUEManager.hasActiveFtue || InventorySmallWindow.block);
        Assert.Null(Hand.Start);
        Host.Wait(1);
        foreach (var node in (Node[])[Scene.orders.Bar, Scene.Information, Scene.bottomRow.Node, Scene.inventorySmall.Node])
        {
            // A node without a Group has nothing that could fade or lock it, so null passes too.
            Assert.True(node.Get<Group>() is null or { Opacity: 1, Interactable: true }, node.Path);
        }
    }

    /// <summary>Only the target of the tutorial hand may respond to touches.</summary>
    void TouchEverythingElse()
    {
        if (Orders.IsShown) return;
        // Items is a string and the tuple compares by value, so one comparison at the end covers
        // the whole field and both ends of the hand.
        var before = (Items, Hand.Start, Hand.End);
        var cells = Scene.board.GetCells().Cast<Cell?>().Select(static cell => cell?.Node);
        foreach (var node in (Node?[])[.. cells, Scene.rewardsBox.Node, Scene.inventorySmall.Node])
        {
            if (node is not null && node != Hand.Start) Host.Tap(node);
        }

        // A selectable target is left out, because dragging it onto the start is a valid merge and
        // would complete the step.
        if (Hand.End is { } end && end.Get<Cell>() is not { isSelectable: true }) Host.Drag(end, Hand.Start!);
        Host.Drag(Hand.Start!, this[0, 0].Node);
        // Skipped when the hand itself points to the inventory, since this drag would then be the
        // right move.
        if (Hand.End != Scene.inventorySmall.GetFtuePointer()) Host.Drag(Hand.Start!, Scene.inventorySmall.Node);
        Host.PressKey(Key.Escape);
        Host.Wait(0.5);
        Assert.Equal(before, (Items, Hand.Start, Hand.End));
    }
}
