using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// All pixels that a stage holds. Most pictures are seen for a while and then not for long: villagers, popups, items of
/// earlier levels. So each is rendered when it is needed, in the size that is needed, and forgotten when nobody sees it.
/// </summary>
sealed class Renderings(Clock clock) : IDisposable
{
    /// <summary>What is picked up grows by a tenth; that isn't worth a new rendering.</summary>
    public const float MostStretched = 1.1f;

    /// <summary>Drawn smaller than this, a rendering skips pixels and glitters.</summary>
    const float MostShrunk = 1.6f;

    /// <summary>What outgrows its rendering probably goes on growing.</summary>
    const float Headroom = 1.5f;

    /// <summary>For how many seconds a picture stays unseen. Small ones cost little and come back soon.</summary>
    const double LargeKeepSeconds = 3, SmallKeepSeconds = 20;

    /// <summary>In pixels, of four bytes each.</summary>
    const int Large = 100_000, Much = 1_000_000;

    readonly Dictionary<Sprite, List<Rendering>> ofSprites = [];
    readonly HashSet<Rendering> all = [];
    readonly Atlas atlas = new();
    GRContext? card;
    double now, nextEviction;
    long evictedPixels;

    /// <summary>A rendering that suits that many pixels a unit. It may still be on its way.</summary>
    public Rendering Of(Sprite sprite, float wanted)
    {
        wanted = Math.Min(wanted, sprite.LargestScale);
        if (!ofSprites.TryGetValue(sprite, out var known)) ofSprites[sprite] = known = [];
        var isGrowing = false;
        foreach (var rendering in known)
        {
            if (rendering.IsGone || rendering.Scale > wanted * MostShrunk) continue;
            if (rendering.Scale * MostStretched >= wanted) return rendering;
            isGrowing |= rendering.Scale * MostStretched * MostStretched >= wanted;
        }

        return Start(sprite, isGrowing ? Math.Min(wanted * Headroom, sprite.LargestScale) : wanted, known);
    }

    /// <summary>Has it rendered ahead of its time, and kept as long as a small picture.</summary>
    public void Prepare(Sprite sprite, float scale) => Keep(Of(sprite, scale), clock.UnscaledTime + SmallKeepSeconds);

    /// <summary>Where to draw a sprite's finished rendering from: small ones share a sheet.</summary>
    public (SKImage Image, SKRect Area) UseShared(Rendering rendering)
    {
        var image = Atlas.Takes(rendering.Pixels.Result) ? MarkUsed(rendering) : Use(rendering);
        return (card is null ? null : atlas.Find(image)) ?? (image, SKRect.Create(image.Width, image.Height));
    }

    /// <summary>The pixels of a finished rendering by themselves.</summary>
    public SKImage Use(Rendering rendering)
    {
        if (card is not null) rendering.MoveTo(card);
        return MarkUsed(rendering);
    }

    /// <summary>Comes before each picture of the screen. A screen at rest isn't drawn but seen, so the last picture's time counts.</summary>
    public void BeginPicture(GRContext? drawingCard)
    {
        if (now >= nextEviction) EvictUnused();
        now = clock.UnscaledTime;
        card = drawingCard;
        if (card is not null) atlas.Pack(card);
    }

    /// <summary>Whether much has been forgotten since it last said so.</summary>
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
