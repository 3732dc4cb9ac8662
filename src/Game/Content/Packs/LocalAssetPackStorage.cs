/*
 * Keeps the list of known asset packs in memory and in DataStorage, and the unpacked files of a
 * pack in a folder named by its id. The list is read from the stored index on first use;
 * UpdateLocalAssetPacksData replaces it, and Uncompress adds the file paths to a record and stores
 * the list again. DeleteUnusedPacks goes by the current list, so the list must be updated before
 * it runs.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Kestova.Game.Content;

/// <summary>The asset packs on this device: their folders, and the stored index of them.</summary>
public static class LocalAssetPackStorage
{
    internal const string LOG_TAG = "[Remote Assets]";
    internal const string TempSuffix = "_temp";

    const string DOWNLOADED_ASSET_PACKS_KEY = "LocalAssetPackStorage.DownloadedAssetPacks";

    /// <summary>The folders that workers are filling. Nothing else is touched off the main thread, so there is no lock.</summary>
    static readonly HashSet<string> foldersInUse = [];

    static AssetPackData[]? localAssetPackList;

    static string localStoragePath => Path.Combine(Stage.Current.Folders.Data, "DynamicStorage");

    public static IReadOnlyList<AssetPackData> GetLocalAssetPacksData() => localAssetPackList ??= ReadIndex();

    public static void UpdateLocalAssetPacksData(IEnumerable<AssetPackData> records)
    {
        localAssetPackList = [.. records];
        SaveLocalData();
    }

    /// <summary>An unknown id is an error.</summary>
    public static bool TryGetAssetPackData(string id, [NotNullWhen(true)] out AssetPackData? record)
    {
        record = Find(id);
        if (record is null) DebugEx.LogError(LogModule.RemoteAsset, $"Asset pack {id} not found");
        return record is not null;
    }

    /// <summary>Whether the pack is built in, or all of its files are on the disk.</summary>
    public static bool VerifyAssetPack(AssetPackData record) =>
        record.localSpritesList.Count > 0 || (record.assetsPaths is [_, ..] paths && paths.All(File.Exists));

    /// <summary>
    /// Gives false without a log entry when the pack has no paths yet. A file can vanish after
    /// VerifyAssetPack has seen it, so a failed read is caught here.
    /// </summary>
    public static bool TryGetFileFromAssetPack(AssetPackData record, string fileName, [NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = null;
        if (!record.TryGetFullAssetPathByName(fileName, out var path)) return false;
        try
        {
            bytes = File.ReadAllBytes(path);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error(new InfoException($"File {path} not found"));
            return false;
        }
    }

    public static void DeleteUnusedPacks()
    {
        if (!Directory.Exists(localStoragePath)) return;
        foreach (var folder in Directory.GetDirectories(localStoragePath))
        {
            var name = Path.GetFileName(folder);
            // A folder being filled is named id plus TempSuffix and has no record, so without the
            // second check it would be deleted while the worker writes to it. One left by an
            // interrupted run isn't in the set and is removed.
            if (Find(name) is not null || foldersInUse.Contains(folder)) continue;
            Log.Guard(() => DownloadFiles.DeleteFolder(folder), $"Deleting {folder}");
            Log.Info($"{LOG_TAG} Deleted asset pack {name}");
        }
    }

    /// <summary>Unpacks on a worker thread. The pack's old folder stays until the new one is whole; a failure is logged.</summary>
    internal static IEnumerator<Wait> Uncompress(AssetPackData record, byte[] zip)
    {
        var folder = Path.Combine(localStoragePath, record.id);
        var unpacked = folder + TempSuffix;
        foldersInUse.Add(unpacked);
        var unpacking = Task.Run(() => DownloadFiles.Unzip(zip, unpacked));
        yield return Wait.For(unpacking);
        // There is no yield from here to the move, so DeleteUnusedPacks can't run in between and
        // take the folder that is no longer marked.
        foldersInUse.Remove(unpacked);
        try
        {
            // Rethrows the worker's exception, so a damaged archive ends in the catch below; the
            // download then learns of it through VerifyAssetPack.
            var files = unpacking.GetAwaiter().GetResult();
            DownloadFiles.DeleteFolder(folder);
            Directory.Move(unpacked, folder);
            // Unzip gives relative names: img/a.png, unpacked in p_temp, is recorded as img/a.png
            // below p, where the move has put it.
            record.assetsPaths = [.. files.Select(file => Path.Combine(folder, file))];
            SaveLocalData();
            Log.Info($"{LOG_TAG} Extracted asset pack {record.id} successfully - {files.Length} files");
        }
        catch (Exception exception)
        {
            Log.Error($"{LOG_TAG} Failed to uncompress asset pack {record.id}: {exception.Message}");
        }
    }

    internal static AssetPackData? Find(string id) => GetLocalAssetPacksData().FirstOrDefault(record => record.id == id);

    internal static void ResetAll()
    {
        localAssetPackList = null;
        foldersInUse.Clear();
    }

    static void SaveLocalData()
    {
        var index = localAssetPackList is [_, ..] ? JsonUtil.Serialize(localAssetPackList, JsonUtil.SerializerMode.Default) : "";
        // Records are changed in place, so only the serialized text shows whether there is
        // anything new to store.
        if (index == DataStorage.GetString(DOWNLOADED_ASSET_PACKS_KEY, true, "")) return;
        DataStorage.SetString(DOWNLOADED_ASSET_PACKS_KEY, index, true);
        DataStorage.Save(false);
    }

    static AssetPackData[] ReadIndex()
    {
        try
        {
            var index = DataStorage.GetString(DOWNLOADED_ASSET_PACKS_KEY, true, "");
            return index == "" ? [] : JsonUtil.Deserialize<AssetPackData[]>(index, JsonUtil.SerializerMode.Default) ?? [];
        }
        catch (JsonException exception)
        {
            Log.Error($"{LOG_TAG} The index of asset packs can't be read, so they are downloaded again: {exception.Message}");
            return [];
        }
    }
}
