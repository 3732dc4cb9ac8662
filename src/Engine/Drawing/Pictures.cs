using System.Numerics;
using System.Text.Json;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>One layer of a recipe: a picture, and how it lies in the whole. Sizes and places are shares of the whole.</summary>
public sealed record Layer
{
    /// <summary>A picture sign of the library, an SVG file beside the recipes, or the name of another recipe.</summary>
    public required string Art { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>From the middle to the right.</summary>
    public float X { get; init; }

    /// <summary>From the middle upwards.</summary>
    public float Y { get; init; }

    /// <summary>In degrees, against the clock.</summary>
    public float Turn { get; init; }

    public bool Mirrored { get; init; }

    public string Tint { get; init; } = "white";

    public bool Grey { get; init; }
}

/// <summary>How a sprite is put together.</summary>
public sealed record Recipe
{
    public float Width { get; init; } = 256;

    public float Height { get; init; } = 256;

    /// <summary>Left, top, right, bottom: the margins that don't stretch.</summary>
    public float[]? Border { get; init; }

    public required Layer[] Layers { get; init; }
}

/// <summary>
/// All pictures by name. A name is that of a recipe, or a sign such as 🍞 or an SVG file by itself. What can't be found
/// is said once in the log and shown as a placeholder.
/// </summary>
public sealed class Pictures
{
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip };

    readonly string folder;
    readonly Dictionary<string, Recipe> recipes = [];
    readonly Dictionary<string, Sprite> sprites = [];

    public Pictures(string folder)
    {
        this.folder = folder;
        var list = Path.Combine(folder, "pictures");
        if (!Directory.Exists(list)) return;
        foreach (var file in Directory.EnumerateFiles(list, "*.json").Order(StringComparer.Ordinal)) ReadRecipes(file);
    }

    public Sprite this[string name] => sprites.TryGetValue(name, out var known) ? known : sprites[name] = Make(name);

    public bool Has(string name) => recipes.ContainsKey(name) || FindFile(name) is not null;

    void ReadRecipes(string file)
    {
        try
        {
            using var stream = File.OpenRead(file);
            foreach (var (name, recipe) in JsonSerializer.Deserialize<Dictionary<string, Recipe>>(stream, format)!)
            {
                if (!recipes.TryAdd(name, recipe)) Log.Warning($"The picture '{name}' in {Path.GetFileName(file)} exists already; the first one stays.");
            }
        }
        catch (JsonException exception)
        {
            Log.Error($"The recipes in {Path.GetFileName(file)} can't be read, so its pictures are missing", exception);
        }
    }

    Sprite Make(string name)
    {
        var recipe = recipes.GetValueOrDefault(name);
        if (recipe is null && FindFile(name) is null)
        {
            Log.Warning($"There is no picture '{name}'; a placeholder stands in for it.");
            return new(name, new(256), PaintPlaceholder);
        }

        recipe ??= new() { Layers = [new() { Art = name }] };
        var size = new Vector2(recipe.Width, recipe.Height);
        return new(name, size, canvas => PaintLayers(canvas, recipe, size))
        {
            Border = recipe.Border is [var left, var top, var right, var bottom] ? new(left, top, right, bottom) : default,
        };
    }

    void PaintLayers(SKCanvas canvas, Recipe recipe, Vector2 size)
    {
        foreach (var layer in recipe.Layers)
        {
            canvas.Save();
            canvas.Translate(size.X * (0.5f + layer.X), size.Y * (0.5f - layer.Y));
            canvas.RotateDegrees(-layer.Turn);
            canvas.Scale(layer.Mirrored ? -layer.Size : layer.Size, layer.Size);
            PaintArt(canvas, layer, size);
            canvas.Restore();
        }
    }

    /// <summary>Paints around the middle.</summary>
    void PaintArt(SKCanvas canvas, Layer layer, Vector2 size)
    {
        using var tint = ((Color)layer.Tint).ToFilter();
        using var paint = new SKPaint { ColorFilter = layer.Grey ? Skia.Grey : tint };
        var area = SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y);
        if (recipes.TryGetValue(layer.Art, out var inner))
        {
            canvas.SaveLayer(area, paint);
            canvas.Translate(area.Left, area.Top);
            PaintLayers(canvas, inner, size);
            canvas.Restore();
        }
        else if (FindFile(layer.Art) is not { } file)
        {
            Log.Warning($"There is no art '{layer.Art}'.");
        }
        else if (file.EndsWith(".svg", StringComparison.Ordinal))
        {
            using var svg = new Svg.Skia.SKSvg();
            var picture = svg.Load(file) ?? throw new InvalidDataException($"{file} is no SVG that can be drawn.");
            var scale = Math.Min(size.X / picture.CullRect.Width, size.Y / picture.CullRect.Height);
            canvas.Scale(scale);
            canvas.Translate(-picture.CullRect.MidX, -picture.CullRect.MidY);
            canvas.DrawPicture(picture, paint);
        }
        else
        {
            using var image = SKImage.FromEncodedData(file);
            var side = Math.Min(size.X, size.Y);
            canvas.DrawImage(image, SKRect.Create(-side / 2, -side / 2, side, side), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        }
    }

    /// <summary>The library names its files after the code points of the sign that they show.</summary>
    string? FindFile(string art)
    {
        if (art.EndsWith(".svg", StringComparison.Ordinal)) return Existing(Path.Combine(folder, "pictures", art));
        if (art.Length == 0 || char.IsAsciiLetter(art[0])) return null;
        var code = string.Join('-', art.EnumerateRunes().Select(rune => rune.Value.ToString("x4")));
        return Existing(Path.Combine(folder, "art", $"{code}.webp")) ?? Existing(Path.Combine(folder, "art", $"{code}-fe0f.webp"));
    }

    static string? Existing(string file) => File.Exists(file) ? file : null;

    static void PaintPlaceholder(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xC9, 0x8F, 0x52), Style = SKPaintStyle.Stroke, StrokeWidth = 12, StrokeCap = SKStrokeCap.Round };
        using var dashes = SKPathEffect.CreateDash([28, 24], 0);
        paint.PathEffect = dashes;
        canvas.DrawRoundRect(new(24, 24, 232, 232), 40, 40, paint);
    }
}
