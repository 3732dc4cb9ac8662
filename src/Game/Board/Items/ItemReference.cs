namespace Kestova.Game.Board;

/// <summary>A possible drop of a container and its chance.</summary>
public sealed class ItemReference(ItemObject? target, float chance = 1)
{
    public ItemObject? target = target;
    public float chance = chance;
}

public sealed class ItemReferenceList(List<ItemReference> itemsList)
{
    public List<ItemReference> itemsList = itemsList;
}
