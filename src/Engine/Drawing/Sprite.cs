using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A picture that can be drawn at any size. What it is made of is rendered once for each size that is asked for.</summary>
public sealed class Sprite(string name, Vector2 size, Action<SKCanvas> paint)
{
    readonly Dictionary<int, SKImage> renderings = [];

    public string Name { get; } = name;

    /// <summary>The native size in canvas units.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>The margins that keep their size when the picture is stretched; without any it is scaled as a whole.</summary>
    public Edges Border { get; init; }

    /// <summary>
    /// The picture, rendered for that many pixels a unit or somewhat more. Sizes go up in steps, so that one that grows
    /// smoothly isn't rendered in every frame.
    /// </summary>
    internal SKImage At(float pixelsPerUnit)
    {
        var step = (int)MathF.Ceiling(MathF.Log2(Math.Clamp(pixelsPerUnit, 1 / 64f, 16)) * 2 - 0.01f);
        return renderings.TryGetValue(step, out var known) ? known : renderings[step] = Render(MathF.Pow(2, step / 2f));
    }

    SKImage Render(float scale)
    {
        var pixels = new SKImageInfo((int)MathF.Ceiling(Size.X * scale), (int)MathF.Ceiling(Size.Y * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(pixels) ?? throw new InvalidOperationException($"The picture '{Name}' is too large: {pixels.Width} x {pixels.Height} pixels.");
        surface.Canvas.Scale(pixels.Width / Size.X, pixels.Height / Size.Y);
        paint(surface.Canvas);
        return surface.Snapshot();
    }
}
