using System.Globalization;
using Kestova.Engine;
using Kestova.Gallery;
using Kestova.Game.App;
using Kestova.Game.Ui;

Log.Written += static line => Console.Error.WriteLine($"{line.Text} {line.Exception}");

switch (args)
{
    case []:
        using (var host = new WindowHost("Cobble Ford Gallery"))
        {
            SoundController.Init();
            host.Stage.Root.Add(Browser.Build());
            host.Run();
        }

        return 0;

    case ["--render", var folder, .. var names]:
        Directory.CreateDirectory(folder);
        foreach (var exhibit in Exhibit.All)
        {
            if (names.Length == 0 || names.Contains(exhibit.Name)) Render(exhibit, folder);
        }

        return 0;

    default:
        Console.Error.WriteLine("Usage: Gallery [--render FOLDER [NAME...]]");
        return 2;
}

static void Render(Exhibit exhibit, string folder)
{
    using var host = new HeadlessHost();
    SoundController.Init();
    host.Stage.Root.Add(new Node("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), exhibit.Build() });
    host.Wait(exhibit.Seconds);
    exhibit.Play?.Invoke(host);
    var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{exhibit.Name}.png"));
    host.SavePicture(file);
    Console.WriteLine(file);
}
