/*
 * Runs the Gallery as a window for browsing exhibits or as a renderer that saves their pictures,
 * depending on the arguments. A valid language list is stripped first, so the switch sees only
 * what follows it. Rendering by name is also the way in for the worker processes of RenderAll.
 * Exit code 1 means faults or a duplicate name, 2 a wrong call.
 */
using Kestova.Engine;
using Kestova.Gallery;
using Kestova.Game.Content;

string[] languages = [MergeLocalization.CODE_ENGLISH];
// An unknown code leaves args untouched, so the call ends in the usage text.
if (args is ["--language", var wanted, .. var rest] && wanted.Split(',').All(MergeLocalization.localesIds.Contains))
{
    (languages, args) = (wanted.Split(','), rest);
}

// Names become file names, so twins would overwrite each other's picture. Without twins,
// FirstOrDefault gives a pair whose Key is null.
if (Exhibit.All.CountBy(static exhibit => exhibit.Name).FirstOrDefault(static name => name.Value > 1).Key is { } twice)
{
    Console.Error.WriteLine($"Two exhibits are called \"{twice}\".");
    return 1;
}

switch (args)
{
    case []:
        Open(languages[0]);
        return 0;
    case ["--render", var folder]:
        return Renderer.RenderAll(languages, folder) ? 0 : 1;
    case ["--render", var folder, .. var names]:
        if (names.Except(Exhibit.All.Select(static exhibit => exhibit.Name)).ToArray() is [_, ..] unknown)
        {
            Console.Error.WriteLine($"There is no exhibit called {string.Join(", ", unknown)}.");
            return 2;
        }

        return Renderer.Render(Exhibit.All.Where(exhibit => names.Contains(exhibit.Name)), languages, folder) ? 0 : 1;
    default:
        Console.Error.WriteLine($"""
            Usage: Gallery [--language CODE[,CODE...]] [--render FOLDER [NAME...]]
            CODE is one of {string.Join(", ", MergeLocalization.localesIds)}. With several, each gets a folder of its own.
            Rendering reports texts that don't fit, logged errors and missing content, and then exits with 1.
            """);
        return 2;
}

static void Open(string language)
{
    Log.Written += static line =>
    {
        if (line.Level == LogLevel.Error || line.IsAboutMissingContent) Console.Error.WriteLine(line);
    };

    using var host = new WindowHost("Cobble Ford Gallery");
    host.Stage.Root.Add(new Node("Gallery") { new Browser(language) });
    host.Run();
}
