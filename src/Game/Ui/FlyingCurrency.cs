using System.Numerics;
using Kestova.Game.Board;

namespace Kestova.Game.Ui;

/// <summary>Lets what the player has won fly to its counter. As long as there are no counters, everything has landed at once.</summary>
public static class FlyingCurrency
{
    /// <param name="startGlobalPos">In the world.</param>
    /// <param name="customSpr">Flies instead of the currency's own picture.</param>
    /// <param name="delay">Seconds between two of them.</param>
    public static void CreateAndFlyCanvas(ConsumableType type, Vector2 startGlobalPos, Sprite? customSpr, float delay, int count, Action? onAnimationEnd, EnumCurrencySourceType source) =>
        onAnimationEnd?.Invoke();
}
