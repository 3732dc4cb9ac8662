/*
 * Runs the desktop game from the command line to the exit code, 0 when done and 1 after a fault.
 * Help and --link return before a log or window is opened; otherwise the log, the installation
 * check, the window and the link watcher follow in that order, and leaving the block disposes of
 * them in reverse. Expected exceptions end in one handler.
 */
using Kestova.Desktop;
using Kestova.Engine;
using Kestova.Game;
using Kestova.Game.Core;
using Kestova.Services;
using SkiaSharp;

var hasTerminal = Terminal.TryAttach();
try
{
    var options = Options.Read(args);
    if (options.WantsHelp)
    {
        Console.WriteLine(Options.Help);
        return 0;
    }

    var settings = options.Services is { } settingsFile ? SettingsFile.Read<ServiceSettings>(settingsFile) : new();
    Log.Written += static line =>
    {
        if (line.Level >= LogLevel.Warning) Console.Error.WriteLine(line);
    };
    var folders = options.Data is { } data ? Folders.Inside(data) : Folders.Of("CobbleFord");
    if (options.Link is { } link)
    {
        LinkInbox.Leave(folders.Data, link);
        return 0;
    }

    using var log = new LogFile(folders.Data, TimeProvider.System);
    // The log has to be open by now, since the message about a broken library sends the player to
    // it.
    if (Installation.FindFault(folders.Content) is { } fault)
    {
        Log.Error(fault);
        if (!hasTerminal) WindowHost.ShowError("Cobble Ford", fault);
        return 1;
    }

    // Opened first, so that an unwritable path fails before the game runs.
    using var screenshot = options.Screenshot is { } file ? File.Create(file) : null;
    using var host = OpenOrHandOver(options, folders);
    if (host is null) return 0;

    // Comes after the hand-over, since Watch deletes the link file and would drop a link just left
    // for the running game.
    using var links = LinkInbox.Watch(folders.Data, host.Stage);
    host.Stage.Application.StartLink = options.StartLink;
    ApplicationValues.IsForTesters = options.WantsQa;
    CobbleFord.Start(host.Stage, new() { Settings = settings });
    host.Run(options.Frames);
    if (screenshot is not null) Save(host.Capture(), screenshot);
    return 0;
}
catch (Exception exception) when (exception is ArgumentException or InvalidDataException or IOException
    or UnauthorizedAccessException or PlatformNotSupportedException)
{
    Console.Error.WriteLine(exception.Message);
    if (!hasTerminal) WindowHost.ShowError("Cobble Ford", exception.Message);
    return 1;
}

// Null when the game is running already and has been given the link.
static WindowHost? OpenOrHandOver(Options options, Folders folders)
{
    try
    {
        return new("Cobble Ford", options.Size, folders) { Icon = "hedgehog happy" };
    }
    catch (UnusableFolderException exception) when (exception.IsInUse && options.StartLink is { } link)
    {
        // The running game's watcher reacts to the rename in Leave. Without a link the exception
        // passes on to the caller instead.
        LinkInbox.Leave(folders.Data, link);
        return null;
    }
}

// A missing picture becomes an IOException, so that the run ends with 1.
static void Save(SKImage? picture, Stream target)
{
    using var data = picture?.Encode(SKEncodedImageFormat.Png, 100) ?? throw new IOException("No frame was drawn, so there is no screenshot.");
    data.SaveTo(target);
}
