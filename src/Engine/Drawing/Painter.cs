using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Draws the tree, and is what a graphic draws with: a canvas whose units are the node's own.</summary>
public sealed class Painter : IDisposable
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    /// <summary>For what is drawn much smaller than it was rendered, at twice the cost.</summary>
    static readonly SKSamplingOptions shrunk = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    static readonly SKPaint plain = new();

    /// <summary>Seconds after which a picture that nobody sees gives back its memory.</summary>
    const double Patience = 20;

    readonly List<Task<SKImage>> awaited = [];
    readonly HashSet<Sprite> inMemory = [];
    readonly SKRoundRect opening = new();
    readonly Atlas atlas = new();
    GRContext? card;
    double now;
    double nextLook;
    Matrix3x2 projection;
    SKRect frame;
    float layerPixelsPerUnit;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>The size of the node that draws.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>What the groups above leave of the opacity; a graphic multiplies its own with it.</summary>
    public float Opacity { get; private set; }

    /// <summary>
    /// How many pixels one unit takes here, for what is drawn best at its final size. What is scaled down counts as if
    /// it weren't, since it mostly is about to grow.
    /// </summary>
    public float PixelsPerUnit { get; private set; }

    SKImageInfo WholeScreen => new((int)frame.Right, (int)frame.Bottom, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>Draws a sprite into a rectangle of the node.</summary>
    public void Draw(Sprite sprite, SKRect place, SKPaint? paint = null)
    {
        var scale = Math.Max(place.Width / sprite.Size.X, place.Height / sprite.Size.Y);
        if (ImageOf(sprite, scale) is not { } image) return;
        if (image.Width > 1.6f * place.Width * PixelsPerUnit) Canvas.DrawImage(image, place, shrunk, paint ?? plain);
        else if (card is not null && atlas.Find(image, out var sheet, out var area)) Canvas.DrawImage(sheet, area, place, smooth, paint ?? plain);
        else Canvas.DrawImage(image, place, smooth, paint ?? plain);
    }

    /// <summary>The same for a sprite with a border: its corners keep their size, its sides and its middle stretch.</summary>
    public void DrawStretched(Sprite sprite, SKRect place, SKPaint? paint = null)
    {
        if (ImageOf(sprite) is not { } image) return;
        var scale = image.Width / sprite.Size.X;
        var border = sprite.Border;
        var middle = new SKRect(border.Left * scale, border.Top * scale, image.Width - border.Right * scale, image.Height - border.Bottom * scale);
        Canvas.Save();
        Canvas.Translate(place.Left, place.Top);
        Canvas.Scale(1 / scale);
        Canvas.DrawImageNinePatch(image, SKRectI.Round(middle), SKRect.Create(place.Width * scale, place.Height * scale), SKFilterMode.Linear, paint ?? plain);
        Canvas.Restore();
    }

    /// <summary>The pixels of a sprite, or nothing yet; then all is drawn again when they are there.</summary>
    internal SKImage? ImageOf(Sprite sprite, float scale = 1)
    {
        var image = sprite.At(PixelsPerUnit * scale);
        sprite.LastDrawn = now;
        inMemory.Add(sprite);
        if (image.IsCompleted) return card is null ? image.Result : sprite.MoveTo(card);
        awaited.Add(image);
        return null;
    }

    /// <summary>
    /// Most pictures are seen for a while and then not for long: villagers, popups, items of earlier levels. The time
    /// is still that of the last frame, since a screen at rest isn't drawn but seen.
    /// </summary>
    void ForgetUnseen()
    {
        if (now < nextLook || Stage.Current.Pointer.IsDown) return;
        nextLook = now + Patience / 2;
        var forgotten = inMemory.RemoveWhere(sprite =>
        {
            if (sprite.LastDrawn > now - Patience) return false;
            sprite.Dispose();
            return true;
        });
        if (forgotten == 0) return;
        atlas.Repack();
        SystemMemory.GiveBack();
    }

    /// <summary>
    /// Pictures that weren't needed before are rendered side by side while the rest is drawn. When all are there, the
    /// frame is drawn anew with them.
    /// </summary>
    internal void Draw(SKCanvas canvas, Screen screen, List<Canvas> layers)
    {
        ForgetUnseen();
        now = Stage.Current.Clock.UnscaledTime;
        Canvas = canvas;
        projection = screen.Projection;
        frame = SKRect.Create(screen.Left, 0, screen.Size.X, screen.Size.Y);
        card = canvas.Context as GRContext;
        if (card is not null) atlas.Gather(card);
        DrawAll(layers);
        while (awaited.Count > 0)
        {
            Task.WaitAll(awaited);
            awaited.Clear();
            DrawAll(layers);
        }
    }

    public void Dispose()
    {
        atlas.Dispose();
        foreach (var sprite in inMemory) sprite.Dispose();
    }

    void DrawAll(List<Canvas> layers)
    {
        Canvas.ResetMatrix();
        Canvas.Clear(SKColors.Black);
        Canvas.Save();
        Canvas.ClipRect(frame);
        foreach (var layer in layers)
        {
            layerPixelsPerUnit = layer.Factor;
            Draw(layer.Node, layer.Place, 1);
        }

        Canvas.Restore();
    }

    void Draw(Node node, in Place place, float opacity)
    {
        if (node.Group is { IsRunning: true } group) opacity *= group.Opacity;
        if (opacity <= 0) return;

        var isPlaced = false;
        foreach (var component in node.Parts)
        {
            if (component is not Graphic { IsRunning: true } graphic || graphic.Alpha <= 0) continue;
            if (!isPlaced) Stand(place, opacity);
            isPlaced = true;
            Draw(graphic);
        }

        if (node.Mask is { IsRunning: true } mask)
        {
            Canvas.Save();
            Stand(place, opacity);
            Clip(new(0, 0, Size.X, Size.Y), mask.Corner);
            DrawBelow(node, place, opacity);
            Canvas.Restore();
        }
        else if (opacity == 1 && node.Backdrop is { IsRunning: true } backdrop)
        {
            if (backdrop.IsKnown(WholeScreen.Size, place.ToWorld) || TryDrawAside(backdrop, place)) backdrop.Show(Canvas);
        }
        else
        {
            DrawBelow(node, place, opacity);
        }
    }

    /// <summary>Straight sides end at whole pixels, which the card does by itself; smooth ones take a program more for all that is inside.</summary>
    void Clip(SKRect area, float corner)
    {
        if (corner == 0)
        {
            Canvas.ClipRect(area);
            return;
        }

        opening.SetRect(area, corner, corner);
        Canvas.ClipRoundRect(opening, antialias: true);
    }

    /// <summary>Fails while pictures are still awaited, after which the whole frame is drawn anew.</summary>
    bool TryDrawAside(Backdrop backdrop, in Place place)
    {
        var screen = Canvas;
        using var aside = screen.Context is { } card ? SKSurface.Create(card, true, WholeScreen) : SKSurface.Create(WholeScreen);
        Canvas = aside.Canvas;
        DrawBelow(backdrop.Node, place, 1);
        Canvas = screen;
        if (awaited.Count > 0) return false;
        backdrop.Remember(aside, place.ToWorld);
        return true;
    }

    void DrawBelow(Node node, in Place place, float opacity)
    {
        foreach (var child in node.Offspring)
        {
            if (child is { IsLive: true, IsLayer: false }) Draw(child, child.DrawnIn(place), opacity);
        }
    }

    /// <summary>A graphic that fails is switched off, so that it fails once and not sixty times a second.</summary>
    void Draw(Graphic graphic)
    {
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

    /// <summary>Turns from the world's measure to the node's own, from its upper left corner down.</summary>
    void Stand(in Place place, float opacity)
    {
        Size = place.Size;
        Opacity = opacity;
        var corner = new Vector2(-place.Pivot.X, 1 - place.Pivot.Y) * place.Size;
        var matrix = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y) * place.ToWorld * projection;
        PixelsPerUnit = Math.Max(layerPixelsPerUnit, MathF.Sqrt(MathF.Abs(matrix.GetDeterminant())));
        Canvas.SetMatrix(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
    }
}
