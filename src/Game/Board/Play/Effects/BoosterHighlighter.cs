/*
 * Fades the items that a dragged booster refuses and remembers them, so that Hide restores just
 * those to full opacity.
 */
namespace Kestova.Game.Board;

/// <summary>Dims the items that the dragged booster can't be used on.</summary>
sealed class BoosterHighlighter
{
    const float TRANSPARENCY_VALUE = 0.5f;

    readonly List<Item> faded = [];

    public void TryShow(Cell?[,] cells, Item? item)
    {
        if (item is not ItemTargetBooster booster) return;
        foreach (var cell in cells)
        {
            // Skips holes, empty cells and the booster itself.
            if (cell?.item is not { } other || other == item || booster.CanApply(other)) continue;
            other.SetTransparency(TRANSPARENCY_VALUE);
            faded.Add(other);
        }
    }

    public void Hide()
    {
        foreach (var item in faded) item.SetTransparency(1);
        faded.Clear();
    }
}
