using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Kestova.Game.Content;

/// <summary>One asset pack: a zip file of pictures that is unpacked into a folder of its own, or a list of built-in pictures.</summary>
public sealed class AssetPackData
{
    /// <summary>Also the name of its folder.</summary>
    public string id { get; init; } = "";

    public string lastUsedUrl { get; set; } = "";

    /// <summary>The full paths of its files; null until it has been unpacked.</summary>
    public string[]? assetsPaths { get; set; }

    public DownloadTypeEnum downloadType { get; set; }

    /// <summary>For a built-in pack, the name of the built-in picture for each texture name.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<string, string> localSpritesList { get; init; } = new Dictionary<string, string>();

    /// <summary>The file of that name, with or without its extension, or else the first whose path ends with it.</summary>
    public string? FindPath(string name) =>
        assetsPaths?.FirstOrDefault(file => Path.GetFileName(file) == name || Path.GetFileNameWithoutExtension(file) == name)
        ?? assetsPaths?.FirstOrDefault(file => file.EndsWith(name, StringComparison.Ordinal));

    /// <summary>Like <see cref="FindPath"/>, but a file that an unpacked pack lacks is an error.</summary>
    public bool TryGetFullAssetPathByName(string name, [NotNullWhen(true)] out string? path)
    {
        path = FindPath(name);
        if (path is null && assetsPaths is not null) Log.Error(new InfoException($"Asset {name} not found in asset pack {id}"));
        return path is not null;
    }
}
