/*
 * Drives the tutorial that takes the player from the last open order of a level to the next level,
 * in both versions. The tests start the game with Play, bring the level down to one open order
 * with PrepareLastOrder, then follow the hand, with or without a restart in between. AssertIsOver
 * holds the end state they share.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class CompleteLevelTutorialTests : TutorialFixture
{
    [Theory]
    [InlineData("CompleteLevelV2", false)]
    [InlineData("CompleteLevelV2", true)]
    [InlineData("CompleteLevel", false)]
    [InlineData("CompleteLevel", true)]
    public void LeadsFromTheLastOrderToTheNextLevel(string version, bool isListOpen)
    {
        Play(version);
        PrepareLastOrder();
        if (isListOpen)
        {
            Orders.Show();
            Host.Wait(1);
            Host.PressKey(Key.Escape);
            Assert.True(Orders.IsShown, "There is nothing else to do.");
        }

        Assert.Equal(2, Follow());
        AssertIsOver();
    }

    /// <summary>Tapping the customers shows the remaining steps when the tutorial hand doesn't.</summary>
    [Theory]
    [InlineData("CompleteLevelV2", 0)]
    [InlineData("CompleteLevelV2", 1)]
    [InlineData("CompleteLevel", 0)]
    [InlineData("CompleteLevel", 1)]
    public void CanBeLeftAnywhere(string version, int steps)
    {
        Play(version);
        PrepareLastOrder();
        for (; steps > 0; steps--) FollowOnce();
        Restart();
        Play(version);
        // After the restart the hand may not come back. The test then taps the pointer in the
        // orders or, when there is none, the bar's "All clear" node, and goes on from there.
        if (Hand.Start is null)
        {
            Host.Tap(Scene.orders.FtuePointer ?? Scene.orders.Bar.Find("All clear")!);
            Host.Wait(1.5);
        }

        Follow();
        if (Orders.IsShown) Host.Tap(Orders.FtueLevelUpPointer);
        Host.Wait(1);
        AssertIsOver();
    }

    /// <summary>A save from the cloud doesn't bring how far this tutorial was.</summary>
    [Fact]
    public void AVeteranOnANewComputerIsNotTaught()
    {
        StartGame(new() { Level = 12 });
        // The stored progress says 0, yet at level 12 the tutorial must count as completed, so the
        // answer can't rest on this value alone.
        DataStorage.SetInt("ftue_complete_level", 0, true);
        Assert.True(FTUECompleteLevelController.FTUEIsCompleted);
    }

    void AssertIsOver()
    {
        Assert.Equal(2, ProfileStorage.numLevels);
        Assert.True(FTUECompleteLevelController.FTUEIsCompleted);
        Assert.False(Orders.IsShown || FTUEManager.hasActiveFtue);
        Assert.Empty(Errors);
    }

    /// <summary>Only the first customer is left, and what she wants comes out of the rewards box.</summary>
    void PrepareLastOrder()
    {
        foreach (var order in Progress.GameState.CurrentLevel!.goals) order.Completed = order.id != "1/1/1";
        // The flags were changed in the level data of a running game, so the controller and the
        // popup are handed the goals again to show them.
        Scene.goalsController.SetCurrentGoals(Scene.gameState.GetGoals());
        Scene.goalsController.UpdateGoals(true);
        Orders.SetLevel(Progress.GameState.CurrentLevel);
        Host.Drag(this[2, 3].Node, this[2, 4].Node);
        RewardsBox.AddRewardItem("vegetable", 2, FieldGroup.CreateCommon());
        Host.Wait(1);
        Host.Tap(Scene.rewardsBox.Node);
        Host.Wait(1.5);
    }
}
