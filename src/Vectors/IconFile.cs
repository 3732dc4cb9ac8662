using System.Text.Json.Nodes;
using SkiaSharp;
using Svg.Skia;

namespace Kestova.Vectors;

/// <summary>The program's icon for Windows: PNG pictures in several sizes behind a table of them.</summary>
static class IconFile
{
    const int HeaderBytes = 6;
    const int EntryBytes = 16;

    static readonly int[] sizes = [16, 32, 48, 256];

    /// <summary>Draws a picture of the game. Its recipe may only lay SVG files over one another.</summary>
    public static void Write(string recipes, string name, string target)
    {
        var layers = JsonNode.Parse(File.ReadAllText(recipes))![name]!["layers"]!.AsArray()
            .Select(layer => Path.Combine(Path.GetDirectoryName(recipes)!, (string)layer!.AsObject().Single().Value!));
        var pictures = Array.ConvertAll(sizes, size => Draw(layers, size));
        using var file = new BinaryWriter(File.Create(target));
        file.Write([0, 0, 1, 0, (byte)sizes.Length, 0]);
        var offset = HeaderBytes + EntryBytes * sizes.Length;
        foreach (var (size, picture) in sizes.Zip(pictures))
        {
            // 256 is written as 0. One plane with 32 bits for each pixel follows.
            file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            file.Write(picture.Length);
            file.Write(offset);
            offset += picture.Length;
        }

        foreach (var picture in pictures) file.Write(picture);
    }

    static byte[] Draw(IEnumerable<string> layers, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        foreach (var layer in layers)
        {
            using var svg = new SKSvg();
            var picture = svg.Load(layer) ?? throw new InvalidDataException($"{layer} is no SVG that can be drawn.");
            var scale = SKMatrix.CreateScale(size / picture.CullRect.Width, size / picture.CullRect.Height);
            surface.Canvas.DrawPicture(picture, scale);
        }

        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
