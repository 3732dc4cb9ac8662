namespace Kestova.Game.Content;

/// <summary>A file that the game fetches from its CDN by name and keeps on the device. The kinds say how it is checked, stored and read.</summary>
/// <param name="name">What the hash file calls it.</param>
/// <param name="fileName">On the CDN and on the device.</param>
public abstract partial class RemoteAsset(string name, string fileName)
{
    public enum Result
    {
        None,
        InProgress,
        Failed,
        Succeed,
    }

    /// <summary>Raised after each load that has succeeded.</summary>
    public event Action? onUpdated;

    /// <summary>The base address of the settings, which ends in a slash; null when they name none.</summary>
    public static string? FallbackServerURL => Outside.Services.Settings.Cdn.Address is { } address ? address.AbsoluteUri.TrimEnd('/') + "/" : null;

    /// <summary>The base address in force; null when the game has no CDN.</summary>
    public static string? ServerURL => CdnUrlProvider.CurrentUrl ?? FallbackServerURL;

    public string name { get; } = name;

    public string fileName { get; } = fileName;

    public string assetName => fileName.Length > 0 ? fileName : name;

    /// <summary>A full address, for a file that doesn't lie below the base address.</summary>
    public string url { get; init; } = "";

    /// <summary>No longer used: its copy is deleted, and the delivery passes it over.</summary>
    public bool isObsolete { get; init; }

    /// <summary>A copy from the fallback address is fetched again in full.</summary>
    public bool overridable { get; init; }

    /// <summary>It arrives inside a <see cref="RemoteBundle"/>.</summary>
    public bool bundled { get; internal set; }

    public long bytesLoaded { get; private set; }

    public long bytesTotal { get; private set; }

    public Result resultState { get; private set; }

    /// <summary>The Last-Modified header of its last download, or nothing.</summary>
    public string lastModifiedRemote => Cache.GetLastModified(fileName);

    /// <summary>The content comes with the game and is never downloaded.</summary>
    public virtual bool local => false;

    /// <summary>Apart from the save and the log, so that no download can replace those.</summary>
    protected virtual string Folder => Path.Combine(Stage.Current.Folders.Data, "RemoteAssets");

    /// <summary>Null for a name that would lead out of the folder.</summary>
    protected string? filePath => DownloadFiles.StaysInside(fileName) ? Path.Combine(Folder, fileName) : null;

    /// <summary>Whether the content is there now.</summary>
    public abstract bool HasAsset();

    /// <summary>Whether it is current and needs no download. Its version in the hash file is the Last-Modified text of the CDN.</summary>
    public virtual bool CheckHash(IReadOnlyDictionary<string, string>? hashes)
    {
        if (!HasAsset()) return false;
        if (local || hashes?.GetValueOrDefault(name) is not { } version || version == lastModifiedRemote) return true;
        if (version.Length > 0) return false;
        DebugEx.LogError(LogModule.RemoteAsset, $"CheckHash failed. Asset has empty hash {name} current:({lastModifiedRemote}) new:()");
        return true;
    }

    public void Validate()
    {
        if (isObsolete && File.Exists(filePath)) Log.Guard(() => File.Delete(filePath), $"Deleting {filePath}");
        else if (overridable) Cache.CheckAndResetLastModified(fileName);
    }

    /// <summary>This file or a member of it, by either of its names.</summary>
    public virtual RemoteAsset? FindAsset(string assetName) => assetName == name || assetName == fileName ? this : null;

    public override string ToString() => assetName;
}

/// <inheritdoc/>
public abstract class RemoteAsset<T>(string name, string fileName) : RemoteAsset(name, fileName) where T : class
{
    public abstract T? GetAsset();

    /// <summary>Hands over the content, or null when it can't be had.</summary>
    /// <inheritdoc cref="RemoteAsset.Fetch"/>
    public void Load(Action<T?>? complete, bool foregroundMode = false, bool skipCached = false, bool waitForNetwork = true) =>
        Fetch(complete is null ? null : () => complete(GetAsset()), foregroundMode, skipCached, waitForNetwork);
}
