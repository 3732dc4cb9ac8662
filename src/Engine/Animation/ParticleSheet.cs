using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A texture with all pictures of a particle style, so that one call draws all particles. Each picture has a row. Fluttering
/// pictures are pre-squeezed in several columns, since the draw call only rotates and scales uniformly.
/// </summary>
sealed class ParticleSheet
{
    const int Sides = 12;

    /// <summary>Padding that keeps neighbouring cells from bleeding in when filtered.</summary>
    const float Margin = 0.06f;

    readonly Sprite[] pictures;
    readonly Sprite sprite;
    readonly int columns;
    readonly float cell;

    ParticleSheet(ParticleStyle style)
    {
        pictures = [.. style.Pictures.Select(static name => Stage.Current.Pictures[name])];
        columns = style.Flutters ? Sides : 1;
        cell = Math.Max(1, style.Size.Max);
        sprite = new("Particles", new Vector2(columns, pictures.Length) * cell, Paint);
    }

    /// <summary>Styles with the same pictures and size share a sheet, so that a merge doesn't wait for a new one.</summary>
    public static ParticleSheet Of(ParticleStyle style)
    {
        var (known, key) = (Stage.Current.ParticleSheets, (string.Join('|', style.Pictures), style.Flutters, style.Size.Max));
        return known.TryGetValue(key, out var sheet) ? sheet : known[key] = new(style);
    }

    /// <summary>Returns the sheet's image and the rectangle of its first cell, or null until it is rendered.</summary>
    public (SKImage Image, SKRect Cell)? For(Painter painter) =>
        painter.Find(sprite) is var (image, area) ? (image, area with { Size = new(area.Width / columns, area.Height / pictures.Length) }) : null;

    /// <summary>The column for a fluttering picture: 0 is edge-on, 1 face-on.</summary>
    public int ColumnOf(float openness) => (int)(openness * (columns - 1) + 0.5f);

    void Paint(SKCanvas canvas)
    {
        var pixelsPerUnit = canvas.TotalMatrix.ScaleX;
        for (var row = 0; row < pictures.Length; row++)
        {
            using var image = pictures[row].Render(pixelsPerUnit * cell / pictures[row].Size.X);
            for (var column = 0; column < columns; column++)
            {
                var height = cell * (1 - 2 * Margin);
                var width = height * Math.Max(0.16f, columns == 1 ? 1 : column / (columns - 1f));
                var area = SKRect.Create((column + 0.5f) * cell - width / 2, (row + Margin) * cell, width, height);
                canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear));
            }
        }
    }
}
