using System.Text.Json.Serialization;

namespace Kestova.Game.Content;

public abstract partial class RemoteAsset
{
    const string CACHE_INFO = "RemoteAsset.CACHE_INFO";

    static CacheInfo? cacheInfo;

    static CacheInfo Cache => cacheInfo ??= DataStorage.GetObject<CacheInfo>(CACHE_INFO, JsonUtil.SerializerMode.Default, true) ?? [];

    /// <summary>Makes the next request fetch the whole file.</summary>
    protected void ForgetVersion() => Cache.Remove(fileName);

    sealed class AssetInfo
    {
        /// <summary>The copy came from the fallback address after the configured CDN had failed.</summary>
        public bool overriden { get; set; }

        public string modified { get; set; } = "";

        /// <summary>For a file with a full address: its date says nothing about the file at another one.</summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
        public string? url { get; set; }
    }

    /// <summary>What is known of the copies on the device, by file name.</summary>
    sealed class CacheInfo : Dictionary<string, AssetInfo?>, ISerializableToJson
    {
        /// <summary>Older versions stored each date under this prefix and the file's name.</summary>
        const string LAST_MODIFIED = "RemoteAsset.LAST_MODIFIED";

        public string GetLastModified(string fileName)
        {
            if (Find(fileName)?.modified is { Length: > 0 } known) return known;
            if (!DataStorage.HasKey(LAST_MODIFIED + fileName)) return "";
            var legacy = DataStorage.GetString(LAST_MODIFIED + fileName, true, "");
            DataStorage.DeleteKey(LAST_MODIFIED + fileName);
            SetLastModified(fileName, legacy, "");
            return legacy;
        }

        public bool IsFrom(string fileName, string url) => CdnUrlProvider.UrlPathsMatch(Find(fileName)?.url ?? "", url);

        public void SetLastModified(string fileName, string value, string url)
        {
            if ((value.Length > 0 ? FindOrAdd(fileName) : Find(fileName)) is { } info) (info.modified, info.url) = (value, url == "" ? null : url);
        }

        public void SetOverridenFlag(string fileName, bool flag) => (flag ? FindOrAdd(fileName) : Find(fileName))?.overriden = flag;

        public void CheckAndResetLastModified(string fileName)
        {
            if (Find(fileName) is { overriden: true } info) info.modified = "";
        }

        AssetInfo? Find(string fileName) => TryGetValue(fileName, out var info) ? info : null;

        AssetInfo FindOrAdd(string fileName) => Find(fileName) ?? (this[fileName] = new());
    }
}
