using Kestova.Game.Config;

namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    /// <summary>Finds the items whose codes stand here. What the pack doesn't know leaves an empty place.</summary>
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
