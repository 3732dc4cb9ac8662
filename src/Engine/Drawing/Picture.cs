using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

public enum FitMode
{
    /// <summary>Fits inside the node and keeps the aspect ratio.</summary>
    Inside,

    /// <summary>As small as covers the node, in its own shape; the rest is cut off. It fills the screen's margins with mirror images.</summary>
    Cover,

    Stretch,
}

public enum FillDirection
{
    Right,
    Up,

    /// <summary>Radial, clockwise from the top.</summary>
    Around,
}

/// <summary>Shows a sprite in its node's rectangle.</summary>
public sealed class Picture : Graphic, IMeasured
{
    Sprite? sector;
    (Sprite Whole, float Fill) sectorFor;

    public Picture(Sprite? sprite) => Sprite = sprite;

    /// <summary>Takes a sprite by its name; a missing one shows a placeholder.</summary>
    public Picture(string name) : this(Stage.Current.Pictures[name]) { }

    /// <summary>The sprite shown unless <see cref="Override"/> is set.</summary>
    public Sprite? Sprite { get; set => SetSprite(ref field, value); }

    /// <summary>Shown instead of <see cref="Sprite"/> while it is not null.</summary>
    public Sprite? Override { get; set => SetSprite(ref field, value); }

    /// <summary>Ignored for a sprite with a border, which always stretches.</summary>
    public FitMode FitMode { get; set => Set(ref field, value); }

    /// <summary>The visible fraction of the sprite, from 0 to 1.</summary>
    public float Fill { get; set => Set(ref field, value); } = 1;

    public FillDirection FillDirection { get; set => Set(ref field, value); }

    Sprite? Shown => Override ?? Sprite;

    /// <summary>Gives the node the sprite's own size, times a factor.</summary>
    public void SetNativeSize(float factor = 1)
    {
        if (Shown is { } sprite) Node.Size = sprite.Size * factor;
    }

    Vector2 IMeasured.Measure(float width) => Shown?.Size ?? Vector2.Zero;

    protected internal override void Draw(Painter painter)
    {
        if (Shown is not { } sprite || Fill <= 0) return;
        var area = new SKRect(0, 0, painter.Size.X, painter.Size.Y);
        var canvas = painter.Canvas;
        if (FitMode == FitMode.Cover && painter.Bleed > 0) DrawMirrored(painter, sprite, area);
        canvas.Save();
        if (FitMode == FitMode.Cover) canvas.ClipRect(area);
        if (Fill < 1 && FillDirection is FillDirection.Around) sprite = SectorOf(sprite);
        else if (Fill < 1)
        {
            canvas.ClipRect(FillDirection is FillDirection.Right
                ? area with { Right = area.Right * Fill }
                : area with { Top = area.Bottom * (1 - Fill) });
        }

        if (sprite.Border == default) painter.Draw(sprite, BoundsFor(sprite, area), TintPaint(painter.Opacity));
        else painter.DrawStretched(sprite, area, TintPaint(painter.Opacity));
        canvas.Restore();
    }

    /// <summary>Copies at both sides, mirrored in turn so that their edges meet. They share the pixels of the one in the middle.</summary>
    void DrawMirrored(Painter painter, Sprite sprite, SKRect area)
    {
        var canvas = painter.Canvas;
        var step = area.Width - 1 / painter.Scale; // A pixel of overlap hides the seam.
        var copies = (int)MathF.Ceiling(painter.Bleed / step);
        for (var copy = -copies; copy <= copies; copy++)
        {
            if (copy == 0) continue;
            canvas.Save();
            canvas.ClipRect(SKRect.Inflate(area, painter.Bleed, 0));
            canvas.Translate(copy * step, 0);
            if (copy % 2 != 0) canvas.Scale(-1, 1, area.MidX, 0);
            canvas.ClipRect(area);
            painter.Draw(sprite, BoundsFor(sprite, area), TintPaint(painter.Opacity));
            canvas.Restore();
        }
    }

    void SetSprite(ref Sprite? field, Sprite? value)
    {
        Set(ref field, value);
        Remeasure();
    }

    SKRect BoundsFor(Sprite sprite, SKRect area)
    {
        if (FitMode == FitMode.Stretch) return area;
        var (x, y) = (area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        var size = sprite.Size * (FitMode == FitMode.Inside ? Math.Min(x, y) : Math.Max(x, y));
        return SKRect.Create(area.MidX - size.X / 2, area.MidY - size.Y / 2, size.X, size.Y);
    }

    Sprite SectorOf(Sprite whole)
    {
        if (sectorFor != (whole, Fill)) (sectorFor, sector) = ((whole, Fill), CutSector(whole, Fill));
        return sector!;
    }

    static Sprite CutSector(Sprite whole, float share) => new(whole.Name, whole.Size, canvas =>
    {
        var (middle, reach) = (whole.Size / 2, whole.Size.X + whole.Size.Y);
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle.X, middle.Y);
        outline.ArcTo(SKRect.Create(middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach), -90, 360 * share, false);
        outline.Close();
        using var path = outline.Detach();
        canvas.ClipPath(path, antialias: true);
        whole.Paint(canvas);
    })
    {
        IsBrief = true,
    };
}
