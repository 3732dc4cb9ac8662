namespace Kestova.Engine;

/// <summary>The folders for content, data, cache and pictures. Those for data and cache are created on first use.</summary>
public sealed class Folders : IDisposable
{
    readonly string data;
    readonly string cache;
    string[] unwanted = [];
    string? cacheOfThisRun;

    Folders(string? content, string data, string cache, string pictures, bool areKept)
    {
        this.data = data;
        this.cache = cache;
        Pictures = pictures;
        Content = content ?? Path.Combine(AppContext.BaseDirectory, "content");
        ArePersistent = areKept;
    }

    /// <summary>The folder of the shipped pictures, fonts, sounds and other content.</summary>
    public string Content { get; }

    /// <summary>Saved games and settings.</summary>
    public string Data => field ??= Make(data);

    /// <summary>
    /// The folder for files that can be fetched or rebuilt; the system may empty it between runs. If it can't be used, a temporary one
    /// takes its place.
    /// </summary>
    public string Cache => field ??= MakeCache();

    /// <summary>Where the player looks for pictures that the program saves for them. It may not exist yet.</summary>
    public string Pictures { get; }

    /// <summary>False when the folders are temporary and deleted after the run.</summary>
    public bool ArePersistent { get; }

    /// <summary>The operating system's standard folders for this program.</summary>
    public static Folders Of(string program, string? content = null) =>
        new(
            content,
            Path.Combine(DataFolder(), program),
            Path.Combine(CacheFolder(), program),
            SystemFolder(Environment.SpecialFolder.MyPictures),
            areKept: true);

    /// <summary>Keeps everything inside one folder, so that it shares nothing with the player's usual game.</summary>
    public static Folders Inside(string folder, string? content = null)
    {
        folder = Path.GetFullPath(folder);
        return new(content, folder, Path.Combine(folder, "cache"), Path.Combine(folder, "pictures"), areKept: true);
    }

    /// <summary>Temporary folders that are deleted at exit.</summary>
    public static Folders CreateTemporary(string? content = null)
    {
        var folder = Path.Combine(Path.GetTempPath(), $"kestova-{Guid.NewGuid():N}");
        return new(content, folder, Path.Combine(folder, "cache"), Path.Combine(folder, "pictures"), areKept: false);
    }

    /// <summary>
    /// Deletes a file or a folder with all that is in it. A worker that the end of the run has overtaken may still write there for a
    /// moment, so it tries for up to five seconds.
    /// </summary>
    public static void Delete(string path)
    {
        for (var triesLeft = 100; ; triesLeft--)
        {
            try
            {
                if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
                else if (File.Exists(path)) File.Delete(path);
                return;
            }
            catch (IOException) when (triesLeft > 0)
            {
                Thread.Sleep(50);
            }
        }
    }

    /// <summary>
    /// Deletes the cache and what has these names in the data folder, an asterisk standing for any text. It waits for the end of the run,
    /// when nothing is written any more.
    /// </summary>
    public void DeleteAtEnd(params string[] names) => unwanted = names;

    public void Dispose()
    {
        if (cacheOfThisRun is { } passing) Log.Guard(() => Delete(passing), "Clearing away the run's own cache");
        if (!ArePersistent) Log.Guard(() => Delete(data), "Clearing away the run's own folder");
        if (!ArePersistent || unwanted.Length == 0) return;
        foreach (var path in unwanted.SelectMany(name => Directory.GetFileSystemEntries(data, name)).Append(Cache))
        {
            Log.Guard(() => Delete(path), "Deleting the player's data");
        }
    }

    string MakeCache()
    {
        try
        {
            // A folder that exists may still belong to somebody else.
            var folder = Make(cache);
            File.Create(Path.Combine(folder, "is-writable"), bufferSize: 1, FileOptions.DeleteOnClose).Dispose();
            return folder;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cache is lost at the end of this run, since its folder can't be used: {exception.Message}");
            return cacheOfThisRun = Directory.CreateTempSubdirectory("kestova-").FullName;
        }
    }

    static string Make(string folder)
    {
        try
        {
            return Directory.CreateDirectory(folder).FullName;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new UnusableFolderException(folder, exception);
        }
    }

    static string DataFolder() => SystemFolder(Environment.SpecialFolder.LocalApplicationData);

    static string CacheFolder()
    {
        if (OperatingSystem.IsWindows()) return Path.GetTempPath();
        if (OperatingSystem.IsMacOS()) return SystemFolder(Environment.SpecialFolder.InternetCache);
        return Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } chosen && Path.IsPathRooted(chosen)
            ? chosen
            : Path.Combine(SystemFolder(Environment.SpecialFolder.UserProfile), ".cache");
    }

    static string SystemFolder(Environment.SpecialFolder kind) => Environment.GetFolderPath(kind, Environment.SpecialFolderOption.DoNotVerify);
}
