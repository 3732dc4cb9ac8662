using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Fills its node with a plate. Plates of one style and size share one rendering, since painting their shades, rims and
/// shadows anew in every frame costs more than all else on the screen.
/// </summary>
public sealed class Panel(PanelStyle style) : Graphic
{
    /// <summary>A plate that changes its size leaves one rendering after the other behind.</summary>
    const int MostPlates = 500;

    static readonly ConcurrentDictionary<(PanelStyle Style, Vector2 Size), Sprite> plates = new();

    readonly SKPaint flat = new();
    (PanelStyle? Style, Vector2 Size, Sprite Sprite) plate;

    public PanelStyle Style { get; set => Set(ref field, value); } = style;

    protected internal override void Draw(Painter painter)
    {
        if (painter.Size is not { X: > 0, Y: > 0 }) return;
        if (Style.IsFlat) DrawFlat(painter);
        else DrawPlate(painter);
    }

    protected internal override void Destroyed()
    {
        base.Destroyed();
        flat.Dispose();
    }

    void DrawPlate(Painter painter)
    {
        if (!ReferenceEquals(plate.Style, Style) || plate.Size != painter.Size) plate = (Style, painter.Size, PlateFor(painter.Size));
        painter.Draw(plate.Sprite, Style.Area(painter.Size), Veil(painter.Opacity));
    }

    void DrawFlat(Painter painter)
    {
        flat.ColorF = (Style.Top * Tint.WithAlpha(Tint.A * painter.Opacity)).ToSkiaF();
        painter.Canvas.DrawRect(0, 0, painter.Size.X, painter.Size.Y, flat);
    }

    Sprite PlateFor(Vector2 size)
    {
        if (plates.TryGetValue((Style, size), out var known)) return known;
        if (plates.Count >= MostPlates) plates.Clear();
        var (style, area) = (Style, Style.Area(size));
        return plates[(style, size)] = new("panel", new(area.Width, area.Height), canvas =>
        {
            canvas.Translate(-area.Left, -area.Top);
            new Plate(style, size).Paint(canvas);
        });
    }
}
