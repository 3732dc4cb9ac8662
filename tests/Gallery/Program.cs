using System.Globalization;
using Kestova.Engine;
using Kestova.Gallery;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Core;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;

Log.Written += static line =>
{
    if (line.Level == LogLevel.Error) Console.Error.WriteLine($"{line.Text} {line.Exception}");
};

var language = MergeLocalization.CODE_ENGLISH;
if (args is ["--language", var wanted, .. var rest] && MergeLocalization.localesIds.Contains(wanted)) (language, args) = (wanted, rest);
switch (args)
{
    case []:
        Open(language);
        return 0;

    case ["--render", var folder, .. var names]:
        return RenderAll(language, folder, names);

    default:
        Console.Error.WriteLine($"""
            Usage: Gallery [--language CODE] [--render FOLDER [NAME...]]
            CODE is one of {string.Join(", ", MergeLocalization.localesIds)}. It tells which texts don't fit, and then answers 1.
            """);
        return 2;
}

static void Open(string language)
{
    using var host = new WindowHost("Cobble Ford Gallery");
    ProfileStorage.languageCode = language;
    SoundController.Init();
    host.Stage.Root.Add(Browser.Build());
    host.Run();
}

static int RenderAll(string language, string folder, string[] names)
{
    if (names.Except(Exhibit.All.Select(static exhibit => exhibit.Name)).ToArray() is { Length: > 0 } unknown)
    {
        Console.Error.WriteLine($"There is no exhibit called {string.Join(", ", unknown)}.");
        return 2;
    }

    Directory.CreateDirectory(folder);
    var allFits = true;
    foreach (var exhibit in Exhibit.All)
    {
        if (names.Length == 0 || names.Contains(exhibit.Name)) allFits &= Render(exhibit, language, folder);
    }

    return allFits ? 0 : 1;
}

static bool Render(Exhibit exhibit, string language, string folder)
{
    using var game = new HeadlessGame(width: exhibit.Width);
    var host = game.Host;
    host.Resize(exhibit.Width, 1280);
    ProfileStorage.languageCode = language;
    host.Stage.Root.Add(new Node("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), exhibit.Build() });
    host.Wait(exhibit.Seconds);
    exhibit.Play?.Invoke(host);
    var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{exhibit.Name}.png"));
    host.SavePicture(file);
    Console.WriteLine(file);
    if (exhibit.ShrinksTexts) return true;
    var misfits = Misfits.FindOn(host.Stage).ToArray();
    foreach (var misfit in misfits) Console.Error.WriteLine($"{exhibit.Name} ({language}): {misfit}");
    return misfits.Length == 0;
}
