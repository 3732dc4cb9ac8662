using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>Orders and levels as a finger on the screen of a board meets them.</summary>
public sealed class CustomersTests : PlayingFixture
{
    [Fact]
    public void ATouchServesWhoeverIsReady()
    {
        Begin("vg3 dr2 vg1 L:vg3 .");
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
        Assert.Empty(Errors);
    }

    /// <summary>The customers that can be seen, from left to right.</summary>
    OrderCard[] Customers => [.. Scene.Orders.AllBelow<OrderCard>().Where(static card => card.IsRunning).OrderBy(static card => card.Node.WorldCenter.X)];

    /// <summary>Opens a field, for which the first level has its orders.</summary>
    void Begin(string field)
    {
        Open(field);
        Scene.goalsController.SetCurrentGoals(Scene.gameState.GetGoals());
        Scene.goalsController.UpdateGoals(true);
        Host.Wait(1);
    }
}
