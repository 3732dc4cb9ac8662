using Kestova.Game.Config;

namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    /// <summary>The contents of the episode chest in an episode counted from 0. The last list also applies to all later episodes.</summary>
    public List<ItemReference> GetStimulusItems(int episode) => stimulusItems is { Count: > 0 }
        ? stimulusItems[Math.Clamp(episode, 0, stimulusItems.Count - 1)].itemsList
        : [];

    /// <summary>Picks the random item that a used-up container leaves behind; null if it has none.</summary>
    public ItemData? PickDestructionItem()
    {
        var known = (destructionItems ?? []).OfType<ItemObject>().ToArray();
        return known.Length > 0 ? known[Stage.Current.RandomSource.Range(0, known.Length)].currentItemData : null;
    }

    /// <summary>Resolves the item codes in this description. Unknown codes become null entries.</summary>
    public void InitInnerItems(ResourcesPack resourcesPack)
    {
        predefinedItems = FindAll(predefinedItemsReferences);
        destructionItems = FindAll(destructionItemsReferences);
        rewardsItems = FindAll(rewardsItemsReferences);
        containerItems = [.. WithChances(containerItemsReferences)];
        stimulusItems = [.. (stimulusItemsReferences ?? []).Select(episode => new ItemReferenceList([.. WithChances(episode.items)]))];

        ItemObject?[] FindAll(List<string>? codes) => [.. (codes ?? []).Select(resourcesPack.GetItemObjectByCode)];

        IEnumerable<ItemReference> WithChances(List<ItemSerializedReferenceChance>? references) =>
            (references ?? []).Select(reference => new ItemReference(resourcesPack.GetItemObjectByCode(reference.itemCode), reference.chance));
    }
}
