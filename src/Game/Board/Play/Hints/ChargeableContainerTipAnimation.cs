/*
 * Plays the hint for feeding a chargeable container, one at a time: StartAnimation ends the
 * previous hint and keeps the item and the icon, and ClearSuggest uses them to put both back in
 * place.
 */
using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>A hint that leans an item and the matching icon on a chargeable container towards each other.</summary>
sealed class ChargeableContainerTipAnimation
{
    const float OFFSET = 35;

    Tween? suggestedTween;
    ChargeableContainerFillIcon? fillIcon;
    ItemMerging? itemMerging;

    /// <param name="tryAnotherCall">Called when the hint has played without a reaction.</param>
    public void StartAnimation(ItemMerging itemMerging, ChargeableContainerFillIcon icon, Action soundCall, Action tryAnotherCall)
    {
        ClearSuggest();
        this.itemMerging = itemMerging;
        if (itemMerging.Cell is null)
        {
            DebugEx.LogException(LogModule.GameState, new InfoException("SetSuggestedMerge cell is null"));
            return;
        }

        fillIcon = icon;
        soundCall();
        // Points from the icon to the item, 35 units long. With the item at (300, 400) from the
        // icon it is (21, 28); the icon moves by that and the item by its opposite, so they
        // approach each other.
        var offset = Vector2.Normalize(itemMerging.Node.WorldPosition - icon.position) * OFFSET;
        suggestedTween = new Sequence(itemMerging.Node)
            .Append(Lean(icon.rectTransform, offset))
            .Join(Lean(itemMerging.Node, -offset))
            .Wait(3)
            .OnDone(tryAnotherCall);
    }

    public void ClearSuggest()
    {
        if (itemMerging is null) return;
        suggestedTween?.Stop();
        // An item without a cell is no longer on the board, so its position is left alone.
        if (itemMerging.Cell is not null) itemMerging.ResetPosition();
        fillIcon?.ResetScaleAndPosition();
        itemMerging = null;
    }

    static Tween Lean(Node node, Vector2 offset) => node.MoveBy(offset, 0.3f).Ease(Ease.Linear).Loop(4, backAndForth: true);
}
