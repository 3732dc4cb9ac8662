using Kestova.Game.Ui;
using SkiaSharp;

namespace Kestova.Game.Albums;

/// <summary>Stamps the game's name on a wallpaper and saves it as a picture file.</summary>
public static class SharingWatermark
{
    /// <summary>The share of the free height that lies below the stamp.</summary>
    const float WatermarkPosition = 0.1f;

    const string Name = "Cobble Ford", FontFile = "Nunito_900Black.ttf";
    const float Width = 1242, Height = 200;

    /// <summary>The hedgehog and the name, on a transparent strip.</summary>
    public static Sprite Create()
    {
        var (hedgehog, fontPath) = (Stage.Current.Pictures["hedgehog happy"], Path.Combine(Stage.Current.Folders.Content, "fonts", FontFile));
        return new("watermark", new(Width, Height), canvas =>
        {
            using var typeface = SKTypeface.FromFile(fontPath);
            using var font = new SKFont(typeface, 110);
            using var mascot = hedgehog.Render(170 / hedgehog.Size.X);
            using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 24, StrokeJoin = SKStrokeJoin.Round };
            var left = (Width - mascot.Width - font.MeasureText(Name)) / 2;
            canvas.DrawImage(mascot, left - 10, 10, SKSamplingOptions.Default);
            foreach (var (color, isOutline) in ((Color, bool)[])[(Theme.Logo.Outline, true), (Theme.Logo.Color, false)])
            {
                (paint.Color, paint.IsStroke) = (color.ToSkia(), isOutline);
                canvas.DrawText(Name, left + mascot.Width + 10, 142, SKTextAlign.Left, font, paint);
            }
        });
    }

    /// <summary>A copy of the picture with the watermark across its whole width. Any thread may call it.</summary>
    public static SKImage AddWatermark(Sprite picture, Sprite watermark)
    {
        using var pixels = picture.Render(1);
        using var stamp = watermark.Render(pixels.Width / watermark.Size.X);
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888));
        var free = pixels.Height - stamp.Height;
        surface.Canvas.DrawImage(pixels, 0, 0, SKSamplingOptions.Default);
        surface.Canvas.DrawImage(stamp, 0, free - MathF.Round(WatermarkPosition * free), SKSamplingOptions.Default);
        return surface.Snapshot();
    }

    /// <summary>Saves the stamped picture in a file of its own, and returns the path. It never replaces another picture.</summary>
    /// <param name="number">Distinguishes the file's name from those of the game's other pictures.</param>
    public static string Save(Sprite picture, Sprite watermark, string folder, int number)
    {
        using var image = AddWatermark(picture, watermark);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(folder);
        for (var copy = 1; ; copy++)
        {
            var path = Path.Combine(folder, copy == 1 ? $"{Name} {number}.png" : $"{Name} {number} ({copy}).png");
            if (!File.Exists(path)) File.WriteAllBytes(path, png.AsSpan());
            else if (!png.AsSpan().SequenceEqual(File.ReadAllBytes(path))) continue;
            return path;
        }
    }
}
