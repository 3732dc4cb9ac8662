using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Scenery that fills the screen behind everything else. What its node holds is drawn once and then shown from memory
/// until something in there changes, which costs a fraction of drawing it.
/// </summary>
public sealed class Backdrop : Component
{
    /// <summary>Nothing shines through, so nothing needs to be blended.</summary>
    static readonly SKPaint covering = new() { BlendMode = SKBlendMode.Src };

    SKImage? picture;
    Matrix3x2 place;

    protected internal override void Destroyed() => Forget();

    /// <summary>Whether there is a picture of it at this place on a screen of this size.</summary>
    internal bool IsKnown(SKSizeI screen, in Matrix3x2 place) => picture?.Info.Size == screen && this.place == place;

    internal void Remember(SKSurface drawn, in Matrix3x2 place)
    {
        Forget();
        picture = drawn.Snapshot();
        this.place = place;
    }

    internal void Forget()
    {
        picture?.Dispose();
        picture = null;
    }

    internal void Show(SKCanvas canvas)
    {
        canvas.ResetMatrix();
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, covering);
    }
}
