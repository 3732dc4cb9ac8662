/*
 * Paints a panel's layers back to front: shadow, edge, body, border and gloss, skipping those the
 * style leaves at zero. Paint works out the rectangles and corner radius once and hands them to
 * the helpers. Edge, body and border share one SKPaint, which the border switches to stroking, so
 * it has to come after the two fills.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Paints one panel, from the shadow up to the gloss.</summary>
readonly struct PanelPainter(PanelStyle style, Vector2 size)
{
    public void Paint(SKCanvas canvas)
    {
        var body = new SKRect(0, 0, size.X, size.Y - style.EdgeHeight);
        var corner = style.CornerFor(body);
        using var paint = new SKPaint { IsAntialias = true };

        if (style.Shadow > 0) PaintShadow(canvas, corner);
        if (style.EdgeHeight > 0 || style.Hollow > 0)
        {
            paint.Color = style.Edge.ToSkia();
            canvas.DrawRoundRect(EdgeFor(corner), corner, corner, paint);
            // Only the top moves, so a hollow of 6 makes the body 6 shorter and bares the edge
            // above it.
            body.Top += style.Hollow;
        }

        var inner = body;
        inner.Inflate(-style.BorderWidth, -style.BorderWidth);
        PaintBody(canvas, paint, inner, Math.Max(0, corner - style.BorderWidth));
        if (style.BorderWidth > 0) PaintBorder(canvas, paint, body, corner);
        if (style.Gloss > 0) PaintGloss(canvas, inner, Math.Max(0, corner - style.BorderWidth));
    }

    void PaintShadow(SKCanvas canvas, float corner)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.Shadow / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = new(70, 35, 5, 90), MaskFilter = blur };
        // A shadow of 8 blurs with a sigma of 4 and sits 4 lower; PanelStyle.Area must leave room
        // for both.
        canvas.DrawRoundRect(SKRect.Create(0, style.Shadow / 2, size.X, size.Y), corner, corner, paint);
    }

    /// <summary>Covers only the visible part of the edge; a full-size one would show as a dark fringe around the body.</summary>
    SKRect EdgeFor(float corner)
    {
        const float hair = 0.75f;
        // With height 60, edge height 6 and corner 10, the edge spans 34 to 60. Its rounded top
        // then hides behind the straight sides of the body, which ends at 54.
        return style.Hollow > 0
            ? new(hair, 0, size.X - hair, Math.Min(size.Y - hair, 2 * corner + style.Hollow))
            : new(hair, Math.Max(style.EdgeHeight, size.Y - style.EdgeHeight - 2 * corner), size.X - hair, size.Y);
    }

    void PaintBody(SKCanvas canvas, SKPaint paint, SKRect body, float corner)
    {
        paint.Color = style.Top.ToSkia();
        using var shade = style.Top == style.Bottom ? null : Shade(body.Top, body.Bottom, style.Top.ToSkia(), style.Bottom.ToSkia());
        // Skia multiplies a shader by the paint's alpha, so a translucent top colour would fade
        // the gradient twice.
        if (shade is not null) paint.Color = SKColors.White;
        paint.Shader = shade;
        canvas.DrawRoundRect(body, corner, corner, paint);
    }

    /// <summary>Strokes the border instead of filling a shape under the body, to avoid overdraw.</summary>
    void PaintBorder(SKCanvas canvas, SKPaint paint, SKRect body, float corner)
    {
        const float overlap = 1;
        // A border of 3 gives a stroke of 4 centred 2 inside the rim; its last unit overlaps the
        // body, so no gap shows.
        var width = style.BorderWidth + overlap;
        body.Inflate(-width / 2, -width / 2);
        corner = Math.Max(0, corner - width / 2);
        paint.Shader = null;
        paint.Color = style.Border.ToSkia();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        canvas.DrawRoundRect(body, corner, corner, paint);
    }

    void PaintGloss(SKCanvas canvas, SKRect body, float corner)
    {
        body.Inflate(-style.Gloss, -style.Gloss);
        corner = Math.Max(0, corner - style.Gloss);
        // Fades out over the corner's height, or the gloss width if larger; clamping keeps the
        // rest of the outline transparent.
        using var light = Shade(body.Top, body.Top + Math.Max(corner, style.Gloss), new(255, 255, 255, 130), new(255, 255, 255, 0));
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = style.Gloss, Shader = light };
        canvas.DrawRoundRect(body, corner, corner, paint);
    }

    static SKShader Shade(float top, float bottom, SKColor from, SKColor to) =>
        SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [from, to], SKShaderTileMode.Clamp);
}
