namespace Kestova.Game.Board;

/// <summary>A drop of a new container, compared with the drops of the previous container in the chain.</summary>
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
