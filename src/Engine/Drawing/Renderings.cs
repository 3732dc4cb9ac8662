using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The stage's cache of raster images. Each is rendered on demand at the size needed, and evicted when it has not been drawn for
/// a while.
/// </summary>
sealed class Renderings(Clock clock) : IDisposable
{
    /// <summary>Lifted items grow by a tenth, which isn't worth rendering again.</summary>
    public const float MaxStretched = 1.1f;

    /// <summary>Downscaling by more than this causes visible aliasing.</summary>
    const float MaxShrunk = 1.6f;

    /// <summary>A growing sprite is rendered larger than needed, since it will probably keep growing.</summary>
    const float Headroom = 1.5f;

    /// <summary>How long an unused image is kept. Small ones are cheap and are reused soon.</summary>
    const double LargeKeepSeconds = 3, SmallKeepSeconds = 20;

    /// <summary>In pixels, of four bytes each.</summary>
    const int Large = 100_000, Much = 1_000_000;

    /// <summary>How many pixels a frame may upload after its first new image. More would hold the frame up.</summary>
    const int MaxUploaded = 300_000;

    readonly Dictionary<Sprite, List<Rendering>> ofSprites = [];
    readonly HashSet<Rendering> all = [];
    readonly Atlas atlas = new();
    GRContext? card;
    double now, nextEviction;
    long evictedPixels;
    int uploadedPixels;

    /// <summary>A rendering suitable for that many pixels per unit. It may still be in progress.</summary>
    public Rendering Of(Sprite sprite, float wanted)
    {
        wanted = Math.Min(wanted, sprite.LargestScale);
        if (!ofSprites.TryGetValue(sprite, out var known)) ofSprites[sprite] = known = [];
        var isGrowing = false;
        foreach (var rendering in known)
        {
            if (rendering.IsGone || rendering.Scale > wanted * MaxShrunk) continue;
            if (rendering.Scale * MaxStretched >= wanted) return rendering;
            isGrowing |= rendering.Scale * MaxStretched * MaxStretched >= wanted;
        }

        return Start(sprite, isGrowing ? Math.Min(wanted * Headroom, sprite.LargestScale) : wanted, known);
    }

    /// <summary>Whether showing it would hold up a window's frame, because it isn't rendered yet or because of its upload.</summary>
    public bool IsLate(Rendering rendering)
    {
        if (card is null) return false;
        if (!rendering.Pixels.IsCompleted) return true;
        var image = rendering.Pixels.Result;
        return uploadedPixels > 0 && !image.IsTextureBacked && !Atlas.Takes(image) && uploadedPixels + image.Width * image.Height > MaxUploaded;
    }

    /// <summary>A rendering of the sprite in whatever size is ready to be shown.</summary>
    public Rendering? FindReady(Sprite sprite) => ofSprites[sprite].FindLast(rendering => !rendering.IsGone && !IsLate(rendering));

    /// <summary>Renders a sprite in advance and keeps it as long as a small image.</summary>
    public void Prepare(Sprite sprite, float scale) => Keep(Of(sprite, scale), clock.UnscaledTime + SmallKeepSeconds);

    /// <summary>Returns the image and source rectangle of a finished rendering; small ones share an atlas sheet.</summary>
    public (SKImage Image, SKRect Area) UseShared(Rendering rendering)
    {
        var image = Atlas.Takes(rendering.Pixels.Result) ? MarkUsed(rendering) : Use(rendering);
        return (card is null ? null : atlas.Find(image)) ?? (image, SKRect.Create(image.Width, image.Height));
    }

    /// <summary>Returns a finished rendering as an image of its own, outside the atlas.</summary>
    public SKImage Use(Rendering rendering)
    {
        if (card is not null && rendering.Pixels.Result is { IsTextureBacked: false } image)
        {
            uploadedPixels += image.Width * image.Height;
            rendering.MoveTo(card);
        }

        return MarkUsed(rendering);
    }

    /// <summary>
    /// Called before each draw. Eviction uses the time of the previous draw, since a static screen is visible without being
    /// redrawn.
    /// </summary>
    public void BeginPicture(GRContext? drawingCard)
    {
        if (now >= nextEviction) EvictUnused();
        now = clock.UnscaledTime;
        card = drawingCard;
        uploadedPixels = 0;
        if (card is not null) atlas.Pack(card);
    }

    /// <summary>Whether many pixels have been evicted since it last returned true.</summary>
    public bool HasShrunk()
    {
        if (evictedPixels < Much) return false;
        evictedPixels = 0;
        return true;
    }

    public void Dispose()
    {
        atlas.Dispose();
        foreach (var rendering in all) rendering.Dispose();
    }

    Rendering Start(Sprite sprite, float scale, List<Rendering> known)
    {
        var rendering = new Rendering(Task.Run(() => sprite.Render(scale)), scale);
        known.Add(rendering);
        Keep(rendering, now + LargeKeepSeconds);
        return rendering;
    }

    SKImage MarkUsed(Rendering rendering)
    {
        var image = rendering.Pixels.Result;
        Keep(rendering, now + (image.Width * image.Height < Large ? SmallKeepSeconds : LargeKeepSeconds));
        return image;
    }

    void Keep(Rendering rendering, double until)
    {
        rendering.KeptUntil = Math.Max(rendering.KeptUntil, until);
        all.Add(rendering);
    }

    void EvictUnused()
    {
        nextEviction = now + 1;
        foreach (var rendering in all)
        {
            if (rendering.IsGone || rendering.KeptUntil >= now || !rendering.Pixels.IsCompleted) continue;
            evictedPixels += rendering.Pixels.Result.Width * rendering.Pixels.Result.Height;
            rendering.Dispose();
        }

        if (all.RemoveWhere(static rendering => rendering.IsGone) == 0) return;
        foreach (var (sprite, known) in ofSprites)
        {
            known.RemoveAll(static rendering => rendering.IsGone);
            if (known.Count == 0) ofSprites.Remove(sprite);
        }

        atlas.Compact();
    }
}
