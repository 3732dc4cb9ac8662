using Kestova.Game.App;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class FirstTutorialTests : TutorialFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LeadsFromTheFirstMergeToTheFirstOrder(bool isClumsy)
    {
        Play();
        Assert.True(FTUEManager.hasActiveFtue);
        Assert.Equal(LockUIFlags.All, Locked);
        Follow(isClumsy ? TouchEverythingElse : null);

        Assert.True(Scene.goalsController.CurrentGoals.Find(static order => order.id == "1/1/1")!.Completed);
        Assert.True(FTUEFirstController.FTUEIsCompleted);
        Assert.False(FTUEManager.hasActiveFtue);
        Assert.Equal(LockUIFlags.None, Locked);
        Assert.Equal([1, 2, 3, 4, 5, 6, 8], Steps.Select(static step => int.Parse($"{step}"["first_v2_steps_step_".Length..])));
        Assert.Contains("ftue_completed", Reports.Events);
        Assert.Empty(Errors);

        Drag(this[3, 4], this[2, 4]);
        Assert.Equal("dr1", this[2, 4].item!.GetItemCode());
    }

    [Fact]
    public void BeginsAgainUntilItIsOver()
    {
        Play();
        FollowOnce();
        Restart();
        Start();
        SetUpTutorials();
        Assert.True(FTUEFirstController.CanStartForced());
        Assert.True(FTUEFirstController.CanOpenGamefield());
        Assert.Equal(LockUIFlags.All, Locked);
    }

    [Fact]
    public void LeavesAloneWhoKnowsTheGame()
    {
        ProfileStorage.numLevels = 2;
        Play();
        Assert.False(FTUEFirstController.CanStartForced());
        Assert.False(FTUEFirstController.CanOpenGamefield());
        Assert.Null(Tutorials.Hand.Start);
        Assert.Equal(LockUIFlags.None, Locked);
    }

    /// <summary>Fields may come from the network.</summary>
    [Fact]
    public void LetsThePlayerGoWhereTheFieldIsNotMadeForIt()
    {
        Play(() => Open("fr1 fr1 ."));
        Assert.Contains("The field isn't made for the first tutorial", Assert.Single(Errors), StringComparison.Ordinal);
        Assert.True(FTUEFirstController.FTUEIsCompleted);
        Assert.Equal(LockUIFlags.None, Locked);
    }

    /// <summary>Nothing but what the hand shows may have an effect.</summary>
    void TouchEverythingElse()
    {
        var before = Items;
        var (start, end) = (Tutorials.Hand.Start!, Tutorials.Hand.End);
        foreach (var cell in Board.GetCells())
        {
            if (cell!.Node != start) Host.Tap(cell.Node);
        }

        if (end is not null) Host.Drag(end, start);
        Host.Drag(start, this[0, 0].Node);
        Host.Drag(start, Scene.inventorySmall.Node);
        Host.Wait(0.5);
        Assert.Equal(before, Items);
    }
}
