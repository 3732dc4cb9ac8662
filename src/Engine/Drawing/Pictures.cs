using System.Collections.Concurrent;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>One layer of a recipe: a picture and its placement. Sizes and positions are fractions of the whole sprite.</summary>
public sealed record Layer
{
    /// <summary>An emoji from the art library, an SVG file beside the recipes, or the name of another recipe.</summary>
    public required string Art { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>The offset from the centre; positive is right.</summary>
    public float X { get; init; }

    /// <summary>The offset from the centre; positive is up.</summary>
    public float Y { get; init; }

    /// <summary>In degrees, counterclockwise.</summary>
    public float Turn { get; init; }

    public bool Mirrored { get; init; }

    /// <summary>Lays another recipe out in its own proportions, as wide as the whole, instead of stretching its places to the whole.</summary>
    public bool KeepsShape { get; init; }

    public string Tint { get; init; } = "white";

    public bool Grey { get; init; }

    /// <summary>Puts the layer out of focus by this share of its width, as the background of a photo is.</summary>
    public float Blur { get; init; }
}

/// <summary>How a sprite is put together.</summary>
public sealed record Recipe
{
    public float Width { get; init; } = 256;

    public float Height { get; init; } = 256;

    /// <summary>Left, top, right, bottom: the margins that don't stretch.</summary>
    public float[]? Border { get; init; }

    /// <inheritdoc cref="Sprite.MaxPixels"/>
    public float MaxPixels { get; init; } = Sprite.LargestSide;

    public required Layer[] Layers { get; init; }
}

/// <summary>
/// All sprites by name: a recipe, an emoji such as 🍞, or an SVG file. A missing or broken picture is logged and shown as a
/// placeholder. Thread-safe.
/// </summary>
public sealed class Pictures
{
    /// <summary>Deeper nesting of recipes is treated as a cycle.</summary>
    const int MaxLevels = 8;

    const string Drawing = ".skp";

    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        RespectNullableAnnotations = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly string folder;
    readonly Lazy<Dictionary<string, Recipe>> recipes;
    readonly ConcurrentDictionary<string, Sprite> sprites = [];

    public Pictures(string folder)
    {
        this.folder = folder;
        recipes = new(ReadRecipes);
    }

    public Sprite this[string name] => sprites.GetOrAdd(name, Make);

    public bool Has(string name) => recipes.Value.ContainsKey(name) || FindFile(name) is not null;

    Dictionary<string, Recipe> ReadRecipes()
    {
        var read = new Dictionary<string, Recipe>();
        var list = Path.Combine(folder, "pictures");
        if (!Directory.Exists(list)) return read;
        foreach (var file in Directory.EnumerateFiles(list, "*.json").Order(StringComparer.Ordinal)) ReadRecipes(file, read);
        return read;
    }

    static void ReadRecipes(string file, Dictionary<string, Recipe> read)
    {
        try
        {
            foreach (var (name, recipe) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(file), format) ?? [])
                ReadRecipe(file, name, recipe, read);
        }
        catch (JsonException exception)
        {
            Log.Error($"The recipes in {Path.GetFileName(file)} can't be read, so its pictures are missing", exception);
        }
    }

    static void ReadRecipe(string file, string name, JsonElement text, Dictionary<string, Recipe> read)
    {
        try
        {
            var recipe = text.Deserialize<Recipe>(format) ?? throw new JsonException("It is empty.");
            if (recipe.Width <= 0 || recipe.Height <= 0 || recipe.MaxPixels < 1) throw new JsonException("It has no size.");
            if (recipe.Border is not (null or [_, _, _, _])) throw new JsonException("A border has four sides.");
            if (!read.TryAdd(name, recipe)) Log.Warning($"The picture '{name}' in {Path.GetFileName(file)} exists already; the first one stays.");
        }
        catch (JsonException exception)
        {
            Log.Error($"The picture '{name}' in {Path.GetFileName(file)} can't be read", exception);
        }
    }

