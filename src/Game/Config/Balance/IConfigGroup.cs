namespace Kestova.Game.Config;

/// <summary>A part of the balance that is applied as a whole.</summary>
public interface IConfigGroup
{
    bool TryApply(out string errorMessage);
}
