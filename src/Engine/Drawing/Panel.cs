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

    /// <summary>The width of the soft shadow; none at 0.</summary>
    public float Shadow { get; init; }

    /// <summary>A light upper rim, as on something glazed.</summary>
    public float Gloss { get; init; }
}

public sealed class Panel(PanelStyle style) : Drawing
{
    public PanelStyle Style { get; set => Set(ref field, value); } = style;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var body = new SKRect(0, 0, size.X, size.Y - Style.EdgeHeight);
        var corner = Math.Min(Style.Corner, Math.Min(body.Width, body.Height) / 2);
        using var paint = new SKPaint { IsAntialias = true };

        if (Style.Shadow > 0)
        {
            paint.Color = new(60, 30, 0, 70);
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Style.Shadow / 2);
            paint.MaskFilter = blur;
            canvas.DrawRoundRect(new(0, Style.Shadow / 2, size.X, size.Y + Style.Shadow / 2), corner, corner, paint);
            paint.MaskFilter = null;
        }

        if (Style.EdgeHeight > 0)
        {
            paint.Color = Style.Edge.ToSkia();
            canvas.DrawRoundRect(new(0, Math.Min(corner, Style.EdgeHeight), size.X, size.Y), corner, corner, paint);
        }

        if (Style.BorderWidth > 0)
        {
            paint.Color = Style.Border.ToSkia();
            canvas.DrawRoundRect(body, corner, corner, paint);
            body.Inflate(-Style.BorderWidth, -Style.BorderWidth);
            corner = Math.Max(0, corner - Style.BorderWidth);
        }

        paint.Color = SKColors.White;
        using var shade = SKShader.CreateLinearGradient(new(0, body.Top), new(0, body.Bottom), [Style.Top.ToSkia(), Style.Bottom.ToSkia()], SKShaderTileMode.Clamp);
        paint.Shader = shade;
        canvas.DrawRoundRect(body, corner, corner, paint);
        if (Style.Gloss > 0) PaintGloss(canvas, body, corner);
    }

    void PaintGloss(SKCanvas canvas, SKRect body, float corner)
    {
        body.Inflate(-Style.Gloss, -Style.Gloss);
        body.Bottom = body.Top + Math.Max(0, corner - Style.Gloss) * 2;
        using var light = SKShader.CreateLinearGradient(new(0, body.Top), new(0, body.MidY), [new(255, 255, 255, 110), new(255, 255, 255, 0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Style.Gloss, Shader = light };
        canvas.DrawRoundRect(body, corner - Style.Gloss, corner - Style.Gloss, paint);
    }
}
