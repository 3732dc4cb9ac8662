namespace Kestova.Game.Tutorials;

/// <summary>Explains doubled energy. Without it, the switch explains itself.</summary>
public static class FTUEEnergyConsumption
{
    public static bool completed => true;

    /// <summary>Begins if it is due, and returns whether it did.</summary>
    public static bool TryActivate() => false;
}
