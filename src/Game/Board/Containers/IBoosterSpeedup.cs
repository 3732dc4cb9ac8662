namespace Kestova.Game.Board;

/// <summary>A container whose waits a booster can shorten.</summary>
public interface IBoosterSpeedup
{
    bool CanBoost();

    /// <summary>Shortens the timer and pauses it during the booster's animation.</summary>
    void UpdateAndPauseChargesTimers(float boostSeconds);

    /// <param name="silent">Without the sound of the clock.</param>
    void UnpauseChargeTimers(bool silent);
}
