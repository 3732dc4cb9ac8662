using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Packs small images into a few GPU textures, since switching textures costs about ten times as much as a draw.</summary>
sealed class Atlas : IDisposable
{
    const int SheetSide = 1024;
    const int LargestSide = 256;

    /// <summary>The expected packing efficiency of a sheet, given rows of pictures of unequal height.</summary>
    const float Fullness = 0.7f;

    /// <summary>Padding that keeps neighbouring images from bleeding in when filtered.</summary>
    const int Gap = 2;

    readonly Dictionary<SKImage, Piece> pieces = [];
    readonly List<SKImage> waiting = [];
    readonly List<Sheet> sheets = [];

    readonly record struct Piece(Sheet? Sheet, SKRect Area);

    public static bool Takes(SKImage picture) => Math.Max(picture.Width, picture.Height) <= LargestSide;

    /// <summary>Finds the picture in the atlas. A missing one is queued and available from the next frame on.</summary>
    public (SKImage Sheet, SKRect Area)? Find(SKImage picture)
    {
        if (!Takes(picture)) return null;
        if (pieces.TryAdd(picture, default)) waiting.Add(picture);
        return pieces[picture] is ({ } sheet, var area) ? (sheet.Image, area) : null;
    }

    /// <summary>Packs the images requested in the last frame. Must not run during drawing, which reads from the sheets.</summary>
    public void Pack(GRRecordingContext card)
    {
        if (waiting.Count == 0) return;
        waiting.RemoveAll(static picture => picture.Handle == 0);

        // Sort the tallest first: each row is as tall as its first picture.
        waiting.Sort(static (one, other) => other.Height - one.Height);
        foreach (var picture in waiting)
        {
            if (sheets.Count == 0 || !sheets[^1].TryAdd(picture, out var area))
            {
                sheets.LastOrDefault()?.Finish();
                sheets.Add(new(card));
                sheets[^1].TryAdd(picture, out area);
            }

            pieces[picture] = new(sheets[^1], area);
        }

        waiting.Clear();
        sheets.LastOrDefault()?.Finish();
    }

    /// <summary>Repacks everything when that saves a sheet, which is cheaper than tracking free space.</summary>
    public void Compact()
    {
        var needed = 0;
        foreach (var (picture, piece) in pieces)
        {
            if (picture.Handle == 0) pieces.Remove(picture);
            else needed += (int)(piece.Area.Width * piece.Area.Height);
        }

        if (needed >= (sheets.Count - 1) * Fullness * SheetSide * SheetSide) return;
        var left = pieces.Keys.ToArray();
        Dispose();
        foreach (var picture in left) Find(picture);
    }

    public void Dispose()
    {
        foreach (var sheet in sheets) sheet.Dispose();
        sheets.Clear();
        pieces.Clear();
        waiting.Clear();
    }

    /// <summary>One texture of the atlas, filled in rows from the upper left corner.</summary>
    sealed class Sheet(GRRecordingContext card) : IDisposable
    {
        readonly SKSurface surface = SKSurface.Create(card, false, new(SheetSide, SheetSide, SKColorType.Rgba8888, SKAlphaType.Premul));
        SKImage? image;
        int right = Gap, top = Gap, rowHeight;

        public SKImage Image => image!;

        public bool TryAdd(SKImage picture, out SKRect area)
        {
            if (right + picture.Width + Gap > SheetSide) (right, top, rowHeight) = (Gap, top + rowHeight + Gap, 0);
            area = SKRect.Create(right, top, picture.Width, picture.Height);
            if (area.Bottom + Gap > SheetSide) return false;

            image?.Dispose();
            image = null;
            surface.Canvas.DrawImage(picture, new SKPoint(right, top), SKSamplingOptions.Default);
            right += picture.Width + Gap;
            rowHeight = Math.Max(rowHeight, picture.Height);
            return true;
        }

        public void Finish()
        {
            if (image is not null) return;
            surface.Canvas.Finish();
            image = surface.Snapshot();
        }

        public void Dispose()
        {
            image?.Dispose();
            surface.Dispose();
        }
    }
}
