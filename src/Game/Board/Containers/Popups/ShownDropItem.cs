namespace Kestova.Game.Board;

/// <summary>Something that a new container gives, compared with the one before it in the chain.</summary>
public readonly record struct ShownDropItem(ItemData data, bool isNew, bool isHigherChance)
{
    public static List<ShownDropItem> Compare(ItemData container)
    {
        var before = container.isLowestTierContainer ? null : container.chain?.GetItemAt(container.Order - 1)?.currentItemData.containerItems;
        List<ShownDropItem> drops = [];
        foreach (var drop in container.containerItems ?? [])
        {
            if (drop.target?.currentItemData is not { } item) continue;
            var known = InfoPopupSectionNextLevelDropView.Find(before ?? [], drop);
            drops.Add(new(item, known is null, known is not null && known.chance < drop.chance));
        }

        return drops;
    }
}
