using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The drawing library's words for the engine's own values.</summary>
public static class Skia
{
    /// <summary>Makes all colours grey as bright as they were.</summary>
    public static readonly SKColorFilter Grey = SKColorFilter.CreateColorMatrix(
    [
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    public static SKColor ToSkia(this Color color) => (SKColor)color.ToSkiaF();

    public static SKColorF ToSkiaF(this Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>A filter that multiplies with the colour but leaves the opacity alone; none for white.</summary>
    public static SKColorFilter? ToFilter(this Color tint) =>
        tint is { R: 1, G: 1, B: 1 } ? null : SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);
}
