using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The drawing library's words for the engine's own values.</summary>
public static class Skia
{
    /// <summary>How bright red, green and blue look.</summary>
    static Vector3 Brightness => new(0.3f, 0.59f, 0.11f);

    public static SKColor ToSkia(this Color color) => (SKColor)color.ToSkiaF();

    public static SKColorF ToSkiaF(this Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>
    /// Waits until the card has drawn all so far; call it when turning from one surface to another. Otherwise a software
    /// driver takes a second list of work, and holds the pictures on that list until it needs two at once again.
    /// </summary>
    internal static void Finish(this SKCanvas canvas) => (canvas.Context as GRContext)?.Flush(submit: true, synchronous: true);

    /// <summary>Takes away the colours, if asked to, and multiplies with a tint, but leaves the opacity alone.</summary>
    public static SKColorFilter? Filter(Color tint, bool isGrey)
    {
        if (tint is { R: 1, G: 1, B: 1 } && !isGrey) return null;

        // One kind of filter for both, so that the graphics card needs one program for them.
        var (r, g, b) = isGrey ? (Brightness, Brightness, Brightness) : (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        (r, g, b) = (r * tint.R, g * tint.G, b * tint.B);
        return SKColorFilter.CreateColorMatrix([r.X, r.Y, r.Z, 0, 0, g.X, g.Y, g.Z, 0, 0, b.X, b.Y, b.Z, 0, 0, 0, 0, 0, 1, 0]);
    }
}
