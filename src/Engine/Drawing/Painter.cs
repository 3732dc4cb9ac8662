using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Draws the node tree. It only composites images; shapes and text are rasterised first. Every other kind of draw call would
/// compile a shader for each combination of tint and mask, at the cost of a stutter and a megabyte.
/// </summary>
public sealed class Painter
{
    /// <summary>Differences below this fraction of a pixel are invisible.</summary>
    const float SubpixelTolerance = 0.01f;

    /// <summary>An opacity too low to be seen, at which pictures are still rendered.</summary>
    const float Invisible = 1e-4f;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);
    static readonly SKPaint plain = new();

    /// <summary>Skips blending for opaque images.</summary>
    static readonly SKPaint covering = new() { BlendMode = SKBlendMode.Src };

    readonly Renderings renderings;
    readonly List<Task<SKImage>> awaited = [];
    readonly SKRoundRect opening = new();

    /// <summary>What this frame and the one before it show. A new look of these is waited for, since they would vanish for a moment.</summary>
    HashSet<Graphic> shown = [], shownBefore = [];

    Graphic current = null!;
    Matrix3x2 toScreen;
    Matrix3x2 projection;
    SKSizeI window;
    bool isForBackdrop, isComplete, isLate;
    Canvas layer = null!;
    float layerPixelsPerUnit, pictureResolution;

    internal Painter(Renderings renderings) => this.renderings = renderings;

    /// <summary>The size of the node being drawn.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>How many units to draw beyond each side of the node to fill the window; see <see cref="Screen.Margin"/>.</summary>
    public float Bleed { get; private set; }

    /// <summary>The combined opacity of the ancestor groups; a graphic multiplies its own by it.</summary>
    public float Opacity { get; private set; }

    /// <summary>The resolution to rasterise at. A node that is scaled down counts as unscaled, since it is usually about to grow.</summary>
    public float PixelsPerUnit => float.MaxNumber(layerPixelsPerUnit, Scale);

    /// <summary>The canvas, transformed to the node's local units.</summary>
    internal SKCanvas Canvas { get; private set; } = null!;

    /// <summary>Pixels per unit under the current transform.</summary>
    internal float Scale { get; private set; }

    SKImageInfo WholeScreen => new(window.Width, window.Height, SKColorType.Rgba8888, SKAlphaType.Premul);

    bool IsUpright => toScreen is { M12: 0, M21: 0 };

    /// <summary>Draws a sprite into a rectangle of the node.</summary>
    public void Draw(Sprite sprite, SKRect bounds, SKPaint? paint = null)
    {
        if (!IsVisible(bounds)) return;
        if (Find(sprite, Math.Max(bounds.Width / sprite.Size.X, bounds.Height / sprite.Size.Y)) is not var (image, area)) return;
        Canvas.DrawImage(image, area, bounds, smooth, paint ?? plain);
    }

    /// <summary>Draws a nine-slice sprite: its corners keep their size, its sides and centre stretch.</summary>
    public void DrawStretched(Sprite sprite, SKRect bounds, SKPaint? paint = null)
    {
        if (!IsVisible(bounds) || Find(sprite) is not var (image, area)) return;
        var (border, scale) = (sprite.Border, area.Width / sprite.Size.X);
        for (var part = 0; part < 9; part++)
        {
            var (row, column) = Math.DivRem(part, 3);
            Canvas.DrawImage(image, NineSlice(area, border, scale, column, row), NineSlice(bounds, border, 1, column, row), smooth, paint ?? plain);
        }
    }

    /// <summary>Draws a cached rendering of the node, aligned to the pixel grid where possible.</summary>
    /// <param name="pixels">Its bounds, relative to the node's corner.</param>
    internal void Draw(Rendering rendering, SKRectI pixels, SKPaint? paint)
    {
        var bounds = new SKRect(pixels.Left / rendering.Scale, pixels.Top / rendering.Scale, pixels.Right / rendering.Scale, pixels.Bottom / rendering.Scale);
        if (IsUpright && Math.Abs(Scale / rendering.Scale - 1) < SubpixelTolerance)
        {
            bounds.Offset((MathF.Round(toScreen.M31) - toScreen.M31) / toScreen.M11, (MathF.Round(toScreen.M32) - toScreen.M32) / toScreen.M22);
        }

        Draw(renderings.Use(rendering), bounds, paint);
    }

    /// <summary>Draws an image of the graphic's own.</summary>
    internal void Draw(SKImage image, SKRect bounds, SKPaint? paint)
    {
        shown.Add(current);
        Canvas.DrawImage(image, bounds, smooth, paint ?? plain);
    }

    /// <summary>
    /// The sprite's image and source rectangle. Null while it is still rendering; the frame is then redrawn when it is ready.
    /// </summary>
    internal (SKImage Image, SKRect Area)? Find(Sprite sprite, float scale = 1)
    {
        var rendering = renderings.Of(sprite, PixelsPerUnit * scale * pictureResolution);
        if (!isForBackdrop && renderings.IsLate(rendering))
        {
            var other = renderings.FindReady(sprite);
            if (other is not null || (Opacity < 1 && !sprite.IsBrief && !shownBefore.Contains(current)))
            {
                isComplete = false;
                isLate |= other is null;
                return other is null ? null : Use(other);
            }
        }

        if (rendering.Pixels.IsCompleted) return Use(rendering);
        awaited.Add(rendering.Pixels);
        return null;
    }

    /// <summary>
    /// Sprites that aren't cached yet render in parallel during the first pass; the frame is drawn again when they are ready. A
    /// window's frame doesn't wait for what is still fading in, or can be shown in another size for a moment.
    /// </summary>
    /// <returns>Whether nothing was left for the next frame.</returns>
    internal bool Draw(SKCanvas canvas, Screen screen, List<Canvas> layers)
    {
        isComplete = true;
        (shown, shownBefore) = (shownBefore, shown);
        shown.Clear();
        renderings.BeginPicture(canvas.Context as GRContext);
        Canvas = canvas;
        (projection, pictureResolution) = (screen.Projection, screen.PictureResolution);
        window = new((int)screen.WindowWidth, (int)screen.Size.Y);
        DrawAll(layers);
        while (awaited.Count > 0)
        {
            Task.WaitAll(awaited);
            awaited.Clear();
            DrawAll(layers);
        }

        return isComplete;
    }

    /// <summary>One of the nine parts into which a border cuts a rectangle. Where it is too small, the border shrinks.</summary>
    static SKRect NineSlice(SKRect whole, Edges border, float scale, int column, int row)
    {
        var (x, y) = (Math.Min(scale, whole.Width / border.Total.X), Math.Min(scale, whole.Height / border.Total.Y));
        ReadOnlySpan<float> across = [whole.Left, whole.Left + border.Left * x, whole.Right - border.Right * x, whole.Right];
        ReadOnlySpan<float> down = [whole.Top, whole.Top + border.Top * y, whole.Bottom - border.Bottom * y, whole.Bottom];
        return new(across[column], down[row], across[column + 1], down[row + 1]);
    }

    (SKImage Image, SKRect Area) Use(Rendering rendering)
    {
        shown.Add(current);
        return renderings.UseShared(rendering);
    }

    /// <summary>What lies outside the window or its mask isn't rendered, so a long list costs only the rows that show.</summary>
    bool IsVisible(SKRect bounds) => bounds is { Width: > 0, Height: > 0 } && !Canvas.QuickReject(bounds);

    void DrawAll(List<Canvas> layers)
    {
        Canvas.ResetMatrix();
        Canvas.Clear(SKColors.Black);
        foreach (var next in layers)
        {
            layer = next;
            layerPixelsPerUnit = layer.Factor;
            Draw(layer.Node, layer.Transform, 1);
        }
    }

    void Draw(Node node, in NodeTransform transform, float opacity)
    {
        if (node.Group is { IsRunning: true } group) opacity *= group.Opacity;
        if (opacity <= 0) return;

        var isPlaced = false;
        isLate = false;
        foreach (var component in node.ComponentList)
        {
            if (component is not Graphic { IsRunning: true } graphic || graphic.Alpha <= 0) continue;
            if (!isPlaced) SetTransform(node, transform, opacity);
            isPlaced = true;
            Draw(graphic);
        }

        // Its children wait for it, or a popup's texts would show before their panel.
        if (isLate) opacity *= Invisible;

        if (node.Mask is { IsRunning: true } mask)
        {
            Canvas.Save();
            SetTransform(node, transform, opacity);
            Clip(new(-Bleed, 0, Size.X + Bleed, Size.Y), mask.Corner);
            DrawChildren(node, transform, opacity);
            Canvas.Restore();
        }
        else if (opacity == 1 && node.Backdrop is { IsRunning: true } backdrop && IsCentred(transform))
        {
            if ((backdrop.Recall(WholeScreen.Size, transform.ToWorld) ?? DrawOffscreen(backdrop, transform)) is not { } picture) return;
            Canvas.ResetMatrix();
            Canvas.DrawImage(renderings.Use(picture), 0, 0, SKSamplingOptions.Default, covering);
        }
        else
        {
            DrawChildren(node, transform, opacity);
        }
    }

    /// <summary>
    /// Rectangular clips use the GPU's scissor. Rounded ones need a shader, so they are reduced to one shape: equal circular
    /// corners.
    /// </summary>
    void Clip(SKRect area, float corner)
    {
        if (corner == 0)
        {
            Canvas.ClipRect(area);
            return;
        }

        if (IsUpright)
        {
            (area, corner) = (Canvas.TotalMatrix.MapRect(area), corner * Scale);
            Canvas.ResetMatrix();
        }

        corner = Math.Min(corner, Math.Min(area.Width, area.Height) / 2 - SubpixelTolerance);
        opening.SetRect(area, corner, corner);
        Canvas.ClipRoundRect(opening, antialias: true);
    }

    /// <summary>A backdrop's picture replaces the whole screen, so one that slides aside is drawn piece by piece beside its neighbour.</summary>
    bool IsCentred(in NodeTransform transform)
    {
        var middle = Vector2.Transform((new Vector2(0.5f) - transform.Pivot) * transform.Size, transform.ToWorld * projection);
        return Math.Abs(middle.X - window.Width / 2f) <= 1;
    }

    /// <summary>Returns null while sprites are still rendering; the whole frame is redrawn afterwards.</summary>
    Rendering? DrawOffscreen(Backdrop backdrop, in NodeTransform transform)
    {
        var screen = Canvas;
        screen.Finish();
        using var aside = screen.Context is { } card ? SKSurface.Create(card, false, WholeScreen) : SKSurface.Create(WholeScreen);
        (Canvas, isForBackdrop) = (aside.Canvas, true);
        DrawChildren(backdrop.Node, transform, 1);
        (Canvas, isForBackdrop) = (screen, false);
        screen.Finish();
        return awaited.Count > 0 ? null : backdrop.Remember(aside, transform.ToWorld);
    }

    void DrawChildren(Node node, in NodeTransform transform, float opacity)
    {
        foreach (var child in node.ChildList)
        {
            if (child is { IsLive: true, IsLayer: false }) Draw(child, child.DrawnIn(transform), opacity);
        }
    }

    /// <summary>A graphic that throws is disabled, so that the error isn't repeated in every frame.</summary>
    void Draw(Graphic graphic)
    {
        current = graphic;
        var depth = Canvas.SaveCount;
        try
        {
            graphic.Draw(this);
        }
        catch (Exception exception)
        {
            Log.Error($"{graphic.GetType().Name} on '{graphic.Node.Path}' can't be drawn and is switched off", exception);
            graphic.On = false;
            Canvas.RestoreToCount(depth);
        }
    }

    /// <summary>Sets the canvas to the node's local space: origin at its top left corner, y down.</summary>
    void SetTransform(Node node, in NodeTransform transform, float opacity)
    {
        Size = transform.Size;
        Bleed = layer.BleedOf(node, Size.X);
        Opacity = opacity;
        var corner = new Vector2(-transform.Pivot.X, 1 - transform.Pivot.Y) * transform.Size;
        toScreen = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y) * transform.ToWorld * projection;
        Scale = MathF.Sqrt(MathF.Abs(toScreen.GetDeterminant()));
        Canvas.SetMatrix(new SKMatrix(toScreen.M11, toScreen.M21, toScreen.M31, toScreen.M12, toScreen.M22, toScreen.M32, 0, 0, 1));
    }
}
