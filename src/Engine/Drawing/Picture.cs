using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

public enum Fitting
{
    /// <summary>As large as fits, in its own shape.</summary>
    Inside,

    /// <summary>As small as covers all, in its own shape; what stands out is cut off.</summary>
    Cover,

    Stretch,
}

public enum FillWay
{
    Right,
    Up,

    /// <summary>Round like a clock's hand, from the top.</summary>
    Around,
}

/// <summary>Shows a sprite in its node's rectangle.</summary>
public sealed class Picture : Graphic, IMeasured
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new() { IsAntialias = true };
    bool isPaintStale = true;

    public Picture(Sprite? sprite) => Sprite = sprite;

    /// <summary>Takes a sprite by its name; a missing one shows a placeholder.</summary>
    public Picture(string name) : this(Stage.Current.Pictures[name]) { }

    /// <summary>The sprite that belongs here.</summary>
    public Sprite? Sprite { get; set => SetSprite(ref field, value); }

    /// <summary>Shown instead, until it is taken away again.</summary>
    public Sprite? Override { get; set => SetSprite(ref field, value); }

    public Fitting Fitting { get; set => Set(ref field, value); }

    /// <summary>The share that is shown.</summary>
    public float Fill { get; set => Set(ref field, value); } = 1;

    public FillWay FillWay { get; set => Set(ref field, value); }

    /// <summary>Without colour, as for things out of reach.</summary>
    public bool IsGrey
    {
        get;
        set
        {
            isPaintStale = true;
            Set(ref field, value);
        }
    }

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
        UpdatePaint(painter.Opacity);
        var canvas = painter.Canvas;
        var area = new SKRect(0, 0, painter.Size.X, painter.Size.Y);
        var isCut = Fill < 1 || Fitting == Fitting.Cover;
        if (isCut)
        {
            canvas.Save();
            if (Fitting == Fitting.Cover) canvas.ClipRect(area);
            if (Fill < 1) ClipFill(canvas, area);
        }

        if (sprite.Border != default) DrawSliced(canvas, sprite, area, painter.PixelsPerUnit);
        else DrawWhole(canvas, sprite, area, painter.PixelsPerUnit);
        if (isCut) canvas.Restore();
    }

    protected internal override void Destroyed() => paint.Dispose();

    void SetSprite(ref Sprite? field, Sprite? value)
    {
        Set(ref field, value);
        Remeasure();
    }

    void DrawWhole(SKCanvas canvas, Sprite sprite, SKRect area, float pixelsPerUnit)
    {
        var factor = new Vector2(area.Width, area.Height) / sprite.Size;
        if (Fitting == Fitting.Inside) factor = new(Math.Min(factor.X, factor.Y));
        if (Fitting == Fitting.Cover) factor = new(Math.Max(factor.X, factor.Y));
        var size = sprite.Size * factor;
        var place = SKRect.Create(area.MidX - size.X / 2, area.MidY - size.Y / 2, size.X, size.Y);
        canvas.DrawImage(sprite.At(pixelsPerUnit * Math.Max(factor.X, factor.Y)), place, smooth, paint);
    }

    /// <summary>Nine parts: the corners keep their size, the sides and the middle stretch.</summary>
    void DrawSliced(SKCanvas canvas, Sprite sprite, SKRect area, float pixelsPerUnit)
    {
        var image = sprite.At(pixelsPerUnit);
        var scale = image.Width / sprite.Size.X;
        var border = sprite.Border;
        Span<float> fromX = [0, border.Left * scale, image.Width - border.Right * scale, image.Width];
        Span<float> fromY = [0, border.Top * scale, image.Height - border.Bottom * scale, image.Height];
        Span<float> toX = [0, border.Left, area.Right - border.Right, area.Right];
        Span<float> toY = [0, border.Top, area.Bottom - border.Bottom, area.Bottom];
        for (var part = 0; part < 9; part++)
        {
            var (row, column) = (part / 3, part % 3);
            var to = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
            if (to.Width > 0 && to.Height > 0) canvas.DrawImage(image, new(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]), to, smooth, paint);
        }
    }

    void ClipFill(SKCanvas canvas, SKRect area)
    {
        switch (FillWay)
        {
            case FillWay.Right:
                canvas.ClipRect(new(0, 0, area.Right * Fill, area.Bottom));
                break;
            case FillWay.Up:
                canvas.ClipRect(new(0, area.Bottom * (1 - Fill), area.Right, area.Bottom));
                break;
            default:
                using (var sector = new SKPathBuilder())
                {
                    var reach = area.Width + area.Height;
                    sector.MoveTo(area.MidX, area.MidY);
                    sector.ArcTo(SKRect.Create(area.MidX - reach, area.MidY - reach, 2 * reach, 2 * reach), -90, 360 * Fill, false);
                    sector.Close();
                    using var path = sector.Detach();
                    canvas.ClipPath(path, antialias: true);
                }

                break;
        }
    }

    void UpdatePaint(float opacity)
    {
        var alpha = Tint.A * opacity;
        if (!isPaintStale && paintFor == (Tint, alpha)) return;
        isPaintStale = false;
        paintFor = (Tint, alpha);
        paint.ColorF = new(1, 1, 1, alpha);
        var tint = Tint.ToFilter();
        paint.ColorFilter = !IsGrey ? tint : tint is null ? Skia.Grey : SKColorFilter.CreateCompose(tint, Skia.Grey);
    }

    (Color Tint, float Alpha) paintFor;
}
