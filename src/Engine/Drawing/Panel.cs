using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The look of a thick, soft plate: a body that shades from top to bottom, standing on a darker lower edge.</summary>
public sealed record PanelStyle
{
    public required Color Top { get; init; }

    public required Color Bottom { get; init; }

    public Color Border { get; init; } = Color.Clear;

    public float BorderWidth { get; init; }

    public Color Edge { get; init; } = Color.Clear;

    /// <summary>How far the lower edge shows; it belongs to the panel's own height.</summary>
    public float EdgeHeight { get; init; }

    /// <summary>No rounder than half the height.</summary>
    public float Corner { get; init; }

    /// <summary>The corner as a share of the height, for what keeps its shape at any size; it counts where there is no <see cref="Corner"/>.</summary>
    public float Roundness { get; init; }

    /// <summary>The width of the soft shadow; none at 0.</summary>
    public float Shadow { get; init; }

    /// <summary>A light upper rim, as on something glazed.</summary>
    public float Gloss { get; init; }

    /// <summary>How deep it is sunk into what lies around; then <see cref="Edge"/> shows along the upper rim.</summary>
    public float Hollow { get; init; }

    internal float CornerFor(SKRect body) => Math.Min(Corner > 0 ? Corner : Roundness * body.Height, Math.Min(body.Width, body.Height) / 2);
}

public sealed class Panel(PanelStyle style) : Drawing
{
    public PanelStyle Style { get; set => Set(ref field, value); } = style;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var body = new SKRect(0, 0, size.X, size.Y - Style.EdgeHeight);
        var corner = Style.CornerFor(body);
        using var paint = new SKPaint { IsAntialias = true };

        if (Style.Shadow > 0) SoftShadow.Paint(canvas, new(0, 0, size.X, size.Y), corner, Style.Shadow);
        if (Style.EdgeHeight > 0 || Style.Hollow > 0)
        {
            paint.Color = Style.Edge.ToSkia();
            canvas.DrawRoundRect(EdgeFor(size, corner), corner, corner, paint);
            body.Top += Style.Hollow;
        }

        var inner = body;
        inner.Inflate(-Style.BorderWidth, -Style.BorderWidth);
        PaintBody(canvas, paint, inner, Math.Max(0, corner - Style.BorderWidth));
        if (Style.BorderWidth > 0) PaintBorder(canvas, paint, body, corner);
        if (Style.Gloss > 0) PaintGloss(canvas, inner, Math.Max(0, corner - Style.BorderWidth));
    }

    /// <summary>No larger than what shows of it: a dark line would shimmer through around the body.</summary>
    SKRect EdgeFor(Vector2 size, float corner)
    {
        const float hair = 0.75f;
        return Style.Hollow > 0
            ? new(hair, 0, size.X - hair, Math.Min(size.Y - hair, 2 * corner + Style.Hollow))
            : new(hair, Math.Max(Style.EdgeHeight, size.Y - Style.EdgeHeight - 2 * corner), size.X - hair, size.Y);
    }

    void PaintBody(SKCanvas canvas, SKPaint paint, SKRect body, float corner)
    {
        paint.Color = Style.Top.ToSkia();
        using var shade = Style.Top == Style.Bottom ? null : Shade(body.Top, body.Bottom, Style.Top.ToSkia(), Style.Bottom.ToSkia());
        if (shade is not null) paint.Color = SKColors.White;
        paint.Shader = shade;
        canvas.DrawRoundRect(body, corner, corner, paint);
    }

    /// <summary>A line and not a plate under the body: what nobody sees is filled at full cost.</summary>
    void PaintBorder(SKCanvas canvas, SKPaint paint, SKRect body, float corner)
    {
        const float overlap = 1;
        var width = Style.BorderWidth + overlap;
        body.Inflate(-width / 2, -width / 2);
        corner = Math.Max(0, corner - width / 2);
        paint.Shader = null;
        paint.Color = Style.Border.ToSkia();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        canvas.DrawRoundRect(body, corner, corner, paint);
    }

    void PaintGloss(SKCanvas canvas, SKRect body, float corner)
    {
        body.Inflate(-Style.Gloss, -Style.Gloss);
        corner = Math.Max(0, corner - Style.Gloss);
        using var light = Shade(body.Top, body.Top + Math.Max(corner, Style.Gloss), new(255, 255, 255, 130), new(255, 255, 255, 0));
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Style.Gloss, Shader = light };
        canvas.DrawRoundRect(body, corner, corner, paint);
    }

    static SKShader Shade(float top, float bottom, SKColor from, SKColor to) =>
        SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [from, to], SKShaderTileMode.Clamp);
}