    Sprite Make(string name)
    {
        if (!Has(name))
        {
            Log.MissingContent($"There is no picture '{name}'; a placeholder stands in for it.");
            return new(name, new(256), static canvas => Sprite.PaintPlaceholder(canvas, new(256)));
        }

        var recipe = recipes.Value.GetValueOrDefault(name) ?? new() { Layers = [new() { Art = name }] };
        var size = new Vector2(recipe.Width, recipe.Height);
        return new(name, size, canvas => PaintLayers(canvas, recipe, size, 0))
        {
            InStrips = true,
            MaxPixels = recipe.MaxPixels,
            Border = recipe.Border is [var left, var top, var right, var bottom] ? new(left, top, right, bottom) : default,
        };
    }

    void PaintLayers(SKCanvas canvas, Recipe recipe, Vector2 size, int level)
    {
        if (level == MaxLevels) throw new InvalidDataException("Its recipe contains itself.");
        foreach (var layer in recipe.Layers)
        {
            canvas.Save();
            canvas.Translate(size.X * (0.5f + layer.X), size.Y * (0.5f - layer.Y));
            canvas.RotateDegrees(-layer.Turn);
            canvas.Scale(layer.Mirrored ? -layer.Size : layer.Size, layer.Size);
            PaintArt(canvas, layer, size, level);
            canvas.Restore();
        }
    }

    /// <summary>Paints a layer's art centred on the origin.</summary>
    void PaintArt(SKCanvas canvas, Layer layer, Vector2 size, int level)
    {
        // Even a paint without effect would make Skia allocate an offscreen layer.
        var filter = Skia.Filter(layer.Tint, layer.Grey);
        using var blur = layer.Blur > 0 ? SKImageFilter.CreateBlur(layer.Blur * size.X, layer.Blur * size.X) : null;
        using var paint = filter is null && blur is null ? null : new SKPaint { ColorFilter = filter, ImageFilter = blur };
        if (recipes.Value.TryGetValue(layer.Art, out var inner))
        {
            if (layer.KeepsShape) size.Y = size.X * inner.Height / inner.Width;
            var area = SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y);
            if (paint is null) canvas.Save();
            else canvas.SaveLayer(area, paint);
            canvas.Translate(area.Left, area.Top);
            PaintLayers(canvas, inner, size, level + 1);
            canvas.Restore();
            return;
        }

        var file = FindFile(layer.Art) ?? throw new FileNotFoundException($"There is no art '{layer.Art}'.");
        if (file.EndsWith(Drawing, StringComparison.Ordinal)) PaintVectors(canvas, file, size, paint);
        else PaintPixels(canvas, file, Math.Min(size.X, size.Y), paint);
    }

    static void PaintPixels(SKCanvas canvas, string file, float side, SKPaint? paint)
    {
        var area = SKRect.Create(-side / 2, -side / 2, side, side);
        if (canvas.QuickReject(area)) return;
        using var image = SKImage.FromEncodedData(file) ?? throw new InvalidDataException($"{file} is no picture that can be read.");
        canvas.DrawImage(image, area, smooth, paint);
    }

    static void PaintVectors(SKCanvas canvas, string file, Vector2 size, SKPaint? paint)
    {
        using var data = SKData.Create(file);
        using var picture = (data is null ? null : SKPicture.Deserialize(data)) ?? throw new InvalidDataException($"{file} is no drawing that can be read.");
        var bounds = picture.CullRect;
        canvas.Scale(Math.Min(size.X / bounds.Width, size.Y / bounds.Height));
        canvas.Translate(-bounds.MidX, -bounds.MidY);
        canvas.ClipRect(bounds);
        canvas.DrawPicture(picture, paint);
    }

    /// <summary>Library files are named after the emoji's code points. Our SVG files are compiled to Skia pictures by the build.</summary>
    string? FindFile(string art)
    {
        if (art.EndsWith(".svg", StringComparison.Ordinal)) return Existing(Path.ChangeExtension(Path.Combine(folder, "pictures", art), Drawing));
        if (art.Length == 0 || char.IsAsciiLetter(art[0])) return null;
        var code = string.Join('-', art.EnumerateRunes().Select(static rune => rune.Value.ToString("x4")));
        return Existing(Path.Combine(folder, "art", $"{code}.webp")) ?? Existing(Path.Combine(folder, "art", $"{code}-fe0f.webp"));
    }

    static string? Existing(string file) => File.Exists(file) ? file : null;
}
