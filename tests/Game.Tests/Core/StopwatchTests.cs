/*
 * Checks that a Stopwatch sums its running time under a stored key, and that instances are shared
 * by id.
 */
namespace Kestova.Game.Tests;

public sealed class StopwatchTests() : GameFixture(keepsData: true)
{
    [Fact]
    public void AddsUpTheTimeOfAllRuns()
    {
        var stopwatch = Stopwatch.GetStopwatchById("field");
        stopwatch.Start();
        stopwatch.Start();
        // The first run counts 2 seconds despite the double Start. The hour away, the second
        // before the next Start and the one after Stop add nothing, so the sum is 3.
        Host.Wait(2);
        Restart(TimeSpan.FromHours(1));

        stopwatch = Stopwatch.GetStopwatchById("field");
        Assert.Equal(2, stopwatch.seconds, 0.1);
        Host.Wait(1);
        stopwatch.Start();
        Host.Wait(1);
        stopwatch.Stop();
        Host.Wait(1);
        Assert.Equal(3, DataStorage.GetFloat("Stopwatch:field", false, 0), 0.1);
        Assert.Same(stopwatch, Stopwatch.GetStopwatchById("field"));
    }

    [Fact]
    public void AClearedOneLeavesItsSuccessorAlone()
    {
        var old = Stopwatch.GetStopwatchById("field");
        old.Start();
        Host.Wait(5);
        old.Clear();
        Assert.Equal(0, Stopwatch.GetStopwatchById("field").seconds);

        Host.Wait(1);
        // The pause gives the cleared stopwatch an occasion to save. Its 5 seconds must not land
        // under the key its successor now uses.
        Stage.Application.Pause(true);
        Assert.Equal(0, DataStorage.GetFloat("Stopwatch:field", false, 0));
    }

    [Fact]
    public void QuestsHaveTheirOwn()
    {
        Stopwatch.GetStopwatchById(new QuestIdentifier { configVersion = "3.4", questStrID = "12" })!.Reset();
        Assert.True(DataStorage.HasKey("Stopwatch:q:3.412"));
        Assert.Null(Stopwatch.GetStopwatchById((QuestIdentifier?)null));
        Assert.Equal(["GetStopwatchById. QuestIdentifier is null"], Errors);
    }
}
