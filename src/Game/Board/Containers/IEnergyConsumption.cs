namespace Kestova.Game.Board;

/// <summary>Something that shows whether taps take double energy.</summary>
public interface IEnergyConsumption
{
    void OnEnergyConsumptionChanged(EnergyConsumptionMode mode);
}
