/*
 * Fits the rewards of a slot into a given room by trying each possible number of columns and
 * keeping the one with the largest icons. The grid is then filled in pack order, and each energy
 * generator gets a clear button over it that opens its info.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>The goods of a slot, as large as their room allows. They never scroll, so that the player sees all that they would get.</summary>
static class SlotRewards
{
    const float Spacing = 6, MaxScale = 1.3f;

    public static Node Build(Slot slot, Vector2 room, Action<ItemData> showInfo)
    {
        ItemPack[] packs = [.. slot.GetUnits().Select(static unit => new ItemPack(unit))];
        // Compares size first, then fewer rows, then fewer columns, which matters once several
        // counts reach MaxScale. Five packs make two rows with 3 or 4 columns, so 3 wins that tie.
        // At least one pack is needed, since MaxBy throws on an empty range of numbers.
        var columns = Enumerable.Range(1, packs.Length).MaxBy(count => (ScaleFor(count), -Rows(count), -count));
        var cell = RewardIcon.Size.SizeDelta * ScaleFor(columns);
        var list = new Node("Rewards", Layout.Fill()) { new Grid(columns, cell) { Spacing = Spacing } };
        CommonRewardConverter.FillRewardElements(list, packs, Layout.Size(cell.X, cell.Y));
        foreach (var (pack, node) in packs.Zip(list.Children))
        {
            if (pack.Kind is not RewardType.Item || pack.GetItemObject()?.currentItemData is not { itemType: ItemType.energyGenerator } item)
            {
                continue;
            }

            node.Add(new Node("Info", Layout.Fill())
            {
                new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }),
                new Button(() => showInfo(item)),
                InfoSign.Build(Layout.At(1, 1, 54, 54)),
            });
        }

        return list;

        // Division rounded up: 5 packs in 3 columns give 7 / 3 = 2 rows.
        int Rows(int count) => (packs.Length + count - 1) / count;

        float ScaleFor(int count)
        {
            // Each cell gives up one spacing from its share of the room, and the tighter axis then
            // sets the scale for both.
            var scale = (room / new Vector2(count, Rows(count)) - new Vector2(Spacing)) / RewardIcon.Size.SizeDelta;
            return Math.Min(MaxScale, Math.Min(scale.X, scale.Y));
        }
    }
}
