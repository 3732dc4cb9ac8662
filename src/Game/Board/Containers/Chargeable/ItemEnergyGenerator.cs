namespace Kestova.Game.Board;

/// <summary>Gives energy once it is filled.</summary>
public sealed class ItemEnergyGenerator : ItemChargeableContainer
{
    /// <summary>Ends a cooldown at once, for nothing.</summary>
    public void ForceRecharge() => throw new NotImplementedException();
}
