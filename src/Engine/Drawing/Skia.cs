using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Conversions from the engine's types to Skia's.</summary>
public static class Skia
{
    /// <summary>The luma weights of red, green and blue.</summary>
    static Vector3 Brightness => new(0.3f, 0.59f, 0.11f);

    public static SKColor ToSkia(this Color color) => (SKColor)color.ToSkiaF();

    public static SKColorF ToSkiaF(this Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>
    /// Waits for the GPU to finish; call it when switching surfaces. Otherwise a software driver allocates a second command list
    /// and keeps its textures alive.
    /// </summary>
    internal static void Finish(this SKCanvas canvas) => (canvas.Context as GRContext)?.Flush(submit: true, synchronous: true);

    /// <summary>A colour filter that optionally desaturates, then tints. Alpha is unchanged.</summary>
    public static SKColorFilter? Filter(Color tint, bool isGrey)
    {
        if (tint is { R: 1, G: 1, B: 1 } && !isGrey) return null;

        // One kind of filter for both, so that they share a shader.
        var (r, g, b) = isGrey ? (Brightness, Brightness, Brightness) : (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        (r, g, b) = (r * tint.R, g * tint.G, b * tint.B);
        return SKColorFilter.CreateColorMatrix([r.X, r.Y, r.Z, 0, 0, g.X, g.Y, g.Z, 0, 0, b.X, b.Y, b.Z, 0, 0, 0, 0, 0, 1, 0]);
    }
}
