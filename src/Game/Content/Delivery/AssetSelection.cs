using System.Text.Json.Serialization;
using Kestova.Game.Values;

namespace Kestova.Game.Content;

/// <summary>The remote files that a player needs at their level: before the game opens (hard lock), or some time soon (soft lock).</summary>
public sealed class AssetSelection
{
    const string OverridesKey = "remote_assets_download_config";

    readonly AssetDeliveryManager delivery;

    internal AssetSelection(AssetDeliveryManager delivery, int level)
    {
        this.delivery = delivery;
        Level = level;
        var gates = LevelConfigsForRemoteAssets.Load();
        HardLock = [.. delivery.Catalog.Root.SelectAssets(level, hardLock: true, gates)];
        SoftLock = [.. delivery.Catalog.Root.SelectAssets(level, hardLock: false, gates)];
    }

    public int Level { get; }

    internal List<RemoteAsset> HardLock { get; }

    internal List<RemoteAsset> SoftLock { get; }

    /// <summary>Adds nothing for an empty name, or for a picture that comes in a selected bundle.</summary>
    public void AddSpriteToSoftLock(string? spriteName)
    {
        if (!string.IsNullOrEmpty(spriteName)) AddToSoftLock(AssetDeliveryManager.GetRemoteSprite(spriteName));
    }

    public void AddEpisodeToSoftLock(string title)
    {
        foreach (var asset in delivery.Catalog.EpisodeGroups.GetValueOrDefault(title)?.GetAssets() ?? []) AddToSoftLock(asset);
    }

    /// <summary>The remote values can hold a file back until a level, and make the start wait for it from there on.</summary>
    internal void ApplyOverrides()
    {
        foreach (var entry in FlexValues.GetObject<ParsedContentValues>(OverridesKey)?.updatedValues ?? [])
        {
            foreach (var name in entry.ID ?? [])
            {
                if (delivery.Catalog.Root.FindAsset(name) is not { } asset)
                {
                    DebugEx.LogWarning(LogModule.AssetDeliveryManager, $"{OverridesKey} names the unknown file '{name}'.");
                    continue;
                }

                HardLock.Remove(asset);
                if (Level < entry.Level) SoftLock.Remove(asset);
                else HardLock.Add(asset);
            }
        }
    }

    void AddToSoftLock(RemoteAsset asset)
    {
        if (!asset.local && SoftLock.TrueForAll(selected => selected.FindAsset(asset.name) is null)) SoftLock.Add(asset);
    }

    sealed record ParsedContentValues([property: JsonPropertyName("packs")] UpdatedContentValue[]? updatedValues);

    sealed record UpdatedContentValue(
        [property: JsonPropertyName("asset_bundle_ids_array")] string[]? ID, [property: JsonPropertyName("level_from")] int Level);
}
