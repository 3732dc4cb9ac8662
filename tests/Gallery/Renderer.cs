/*
 * Turns exhibits into PNG files and collects their faults. RenderAll only splits the names among
 * child processes of this same program, which come back in through Render with their share. Check
 * gathers the problems of one picture, while the private Render plays the exhibit in a headless
 * game and saves it. One problem makes the result false, which becomes the exit code that
 * RenderAll reads.
 */
using System.Diagnostics;
using Kestova.Game.Core;

namespace Kestova.Gallery;

/// <summary>Saves the pictures of exhibits and reports what is wrong with them.</summary>
static class Renderer
{
    /// <summary>The game's systems are static, so each core gets a process of its own, with a share of the exhibits.</summary>
    /// <returns>Whether all of them are free of faults.</returns>
    public static bool RenderAll(string[] languages, string folder)
    {
        var count = Math.Min(Environment.ProcessorCount, 8);
        // Deals by remainder: 10 exhibits on 4 cores give the first worker numbers 0, 4 and 8.
        // Fewer exhibits than cores give fewer workers.
        var workers = Exhibit.All.Index()
            .GroupBy(entry => entry.Index % count, static entry => entry.Item.Name)
            .Select(names => Process.Start(
                "dotnet",
                [typeof(Renderer).Assembly.Location, "--language", string.Join(',', languages), "--render", folder, .. names]))
            .ToList();
        // ToList has already started them, so they run side by side during this wait.
        workers.ForEach(static worker => worker.WaitForExit());
        return workers.TrueForAll(static worker => worker.ExitCode == 0);
    }

    /// <inheritdoc cref="RenderAll" path="/returns"/>
    public static bool Render(IEnumerable<Exhibit> exhibits, string[] languages, string folder)
    {
        var isWell = true;
        foreach (var language in languages)
        {
            var pictures = Directory.CreateDirectory(languages.Length > 1 ? Path.Combine(folder, language) : folder);
            foreach (var exhibit in exhibits)
            {
                foreach (var problem in Check(exhibit, language, Path.Combine(pictures.FullName, $"{exhibit.Name}.png")))
                {
                    Console.Error.WriteLine($"{exhibit.Name} ({language}): {problem}");
                    isWell = false;
                }
            }
        }

        return isWell;
    }

    /// <summary>
    /// An exception counts as a problem of this exhibit, so the remaining ones are still rendered.
    /// </summary>
    static string[] Check(Exhibit exhibit, string language, string file)
    {
        using var faults = new Faults();
        if (exhibit.ExpectedFault is { } expected) faults.Expect(expected);
        try
        {
            // The order matters: Render plays the exhibit first, and only then are the faults read
            // that it caused.
            return [.. Render(exhibit, language, file), .. faults.Check()];
        }
        catch (Exception exception)
        {
            return [.. faults.Check(), exception.ToString()];
        }
    }

    /// <returns>The texts that don't fit.</returns>
    static string[] Render(Exhibit exhibit, string language, string file)
    {
        using var game = new HeadlessGame();
        game.Host.ResizeWindow(exhibit.Width, 1280);
        var host = game.Host;
        // Set before the game starts or loads, so that its texts come up in this language.
        ProfileStorage.languageCode = language;
        if (exhibit.Build is null) game.Start(exhibit.Setup);
        else game.Load(exhibit.Setup);
        if (exhibit.BuildView() is { } view) host.Stage.Root.Add(view);
        host.Wait(exhibit.Seconds);
        exhibit.Play?.Invoke(host);

        host.SavePicture(file);
        Console.WriteLine(file);
        return exhibit.ShrinksTexts ? [] : [.. TextFitCheck.FindOn(host.Stage)];
    }
}
