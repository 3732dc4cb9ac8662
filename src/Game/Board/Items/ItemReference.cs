namespace Kestova.Game.Board;

/// <summary>One thing that a container may hold, and how likely it comes out.</summary>
public sealed class ItemReference(ItemObject? target, float chance = 1)
{
    public ItemObject? target = target;
    public float chance = chance;
}

public sealed class ItemReferenceList(List<ItemReference> itemsList)
{
    public List<ItemReference> itemsList = itemsList;
}
