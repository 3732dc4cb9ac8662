/*
 * Applies the remote settings to the item whose code is "cstep". ReadRemoteContent calls
 * InitStimulusRemote after itemConfig.Load, because the chest and its contents are looked up among
 * the loaded items. A code that isn't found is reported and left out.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    const string StimulusChest = "cstep";

    void InitStimulusRemote()
    {
        // A missing episode list leaves the chest untouched, while an empty one still changes its
        // time and charges.
        if (StimulusChestRemoteConfig.GetConfig() is not { episodes: not null } config) return;
        if (GetItemObjectByCode(StimulusChest) is { } chest) ApplyStimulusRemoteConfig(chest.currentItemData, config);
        else Report($"[ResourcesPack] Stimulus item '{StimulusChest}' not found in runtimeItemObjects");
    }

    void ApplyStimulusRemoteConfig(ItemData chest, StimulusChestRemoteConfig.RemoteStimulusConfig config)
    {
        // Minutes become seconds: 90 gives 5400.
        chest.timeToUnlock = config.timeToUnlockMinutes * 60;
        chest.chargeData = new(config.charges, config.capacity);
        if (config.episodes is not { Count: > 0 } episodes)
        {
            Report("Remote stimulus chest has no episodes");
            return;
        }

        // The list is replaced whole, so repeated updates don't pile up. An episode left without
        // items keeps its place as an empty list.
        chest.stimulusItems = [.. episodes.Select((episode, index) => new ItemReferenceList(Contents(episode, index)))];
    }

    List<ItemReference> Contents(StimulusChestRemoteConfig.RemoteStimulusEpisode episode, int index)
    {
        List<ItemReference> contents = [];
        foreach (var item in episode.items ?? [])
        {
            if (GetItemObjectByCode(item.itemCode) is not { } target) Report($"[ResourcesPack] Stimulus item not found: '{item.itemCode}' in episode {index}");
            else if (item.chance > 0) contents.Add(new(target, item.chance));
        }

        return contents;
    }

    static void Report(string message) => DebugEx.LogException(LogModule.Configs, new InfoException(message));
}
