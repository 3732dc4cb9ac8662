using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Scenery that fills the screen behind everything else. What its node holds is drawn once and then shown from memory
/// until something in there changes, which costs a fraction of drawing it.
/// </summary>
public sealed class Backdrop : Component
{
    Rendering? picture;
    (SKSizeI Screen, Matrix3x2 Transform) pictureFor;

    protected internal override void Disabled() => Forget();

    /// <summary>Returns the cached rendering if it matches this transform and screen size.</summary>
    internal Rendering? Recall(SKSizeI screen, in Matrix3x2 transform) => picture is { IsGone: false } && pictureFor == (screen, transform) ? picture : null;

    internal Rendering Remember(SKSurface drawn, in Matrix3x2 transform)
    {
        Forget();
        var image = drawn.Snapshot();
        pictureFor = (image.Info.Size, transform);
        return picture = new(image, 1);
    }

    internal void Forget() => picture?.Dispose();
}
