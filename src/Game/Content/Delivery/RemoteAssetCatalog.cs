/*
 * Turns a JSON list of remote files into a tree of asset groups, plus one tree for each episode
 * title. Parse reads the text into the private entry classes, and the two Build methods then
 * convert groups and files recursively. The delivery selects files by level from Root alone;
 * episode groups are added by title or searched by name.
 */
namespace Kestova.Game.Content;

/// <summary>The remote files that this version of the game knows of beforehand, from content/remote-assets.json.</summary>
public sealed record RemoteAssetCatalog(RemoteHashes Hashes, RemoteAssetGroup Root, IReadOnlyDictionary<string, RemoteAssetGroup> EpisodeGroups)
{
    public static RemoteAssetCatalog Load() => Parse(File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, "remote-assets.json")));

    public static RemoteAssetCatalog Parse(string json)
    {
        // A JSON null becomes an empty document, and absent properties keep the defaults declared
        // below.
        var document = JsonUtil.Deserialize<Document>(json, JsonUtil.SerializerMode.Default) ?? new();
        return new(new(document.hashFile), Build(document.root), document.episodes.ToDictionary(static it => it.Key, static it => Build(it.Value)));
    }

    /// <summary>
    /// Root is searched first, so its file wins over an episode's of the same name. The search is
    /// lazy and stops at the first match.
    /// </summary>
    public RemoteAsset? FindAsset(string assetName) =>
        EpisodeGroups.Values.Prepend(Root).Select(group => group.FindAsset(assetName)).FirstOrDefault(static found => found is not null);

    static RemoteAssetGroup Build(GroupEntry group) => new(group.name)
    {
        level = group.level,
        hardLock = group.hardLock,
        assets = [.. group.assets.Select(Build)],
        groups = [.. group.groups.Select(Build)],
    };

    /// <summary>
    /// Even an empty members list makes a bundle. A bundle without a name takes its file name,
    /// while a picture's name is passed on as it is, null included. Members are built by this same
    /// method, so bundles can nest.
    /// </summary>
    static RemoteAsset Build(FileEntry file) => file.members is { } members
        ? new RemoteBundle(file.name ?? file.fileName, file.fileName, [.. members.Select(Build)])
        {
            url = file.url,
            isObsolete = file.obsolete,
            overridable = file.overridable,
        }
        : new RemoteSprite(file.fileName, file.name)
        {
            url = file.url,
            isObsolete = file.obsolete,
            overridable = file.overridable,
            fallbackSprite = file.fallbackSprite,
        };

    sealed class Document
    {
        public string hashFile { get; init; } = "hashes.json";

        public GroupEntry root { get; init; } = new();

        /// <summary>By the episode's title.</summary>
        public Dictionary<string, GroupEntry> episodes { get; init; } = [];
    }

    sealed class GroupEntry
    {
        public string name { get; init; } = "";

        /// <summary>
        /// Without a level in the JSON this is -1, which a player at level 0 or above passes.
        /// </summary>
        public int level { get; init; } = RemoteAssetGroup.NoGate;

        public bool hardLock { get; init; }

        public FileEntry[] assets { get; init; } = [];

        public GroupEntry[] groups { get; init; } = [];
    }

    /// <summary>A bundle when it has members, else a picture.</summary>
    sealed record FileEntry(
        string fileName, string? name, FileEntry[]? members, string? fallbackSprite, bool obsolete, bool overridable, string url = "");
}
