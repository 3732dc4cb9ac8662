/*
 * Replaces the independent draw with one from a bag that is kept under the container's id.
 * SetItemData opens the bag, SelectItemToSpawn advances and saves it, and PreDispose removes it.
 */
using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>A container that drops items in exactly the configured proportions.</summary>
public sealed class ItemContainerPredictable : ItemContainer
{
    PseudoRandom? pseudoRandom;

    string Key => id.ToString(CultureInfo.InvariantCulture);

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        // Drops is set by the base call; without items there is no bag, and selection returns
        // null.
        pseudoRandom = Drops.items.Length > 0 ? Drops.OpenBag(Key, id) : null;
    }

    public override ItemData? SelectItemToSpawn(EnergyConsumptionMode mode)
    {
        // Predefined drops don't advance the bag.
        if (TryGetPredefined(out var predefined)) return predefined;
        if (pseudoRandom is null) return null;
        var index = pseudoRandom.GetNextIndex();
        PseudoRandomManager.Save();
        var isKnown = SelectItemDataToSpawn(index, out var drop, out var rare, mode);
        ContainerDrops.PlayHaptic(rare);
        return isKnown ? drop : Drops.Default;
    }

    public override void PreDispose()
    {
        base.PreDispose();
        PseudoRandomManager.Remove(Key);
    }
}
