using Kestova.Desktop;
using Kestova.Engine;
using Kestova.Game;
using SkiaSharp;

try
{
    var options = Options.Read(args);
    if (options.WantsHelp)
    {
        Console.WriteLine(Options.Help);
        return 0;
    }

    Log.Written += static line => Console.Error.WriteLine(line.Exception is null ? line.Text : $"{line.Text}: {line.Exception}");
    var folders = options.Data is { } data ? Folders.Inside(data) : Folders.Of("CobbleFord");
    using var host = new WindowHost("Cobble Ford", options.Size, folders);
    CobbleFord.Start(host.Stage);
    host.Run(options.Frames);
    if (options.Screenshot is { } file) Save(host.Capture(), file);
    return 0;
}
catch (Exception exception) when (exception is ArgumentException or IOException or UnauthorizedAccessException or PlatformNotSupportedException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

static void Save(SKImage? picture, string file)
{
    using var data = picture?.Encode(SKEncodedImageFormat.Png, 100) ?? throw new IOException("No frame was drawn, so there is no screenshot.");
    using var stream = File.Create(file);
    data.SaveTo(stream);
}
