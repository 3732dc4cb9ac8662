/*
 * Paints a field's frame and cells into one sprite. Draw sizes the picture with a margin on all
 * sides, and Paint shifts the canvas by that margin, so all later drawing uses field coordinates
 * with the first cell's corner at zero. The frame goes first because the cells lie on top of it.
 * Both frame shapes come from Outline, which merges enlarged cell squares, so holes and uneven
 * edges need no special handling.
 */
using System.Numerics;
using Kestova.Game.Ui;
using SkiaSharp;

namespace Kestova.Game.Board;

/// <summary>
/// Draws the board's frame, which follows the field's holes, and all cells. One picture costs a tenth of drawing them separately.
/// </summary>
static class BoardGround
{
    const float Side = GameBoardConstructor.CELL_SIZE_INITIAL;

    /// <summary>How far the frame extends beyond the cells.</summary>
    const float Frame = 26;

    /// <summary>The margin on each side of a cell.</summary>
    const float Gap = 4;

    /// <summary>
    /// The frame's sizes and colors come from here, and Margin depends on them too, so a larger
    /// edge or shadow also enlarges the picture.
    /// </summary>
    static readonly PanelStyle style = Surfaces.Board;

    /// <summary>Room around the field for the frame and its shadow.</summary>
    static float Margin => Frame + style.EdgeHeight + 2 * style.Shadow;

    /// <summary>Draws the ground with the field centered in the picture.</summary>
    public static Sprite Draw(LevelLayout field) =>
        new("board", new Vector2(field.width, field.height) * Side + new Vector2(2 * Margin), canvas => Paint(canvas, field));

    static void Paint(SKCanvas canvas, LevelLayout field)
    {
        canvas.Translate(Margin, Margin);
        PaintFrame(canvas, field);
        using var paint = new SKPaint { IsAntialias = true };
        for (var y = 0; y < field.height; y++)
        {
            for (var x = 0; x < field.width; x++)
            {
                if (field.IsSolid(x, y)) PaintCell(canvas, paint, x, y);
            }
        }
    }

    /// <summary>
    /// Paints from back to front: shadow, lower edge, border, then the shaded surface. Each layer
    /// leaves part of the previous one visible.
    /// </summary>
    static void PaintFrame(SKCanvas canvas, LevelLayout field)
    {
        using var outer = Outline(field, Frame);
        using var inner = Outline(field, Frame - style.BorderWidth);
        using var round = SKPathEffect.CreateCorner(style.Corner);
        // The inner corner is smaller by the border's width, so the border stays evenly wide
        // around the bends.
        using var innerRound = SKPathEffect.CreateCorner(style.Corner - style.BorderWidth);
        using var paint = new SKPaint { IsAntialias = true, PathEffect = round };

        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.Shadow / 2))
        {
            paint.MaskFilter = blur;
            paint.Color = new(70, 35, 5, 90);
            DrawLower(style.EdgeHeight + style.Shadow / 2);
            // The paint is shared, so the blur must go before the sharp layers are drawn.
            paint.MaskFilter = null;
        }

        paint.Color = style.Edge.ToSkia();
        DrawLower(style.EdgeHeight);
        paint.Color = style.Border.ToSkia();
        canvas.DrawPath(outer, paint);

        SKColor[] colors = [style.Top.ToSkia(), style.Bottom.ToSkia()];
        using var shade = SKShader.CreateLinearGradient(new(0, 0), new(0, field.height * Side), colors, SKShaderTileMode.Clamp);
        // A shader replaces the paint's color but still uses its alpha, so an opaque color is set
        // first.
        paint.Color = SKColors.White;
        paint.Shader = shade;
        paint.PathEffect = innerRound;
        canvas.DrawPath(inner, paint);

        // Draws the outer shape with whatever the paint holds at that moment, shifted down; the
        // saved canvas state keeps the shift from reaching later layers.
        void DrawLower(float distance)
        {
            canvas.Save();
            canvas.Translate(0, distance);
            canvas.DrawPath(outer, paint);
            canvas.Restore();
        }
    }

    static void PaintCell(SKCanvas canvas, SKPaint paint, int x, int y)
    {
        // The parity of column plus row gives a checkerboard: 0;0 is dark, 1;0 is light, 1;1 is
        // dark again.
        var cell = (x + y) % 2 == 0 ? Surfaces.DarkCell : Surfaces.LightCell;
        var area = SKRect.Create(x * Side + Gap, y * Side + Gap, Side - 2 * Gap, Side - 2 * Gap);
        paint.Color = cell.Edge.ToSkia();
        canvas.DrawRoundRect(area, cell.Corner, cell.Corner, paint);
        // Moving only the top edge shortens the rectangle, so a strip of the edge color stays
        // visible above it and the cell looks sunken.
        area.Top += cell.Hollow;
        paint.Color = cell.Top.ToSkia();
        canvas.DrawRoundRect(area, cell.Corner, cell.Corner, paint);
    }

    /// <summary>The outline of all cells, expanded by that distance.</summary>
    static SKPath Outline(LevelLayout field, float distance)
    {
        using var area = new SKRegion();
        for (var y = 0; y < field.height; y++)
        {
            for (var x = 0; x < field.width; x++)
            {
                if (!field.IsSolid(x, y)) continue;
                var cell = SKRect.Create(x * Side, y * Side, Side, Side);
                // Enlarged neighbors overlap and the union fuses them. A hole shrinks from all
                // sides: with a distance of 26, a single missing cell of 160 leaves an opening of
                // 108.
                cell.Inflate(distance, distance);
                // Regions work in whole pixels, hence the rounding.
                area.Op(SKRectI.Round(cell), SKRegionOperation.Union);
            }
        }

        return area.GetBoundaryPath();
    }
}
