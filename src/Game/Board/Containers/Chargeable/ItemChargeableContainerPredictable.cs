/*
 * Draws each drop from a PseudoRandom opened under the item's id: SetItemData opens it, each
 * selection saves after drawing, and PreDispose removes it.
 */
using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>Drops items in exactly the configured proportions.</summary>
public sealed class ItemChargeableContainerPredictable : ItemChargeableContainer
{
    PseudoRandom? pseudoRandom;

    string Key => id.ToString(CultureInfo.InvariantCulture);

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        // The base call has to come first, because it creates the Drops read here. Without items
        // nothing is opened, and SelectItemToSpawn returns null.
        pseudoRandom = Drops.items.Length > 0 ? Drops.OpenBag(Key) : null;
    }

    public override ItemData? SelectItemToSpawn(EnergyConsumptionMode mode)
    {
        if (pseudoRandom is null) return null;
        var index = pseudoRandom.GetNextIndex();
        PseudoRandomManager.Save();
        ContainerDrops.PlayHaptic(Drops.IsRare(index));
        return Drops.TryResolve(index, mode, out var drop) ? drop : Drops.Default;
    }

    public override void PreDispose()
    {
        base.PreDispose();
        PseudoRandomManager.Remove(Key);
    }
}
