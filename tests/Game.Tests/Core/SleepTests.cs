/*
 * Lets 18 hours pass between two short waits, once by setting the wall clock ahead and once by
 * advancing the time, and checks that energy, a container, a chest and a daily timer all catch up.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

/// <summary>A night in which the window stays open but shows no frame.</summary>
public sealed class SleepTests : PlayingFixture
{
    static readonly TimeSpan night = TimeSpan.FromHours(18);

    public static TheoryData<string, Action<SteppedTime>> Causes => new()
    {
        { "the machine sleeps", static time => time.SetWallClock(time.GetUtcNow() + night) },
        { "the program is stopped", static time => time.Advance(night) },
    };

    [Theory]
    [MemberData(nameof(Causes))]
    public void TheGameCatchesUpOnce(string cause, Action<SteppedTime> sleep)
    {
        Open("fr4 cc1 .");
        var (container, chest, days) = ((ItemContainer)this[0, 0].item!, (ItemFiniteContainer)this[1, 0].item!, 0);
        // Energy is spent, the container emptied and the chest's opening begun, so that each has
        // something to make up during the night.
        CurrencyManager.instance.energySystem.SpendEnergy(99, default, default, default);
        while (container.hasCapacity) container.ReduceContainerCapacity();
        chest.TryOpenChest();
        new IndividualTimer().Init("daily", null, () => days++);
        Host.Wait(5);

        sleep(Host.Time);
        Host.Wait(5);
        // The days are counted from Init on, so 2 is the total for the whole test.
        var stands = (ProfileStorage.numEnergy, container.hasCapacity, chest.openInProgress, days);
        Assert.True(stands == (100, true, false, 2), $"After {cause}: {stands}");
    }
}
