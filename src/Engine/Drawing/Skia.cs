using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The drawing library's words for the engine's own values.</summary>
public static class Skia
{
    /// <summary>Makes all colours grey as bright as they were.</summary>
    static readonly SKColorFilter grey = SKColorFilter.CreateColorMatrix(
    [
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    public static SKColor ToSkia(this Color color) => (SKColor)color.ToSkiaF();

    public static SKColorF ToSkiaF(this Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>Takes away the colours, if asked to, and multiplies with a tint, but leaves the opacity alone.</summary>
    public static SKColorFilter? Filter(Color tint, bool isGrey)
    {
        if (tint is { R: 1, G: 1, B: 1 }) return isGrey ? grey : null;
        var filter = SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);
        return isGrey ? SKColorFilter.CreateCompose(filter, grey) : filter;
    }
}
