/*
 * Draws a panel by one of three routes, chosen at each draw: a plain rectangle, an image rendered
 * for that draw alone while the size changes, or a kept sprite. Both image routes use Make, whose
 * callback leaves the painting to PanelPainter. Small sprites sit in a static dictionary shared by
 * panels of equal style and size; a larger one stays with its panel.
 */
using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Fills its node with a rounded panel. The result is cached while the size is stable, since gradients and shadows are
/// expensive.
/// </summary>
public sealed class Panel(PanelStyle style) : Graphic
{
    /// <summary>Panels up to this size share one sprite per style and size, such as board cells and list buttons.</summary>
    const float LargestShared = 400;

    const int MaxShared = 200;

    static readonly ConcurrentDictionary<(PanelStyle Style, Vector2 Size), Sprite> shared = new();

    readonly SKPaint flat = new();
    Sprite? sprite;
    (PanelStyle Style, Vector2 Size) spriteFor;
    Vector2 lastSize;

    public PanelStyle Style { get; set => Set(ref field, value); } = style;

    protected internal override void Draw(Painter painter)
    {
        var size = painter.Size + new Vector2(2 * painter.Bleed, 0);
        if (size is not { X: > 0, Y: > 0 }) return;
        // The first draw has no earlier size and isn't resizing; after a change, the second draw
        // at the same size builds the kept sprite.
        var isResizing = lastSize != default && lastSize != size;
        lastSize = size;
        var area = Style.Area(size);
        area.Offset(-painter.Bleed, 0);
        if (Style.IsFlat) DrawFlat(painter, size);
        else if (isResizing) DrawUncached(painter, size, area);
        else painter.Draw(SpriteFor(size), area, TintPaint(painter.Opacity));
    }

    protected internal override void Destroyed()
    {
        base.Destroyed();
        flat.Dispose();
    }

    void DrawFlat(Painter painter, Vector2 size)
    {
        flat.ColorF = (Style.Top * Tint.WithAlpha(Tint.A * painter.Opacity)).ToSkiaF();
        painter.Canvas.DrawRect(-painter.Bleed, 0, size.X, size.Y, flat);
    }

    /// <summary>
    /// Bypasses the dictionary, which would otherwise gain an entry for each small size passed
    /// through.
    /// </summary>
    void DrawUncached(Painter painter, Vector2 size, SKRect area)
    {
        using var image = Make(Style, size).Render(painter.PixelsPerUnit);
        painter.Draw(image, area, TintPaint(painter.Opacity));
    }

    Sprite SpriteFor(Vector2 size)
    {
        // Comparing references is cheap; an equal but separate style goes on to Share, whose key
        // compares by value.
        if (sprite is not null && ReferenceEquals(spriteFor.Style, Style) && spriteFor.Size == size) return sprite;
        spriteFor = (Style, size);
        return sprite = IsShared(size) ? Share(Style, size) : Make(Style, size);
    }

    static bool IsShared(Vector2 size) => Math.Max(size.X, size.Y) <= LargestShared;

    static Sprite Share(PanelStyle style, Vector2 size)
    {
        if (shared.Count >= MaxShared) shared.Clear();
        return shared.GetOrAdd((style, size), static key => Make(key.Style, key.Size));
    }

    static Sprite Make(PanelStyle style, Vector2 size)
    {
        var area = style.Area(size);
        return new("panel", new(area.Width, area.Height), canvas =>
        {
            // Moves the panel's origin in by the margin, such as to (22, 22) for a shadow of 10
            // with rounded corners.
            canvas.Translate(-area.Left, -area.Top);
            new PanelPainter(style, size).Paint(canvas);
        })
        {
            InStrips = true,
        };
    }
}
