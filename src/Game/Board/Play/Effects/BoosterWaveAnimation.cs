/*
 * Spreads a light wave from one cell while the items around it punch ring by ring. StartAnimation
 * works out the number of rings, and picture and ring loop both last that number times RingTime,
 * so they stay in step.
 */
namespace Kestova.Game.Board;

/// <summary>The wave that runs over the board from a booster that speeds up everything on it.</summary>
public sealed class BoosterWaveAnimation : Component
{
    const float RingTime = 0.15f;

    /// <param name="onAnimationEnd">Called when the wave has reached the farthest edge.</param>
    public void StartAnimation(Cell?[,] cells, Int2 startCell, Action? onAnimationEnd)
    {
        var (x, y) = startCell;
        // Counts to the farther edge on each axis: on a 7 by 9 board from (2, 3) it is the largest
        // of 3, 6, 2 and 5, so 6 rings in 0.9 seconds.
        var rings = Math.Max(Math.Max(y, cells.GetLength(1) - y), Math.Max(x, cells.GetLength(0) - x));
        if (cells[x, y] is { } start) ShowWave(start, rings);
        var ring = 0;
        Motions.After(RingTime, () => Shake(cells, startCell, ++ring)).Loop(rings).OnDone(() => onAnimationEnd?.Invoke()).Of(Node);
    }

    void ShowWave(Cell start, int rings)
    {
        var picture = new Picture("particles/wave.svg") { Touchable = false, Tint = "#BDE8FF" };
        var wave = new Node("Wave", Layout.Size(3 * start.Node.Width, 3 * start.Node.Width)) { picture };
        Node.Add(wave);
        wave.WorldPosition = start.Node.WorldPosition;
        wave.Scale = default;
        wave.ScaleTo(rings, rings * RingTime).Ease(Ease.Linear).OnDone(wave.Destroy);
        picture.FadeTo(0, rings * RingTime).Ease(Ease.InCirc);
    }

    static void Shake(Cell?[,] cells, Int2 start, int ring)
    {
        foreach (var cell in cells)
        {
            // The larger of the two offsets makes the rings square, so a cell 2 across and 1 down
            // belongs to ring 2.
            if (cell?.item is not { } item || Math.Max(Math.Abs(cell.coordinates.x - start.x), Math.Abs(cell.coordinates.y - start.y)) != ring) continue;
            item.Punch();
        }
    }
}
