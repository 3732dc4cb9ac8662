using System.Numerics;
using SkiaSharp;

namespace Kestova.Game.Progress;

/// <summary>The geometry of a jigsaw puzzle. Pieces are numbered row by row from the top left.</summary>
sealed class Jigsaw
{
    public const int Count = Side * Side;

    const int Side = 6;

    /// <summary>The outline of the knob of a piece, from the middle of its edge: along the edge, and out of the piece.</summary>
    static readonly Vector2[] knob = [new(0, -0.1f), new(-0.1f, 0.1f), new(-0.2f, 0.3f), new(0.2f, 0.3f), new(0.1f, 0.1f), new(0, -0.1f)];

    public Jigsaw(Vector2 size)
    {
        Cell = size / Side;
        var across = Cuts(static (row, column) => new(column, row), Vector2.UnitX);
        var down = Cuts(static (column, row) => new(column, row), Vector2.UnitY);
        for (var piece = 0; piece < Count; piece++)
        {
            var (row, column) = Math.DivRem(piece, Side);
            Pieces[piece] = Join(across[row, column], down[column + 1, row], [.. across[row + 1, column].Reverse()], [.. down[column, row].Reverse()]);
            Middles[piece] = (new Vector2(column, row) + new Vector2(0.5f)) * Cell;
        }

        using var seams = new SKPathBuilder();
        for (var line = 1; line < Side; line++)
        {
            for (var step = 0; step < Side; step++)
            {
                Draw(seams, across[line, step], isStart: true);
                Draw(seams, down[line, step], isStart: true);
            }
        }

        Seams = seams.Detach();
    }

    /// <summary>The size of a piece without its knobs.</summary>
    public Vector2 Cell { get; }

    public SKPath[] Pieces { get; } = new SKPath[Count];

    public Vector2[] Middles { get; } = new Vector2[Count];

    /// <summary>Everything between the pieces.</summary>
    public SKPath Seams { get; }

    /// <summary>The cuts along each line of the grid. Those at the rim are straight.</summary>
    /// <param name="corner">The corner at which a cut begins.</param>
    Vector2[,][] Cuts(Func<int, int, Vector2> corner, Vector2 edge)
    {
        var cuts = new Vector2[Side + 1, Side][];
        for (var line = 0; line <= Side; line++)
        {
            for (var step = 0; step < Side; step++)
            {
                var side = line is 0 or Side ? 0 : (line + step) % 2 == 0 ? 1 : -1;
                cuts[line, step] = Cut(corner(line, step) * Cell, edge * Cell, side);
            }
        }

        return cuts;
    }

    /// <summary>A start and three curves of three points each. Knobs are equally large on long and short edges.</summary>
    /// <param name="side">To which side the knob goes; 0 for none.</param>
    Vector2[] Cut(Vector2 start, Vector2 edge, int side)
    {
        var along = Vector2.Normalize(edge);
        var unit = Math.Min(Cell.X, Cell.Y);
        var outwards = new Vector2(along.Y, -along.X) * side;
        var middle = start + edge / 2;
        return [start, start + edge * 0.2f, .. knob.Select(point => middle + (along * point.X + outwards * point.Y) * unit), start + edge * 0.8f, start + edge];
    }

    static SKPath Join(params Vector2[][] cuts)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < cuts.Length; i++) Draw(outline, cuts[i], isStart: i == 0);
        outline.Close();
        return outline.Detach();
    }

    static void Draw(SKPathBuilder path, Vector2[] cut, bool isStart)
    {
        if (isStart) path.MoveTo(cut[0].X, cut[0].Y);
        for (var i = 1; i < cut.Length; i += 3) path.CubicTo(cut[i].X, cut[i].Y, cut[i + 1].X, cut[i + 1].Y, cut[i + 2].X, cut[i + 2].Y);
    }
}
