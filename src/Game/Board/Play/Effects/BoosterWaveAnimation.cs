namespace Kestova.Game.Board;

/// <summary>The wave that runs over the board from a booster that speeds up everything on it.</summary>
public sealed class BoosterWaveAnimation : Component
{
    public void StartAnimation(Cell?[,] cells, Int2 startCell, Action? onAnimationEnd) => throw new NotImplementedException();
}
