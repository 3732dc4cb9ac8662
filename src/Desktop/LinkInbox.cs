using Kestova.Engine;

namespace Kestova.Desktop;

/// <summary>
/// Brings deep links into the running game. A desktop starts a second process for each link, which leaves it in a file of the
/// player's data folder and ends.
/// </summary>
static class LinkInbox
{
    const string Name = "link.txt";

    public static void Leave(string folder, string link)
    {
        var path = Path.Combine(folder, Name);
        File.WriteAllText(path + ".next", link);
        File.Move(path + ".next", path, overwrite: true);
    }

    public static IDisposable Watch(string folder, Stage stage)
    {
        var path = Path.Combine(folder, Name);
        File.Delete(path);
        var watcher = new FileSystemWatcher(folder, Name);
        watcher.Renamed += (_, _) => stage.MainThread.Post(Take);
        try
        {
            watcher.EnableRaisingEvents = true;
        }
        catch (IOException exception)
        {
            // The system limits the number of watched folders, which is no reason not to play.
            Log.Warning($"Links won't reach this game while it runs: {exception.Message}");
        }

        return watcher;

        void Take()
        {
            if (!File.Exists(path)) return;
            var link = File.ReadAllText(path);
            File.Delete(path);
            stage.Application.ActivateDeepLink(link);
        }
    }
}
