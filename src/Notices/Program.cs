// Writes the licences of everything that ships with the game and isn't ours into one file. It runs when the game is published.

using System.Text.Json;
using System.Xml.Linq;

// At least one package folder must follow the target.
if (args is not [var target, .. { Length: > 0 } folders])
{
    Console.Error.WriteLine("Usage: Notices TARGET PACKAGE...\nPACKAGE is the folder of an installed NuGet or npm package.");
    return 2;
}

// For packages that carry no text of their own.
var licences = Path.Combine(AppContext.BaseDirectory, "Licences");
try
{
    // Sorting makes the result independent of the order of the arguments. Packages whose owner and
    // licence texts are identical share one entry, with their names listed above a single copy.
    var sections = folders.Distinct().Order()
        .Select(Describe)
        .GroupBy(static package => package.Texts, static package => package.Name)
        .Select(static works => $"{new string('=', 80)}\n{string.Join('\n', works)}\n\n{works.Key}\n");
    // The sections are evaluated while this text is built, before the target is opened, so a
    // missing licence leaves an earlier file untouched.
    File.WriteAllText(target, "Cobble Ford contains the following works of others.\n\n" + string.Join('\n', sections));
    return 0;
}
catch (FileNotFoundException exception)
{
    // This is the form in which MSBuild recognises an error in a tool's output.
    Console.Error.WriteLine($"{exception.FileName}: error : This licence is missing. {exception.Message}");
    return 1;
}

(string Name, string Texts) Describe(string folder)
{
    // A nuspec file marks a NuGet package; any other folder is read as npm.
    var (name, version, owner, licence) = Directory.EnumerateFiles(folder, "*.nuspec").FirstOrDefault() is { } nuspec ? ReadNuGet(nuspec) : ReadNpm(folder);
    string[] texts =
    [
        .. Directory.EnumerateFiles(folder, "LICENSE*").Order().DefaultIfEmpty(Path.Combine(licences, licence + ".txt")).Select(File.ReadAllText),
        .. Directory.EnumerateFiles(folder, "THIRD-PARTY-NOTICES*").Select(File.ReadAllText),

        // What a package contains without saying so.
        .. Directory.EnumerateFiles(licences, Path.GetFileName(name) + ".txt").Select(File.ReadAllText),
    ];
    // Line endings are unified because the grouping compares texts exactly. TrimStart removes the
    // blank lines that an empty owner, as from npm, leaves in front.
    return ($"{name} {version}", string.Join("\n\n", texts.Prepend(owner).Select(static text => text.ReplaceLineEndings("\n").Trim('\n'))).TrimStart());
}

static (string Name, string Version, string Owner, string Licence) ReadNuGet(string file)
{
    // Elements are matched by local name, since the XML namespace of a nuspec varies with its
    // schema.
    var metadata = XDocument.Load(file).Root!.Elements().First();
    var hasCopyright = metadata.Elements().Any(static element => element.Name.LocalName == "copyright");
    return (Read("id"), Read("version"), Read(hasCopyright ? "copyright" : "authors"), Read("license"));

    string Read(string name) => metadata.Elements().First(element => element.Name.LocalName == name).Value;
}

static (string Name, string Version, string Owner, string Licence) ReadNpm(string folder)
{
    using var package = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "package.json")));
    return (Read("name"), Read("version"), "", Read("license"));

    string Read(string name) => package.RootElement.GetProperty(name).GetString()!;
}
