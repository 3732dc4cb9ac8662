namespace Kestova.Game.Content;

/// <summary>A tree of remote files. Each group says from which level its own files are needed, and whether the start waits for them.</summary>
public sealed class RemoteAssetGroup(string name)
{
    public const int NoGate = -1;

    public IReadOnlyList<RemoteAsset> assets { get; init; } = [];

    public IReadOnlyList<RemoteAssetGroup> groups { get; init; } = [];

    public int level { get; init; } = NoGate;

    /// <summary>The game doesn't open without these files.</summary>
    public bool hardLock { get; init; }

    /// <summary>Its own files, then those of its subgroups.</summary>
    public IEnumerable<RemoteAsset> GetAssets() => assets.Concat(groups.SelectMany(static group => group.GetAssets()));

    /// <summary>A subgroup is judged by its own gate and lock, never by its parent's.</summary>
    public IEnumerable<RemoteAsset> SelectAssets(int playerLevel, bool hardLock, LevelConfigsForRemoteAssets gates)
    {
        var isSelected = hardLock == this.hardLock && playerLevel >= gates.GetLevel(name, level);
        return groups.SelectMany(group => group.SelectAssets(playerLevel, hardLock, gates)).Union(isSelected ? assets : []);
    }

    public RemoteAsset? FindAsset(string assetName) =>
        GetAssets().Select(asset => asset.FindAsset(assetName)).FirstOrDefault(static found => found is not null);
}
