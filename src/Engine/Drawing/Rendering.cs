using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The pixels of something at one size. Its owner may find it gone at any time, and then renders it again.</summary>
/// <param name="scale">In pixels a unit.</param>
sealed class Rendering(Task<SKImage> pixels, float scale) : IDisposable
{
    public Rendering(SKImage pixels, float scale) : this(Task.FromResult(pixels), scale) { }

    public Task<SKImage> Pixels { get; private set; } = pixels;

    public float Scale => scale;

    /// <summary>When it will be forgotten, unless somebody draws it before.</summary>
    public double KeptUntil { get; set; }

    public bool IsGone { get; private set; }

    /// <summary>Leaves the pixels to the graphics card alone.</summary>
    public void MoveTo(GRContext card)
    {
        var image = Pixels.Result;
        if (image.IsTextureBacked) return;
        Pixels = Task.FromResult(image.ToTextureImage(card, mipmapped: false, budgeted: false));
        image.Dispose();
    }

    public void Dispose()
    {
        if (IsGone) return;
        IsGone = true;
        Pixels.ContinueWith(static done => done.Result.Dispose(), TaskContinuationOptions.ExecuteSynchronously);
    }
}
