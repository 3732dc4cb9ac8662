using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A cached raster image at one scale. It can be evicted at any time; its owner then renders it again.</summary>
/// <param name="scale">In pixels per unit.</param>
sealed class Rendering(Task<SKImage> pixels, float scale) : IDisposable
{
    public Rendering(SKImage pixels, float scale) : this(Task.FromResult(pixels), scale) { }

    public Task<SKImage> Pixels { get; private set; } = pixels;

    public float Scale => scale;

    /// <summary>The time of eviction, unless it is drawn before then.</summary>
    public double KeptUntil { get; set; }

    public bool IsGone { get; private set; }

    /// <summary>Uploads the image to the GPU and frees the CPU copy.</summary>
    public void MoveTo(GRContext card)
    {
        var image = Pixels.Result;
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
