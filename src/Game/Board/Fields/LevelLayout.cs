/*
 * Reduces a field to a grid of booleans, taken from a level's tiles, a field's tiles or saved
 * text. Each public constructor hands Fill a test by cell index, and Fill numbers the cells row by
 * row. ToString walks the same numbering, so its text can be read back into an equal grid.
 */
using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>Where a field has cells and where it has holes.</summary>
public sealed class LevelLayout
{
    const char Solid = '1';
    const char Hole = '0';

    public LevelLayout(LevelObject level) : this(level.width, level.height, index => !level.tiles[index].isHole) { }

    /// <summary>
    /// A null tile does not match the pattern, so it counts as a cell.
    /// </summary>
    public LevelLayout(FieldData field) : this(field.size.x, field.size.y, index => field.tiles[index] is not { isHole: true }) { }

    /// <summary>Reads what <see cref="ToString"/> wrote.</summary>
    public LevelLayout(string text)
    {
        // Signs and spaces in the sizes are rejected, and the product is computed as a long so
        // that huge sizes cannot overflow into the length of a short text.
        if (text.Split(';', StringSplitOptions.RemoveEmptyEntries) is not [var columns, var rows, var cells]
            || !int.TryParse(columns, NumberStyles.None, CultureInfo.InvariantCulture, out var width)
            || !int.TryParse(rows, NumberStyles.None, CultureInfo.InvariantCulture, out var height)
            || cells.Length != (long)width * height)
        {
            throw new ParsingException($"'{text}' is no layout of a field.");
        }

        layout = Fill(width, height, index => cells[index] == Solid);
    }

    LevelLayout(int width, int height, Func<int, bool> isSolid) => layout = Fill(width, height, isSolid);

    /// <summary>By column and row; true where there is a cell.</summary>
    public bool[,] layout { get; }

    public int width => layout.GetLength(0);

    public int height => layout.GetLength(1);

    public bool IsSolid(int x, int y) => x >= 0 && x < width && y >= 0 && y < height && layout[x, y];

    /// <summary>Width, height, and the cells row by row, such as 3;2;110111. Saves hold this.</summary>
    public override string ToString()
    {
        var cells = string.Create(width * height, this, static (text, field) =>
        {
            // Reverses the index used in Fill: with width 3, index 5 is column 5 % 3 = 2 and row 5
            // / 3 = 1.
            for (var i = 0; i < text.Length; i++) text[i] = field.layout[i % field.width, i / field.width] ? Solid : Hole;
        });
        return string.Create(CultureInfo.InvariantCulture, $"{width};{height};{cells}");
    }

    static bool[,] Fill(int width, int height, Func<int, bool> isSolid)
    {
        var layout = new bool[width, height];
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++) layout[x, y] = isSolid(x + width * y);
        }

        return layout;
    }
}
