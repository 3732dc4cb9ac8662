namespace Kestova.Game.App;

/// <summary>Empties the game's cache folder when it has grown too large.</summary>
public static class CacheCleaner
{
    const long MaxBytes = 200_000_000;

    /// <summary>Events that wait for consent and the last remote values can't be fetched again offline.</summary>
    static readonly string[] kept = ["dataevents.ds", "remoteConfigCache.json"];

    public static void Clean()
    {
        var withoutLinks = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        var files = new DirectoryInfo(Stage.Current.Folders.Cache).GetFiles("*", withoutLinks);
        var bytes = files.Sum(static file => file.Length);
        if (bytes <= MaxBytes) return;
        Log.Info($"The cache holds {bytes / 1_000_000} MB and is emptied.");
        foreach (var file in files.Where(static file => !kept.Contains(file.Name))) file.Delete();
    }
}
