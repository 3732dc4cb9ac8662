using Kestova.Game.App;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class CompleteLevelTutorialTests : TutorialFixture
{
    public CompleteLevelTutorialTests() => DataStorage.SetInt("first_v2_completed", 1, false);

    [Fact]
    public void LeadsFromTheLastOrderToTheNextLevel()
    {
        Play();
        PrepareLastOrder();
        Assert.Equal(LockUIFlags.All & ~LockUIFlags.GoalsSmallWindow, Locked);

        FollowOnce();
        Assert.True(Orders.CanFinishLevel);
        Assert.False(Orders.TryHide(), "There is nothing else to do.");

        FollowOnce();
        Assert.Equal(2, ProfileStorage.numLevels);
        Assert.True(FTUECompleteLevelController.FTUEIsCompleted);
        Assert.False(Orders.IsShown);
        Assert.Null(Tutorials.Hand.Start);
        Assert.Equal(LockUIFlags.None, Locked);
        Assert.Empty(Errors);
    }

    [Fact]
    public void LeadsThroughTheListOfOrders()
    {
        Play();
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.mainMenu);
        PrepareLastOrder();
        Assert.False(FTUEManager.hasActiveFtue, "The board is out of sight.");

        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
        Orders.Show();
        Host.Wait(1);
        Follow();
        Assert.Equal(2, ProfileStorage.numLevels);
        Assert.Equal(LockUIFlags.None, Locked);
    }

    void PrepareLastOrder()
    {
        var orders = Scene.goalsController;
        foreach (var order in orders.CurrentGoals[1..]) order.Completed = true;
        orders.CurrentGoals[0].goalTarget.ForEach(static target => target.targetAmount = 0);
        orders.UpdateGoals(true);
        Host.Wait(1);
    }
}
