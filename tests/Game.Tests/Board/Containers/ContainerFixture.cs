using Kestova.Game.Board;

namespace Kestova.Game.Tests;

/// <summary>A board on which the player taps, leaves and comes back.</summary>
public abstract class ContainerFixture : BoardFixture
{
    protected ContainerFixture()
    {
        Remote.Send(("container_speedup_cost_multiplier", "100"));
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        ProfileStorage.numEnergy = 100;
    }

    /// <summary>Selects an item and taps it that many times.</summary>
    protected static void Tap(Item item, int times = 1)
    {
        if (!item.selected) item.Select(true, default);
        for (; times > 0; times--) item.Select(true, default);
    }

    /// <summary>Comes back to the field after the game was closed for so long.</summary>
    protected void Return(double seconds, string field = Season)
    {
        var (width, height) = (Game.cells.GetLength(0), Game.cells.GetLength(1));
        var back = Host.Time.GetUtcNow() + TimeSpan.FromSeconds(seconds);
        Enter();
        Host.Time.SetWallClock(back);
        Load(width, height, field);
    }

    /// <summary>Lets time pass in the longest frames that there are.</summary>
    protected void Wait(double seconds)
    {
        for (var left = seconds * 3 + 1; left > 0; left--)
        {
            Host.Time.Advance(TimeSpan.FromSeconds(1 / 3.0));
            Stage.Frame();
        }
    }
}
