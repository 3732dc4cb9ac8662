// Turns SVG files into lists of drawing calls, which the game plays back at any size. It runs while the game is built:
// reading SVG takes a library that costs each start a third of a second and twenty megabytes.

using Kestova.Vectors;
using ShimSkiaSharp;
using Svg.Skia;

if (args is ["--icon", var recipes, var name, var icon])
{
    IconFile.Write(recipes, name, icon);
    return 0;
}

if (args is not [var from, var to])
{
    Console.Error.WriteLine("Usage: Vectors FROM-FOLDER TO-FOLDER\n       Vectors --icon RECIPES NAME TARGET");
    return 2;
}

foreach (var file in Directory.EnumerateFiles(from, "*.svg", SearchOption.AllDirectories))
{
    using var svg = new SKSvg();
    if (svg.Load(file) is not { CullRect: { Width: > 0, Height: > 0 } } || svg.Model is not { } drawing)
    {
        Console.Error.WriteLine($"{file}: error : This is no SVG that can be drawn.");
        return 1;
    }

    var target = Path.ChangeExtension(Path.Combine(to, Path.GetRelativePath(from, file)), ".skp");
    Directory.CreateDirectory(Path.GetDirectoryName(target)!);
    Simplify(drawing);
    using var picture = svg.SkiaModel.ToSKPicture(drawing);
    using var data = picture!.Serialize();
    using var stream = File.Create(target);
    data.SaveTo(stream);
}

return 0;

// Gradients take twice as long with dithering, which nobody can see in them.
static void Simplify(SKPicture drawing)
{
    foreach (var command in drawing.Commands ?? [])
    {
        if (command is DrawPathCanvasCommand { Paint: { } paint }) paint.IsDither = false;
        if (command is DrawPictureCanvasCommand { Picture: { } inner }) Simplify(inner);
    }
}
