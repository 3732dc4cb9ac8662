/*
 * Draws from a bag kept under the item code instead of rolling the weights anew; SetItemData opens
 * it after the base call has built Drops, and PreDispose removes it.
 */
namespace Kestova.Game.Board;

/// <summary>Drops items in exactly the configured proportions, counted over all containers with its code.</summary>
public sealed class ItemFiniteContainerPredictable : ItemFiniteContainer
{
    PseudoRandom? pseudoRandom;

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        pseudoRandom = Drops.items.Length > 0 ? Drops.OpenBag(GetItemCode()) : null;
    }

    public override ItemData? SelectItemToSpawn(EnergyConsumptionMode mode)
    {
        if (pseudoRandom is null)
        {
            DebugEx.LogWarning(LogModule.GameState, "No item selected");
            return null;
        }

        var index = pseudoRandom.GetNextIndex();
        // Each draw advances the bag, so its progress is saved at once.
        PseudoRandomManager.Save();
        return Resolve(index, mode);
    }

    public override void PreDispose()
    {
        base.PreDispose();
        PseudoRandomManager.Remove(GetItemCode());
    }
}
