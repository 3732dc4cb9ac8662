using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Values;

namespace Kestova.Game.Content;

/// <summary>Decides which asset packs this player should have, and hands out their loaders and those of their pictures.</summary>
public static class RemoteAssetStorage
{
    const string REMOTE_ASSET_PACKS_CONFIG_KEY = "remote_asset_packs_config";

    static readonly Dictionary<string, AssetPackLoader> assetPackLoaders = [];
    static readonly Dictionary<(string Pack, string Texture), SpriteAssetLoader> spriteAssetLoaders = [];
    static AssetPackData[] builtInAssetPacks = [];

    public static void SetBuiltInAssetPacks(IEnumerable<AssetPackData> packs) => builtInAssetPacks = [.. packs];

    /// <summary>Reads content/asset-packs.json: for each pack's id, its texture names with the built-in picture of each.</summary>
    public static IEnumerable<AssetPackData> ReadBuiltInAssetPacks()
    {
        var text = File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, "asset-packs.json"));
        var packs = JsonUtil.Deserialize<Dictionary<string, Dictionary<string, string>>>(text, JsonUtil.SerializerMode.Default) ?? [];
        return packs.Select(static pack => new AssetPackData { id = pack.Key, localSpritesList = pack.Value });
    }

    public static AssetPacksGroup[]? FetchRemoteAssetGroups() => FlexValues.GetObject<AssetPacksGroup[]>(REMOTE_ASSET_PACKS_CONFIG_KEY);

    /// <summary>Makes the eligible packs the current list and deletes all others from the disk. A later group overrides an earlier one.</summary>
    public static void SyncConfig(AssetPacksGroup?[]? groups, int level, DateTime utcNow)
    {
        if (groups is null)
        {
            DebugEx.LogError(LogModule.RemoteAsset, "No asset packs groups to sync");
            return;
        }

        var packs = new Dictionary<string, AssetPackData>();
        foreach (var group in groups)
        {
            if (group?.assetPacks is null || !group.IsEligibleForDownload(level, utcNow)) continue;
            foreach (var (id, address) in group.assetPacks)
            {
                if (IsFolderName(id)) packs[id] = RecordFor(id, CdnUrlProvider.RewriteUrl(address ?? ""), group.downloadType);
                else DebugEx.LogError(LogModule.RemoteAsset, $"Asset pack '{id}' is skipped: its id can't be the name of a folder.");
            }
        }

        foreach (var pack in builtInAssetPacks) packs.TryAdd(pack.id, pack);
        DebugEx.Log(LogModule.RemoteAsset, $"{packs.Count} asset packs are eligible for download: {string.Join(",\n", packs.Keys)}");
        LocalAssetPackStorage.UpdateLocalAssetPacksData(packs.Values);
        LocalAssetPackStorage.DeleteUnusedPacks();
    }

    public static bool HasAssetsToSync() => !LocalAssetPackStorage.GetLocalAssetPacksData().All(LocalAssetPackStorage.VerifyAssetPack);

    public static RemoteAssetsSyncProcess CreateAssetsSyncProcess() => new(LocalAssetPackStorage.GetLocalAssetPacksData());

    /// <summary>Brings the list up to date with the player's level, and downloads what is missing in the background.</summary>
    public static void SyncAndLoad()
    {
        SyncConfig(FetchRemoteAssetGroups(), ProfileStorage.numLevels, Stage.Current.Clock.UtcNow);
        if (HasAssetsToSync()) CreateAssetsSyncProcess().SyncAssets();
    }

    public static AssetPackLoader GetAssetPackLoader(AssetPackData pack)
    {
        if (!assetPackLoaders.TryGetValue(pack.id, out var loader)) assetPackLoaders[pack.id] = loader = new(pack);
        loader.assetPackData = pack;
        return loader;
    }

    public static bool CheckAssetPackLoaded(string packId) => LocalAssetPackStorage.Find(packId) is { } pack && LocalAssetPackStorage.VerifyAssetPack(pack);

    /// <summary>Whether the pack is on the device and has that picture. Unlike a loader, it logs nothing.</summary>
    public static bool HasTexture(string packId, string textureName) =>
        LocalAssetPackStorage.Find(packId) is { } pack && LocalAssetPackStorage.VerifyAssetPack(pack)
        && (pack.localSpritesList.ContainsKey(textureName) || pack.FindPath(textureName) is not null);

    /// <summary>Tries again to download a listed pack that is missing.</summary>
    public static void LoadAttempt(string packId)
    {
        if (LocalAssetPackStorage.Find(packId) is { } pack && !CheckAssetPackLoaded(packId)) GetAssetPackLoader(pack).Load(waitForNetwork: false);
    }

    /// <summary>Everybody who asks for the same picture shares a loader, until it is released.</summary>
    public static bool TryGetSpriteAssetLoader(string packId, string textureName, [NotNullWhen(true)] out SpriteAssetLoader? loader)
    {
        loader = null;
        if (!LocalAssetPackStorage.TryGetAssetPackData(packId, out _)) return false;
        var key = (packId, textureName);
        if (!spriteAssetLoaders.TryGetValue(key, out loader)) spriteAssetLoaders[key] = loader = new(packId, textureName);
        return true;
    }

    public static bool TryRemoveSpriteAssetLoader(SpriteAssetLoader loader) =>
        spriteAssetLoaders.GetValueOrDefault(loader.Key) == loader && spriteAssetLoaders.Remove(loader.Key);

    public static void ResetAll()
    {
        assetPackLoaders.Clear();
        spriteAssetLoaders.Clear();
        builtInAssetPacks = [];
        LocalAssetPackStorage.ResetAll();
    }

    static bool IsFolderName(string id) => DownloadFiles.IsPlainName(id) && !id.EndsWith(LocalAssetPackStorage.TempSuffix, StringComparison.Ordinal);

    /// <summary>A pack that has only moved to another CDN keeps its record, with its files and a download that may be running.</summary>
    static AssetPackData RecordFor(string id, string address, DownloadTypeEnum downloadType)
    {
        var record = LocalAssetPackStorage.Find(id) is { } known && CdnUrlProvider.UrlPathsMatch(known.lastUsedUrl, address) ? known : new() { id = id };
        (record.lastUsedUrl, record.downloadType) = (address, downloadType);
        return record;
    }
}
