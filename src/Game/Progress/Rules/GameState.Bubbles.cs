/*
 * Produces what a merge may leave beside its result, and handles the end of a bubble.
 * TryToSpawnBubble puts a copy of the item into a bubble on a free cell; AddItem gives it a timer
 * that calls EndBubble, which may swap the item for a small reward. DropExperience checks the pair
 * of item types before TryDropExp places an experience item. Everything new goes through AddItem,
 * which also saves it.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Progress;

/// <summary>The by-products of a merge: a copy of its result in a bubble, and experience.</summary>
public sealed partial class GameState
{
    /// <summary>Pauses the bubbles while something covers the board.</summary>
    public void SetBubblesPauseState(bool paused)
    {
        foreach (var item in fieldItems)
        {
            if (!item.isItBubble) continue;
            if (paused) item.BubblePaused();
            else item.BubbleUnpaused();
        }
    }

    /// <summary>Clears the saved bubble of an item that the player has freed.</summary>
    public void RemoveBubbleByID(int id) => gameStateSave.RemoveBubbleByID(id);

    public BaseBubbleConfig? GetBubbleConfig(string itemCode) => bubblesConfig.GetConfig(itemCode);

    void TryToSpawnBubble(ItemData itemData, Vector2 pos, Cell cell)
    {
        var luck = Stage.RandomSource.Value;
        if (IsChargeable(itemData.itemType) || !FTUEFirstController.FTUEIsCompleted) return;
        // The draw must not exceed the chance: with a chance of 0.2, a draw of 0.15 goes on and
        // 0.3 stops.
        if (bubblesConfig.GetConfig(itemData.itemCode) is not { } rule || luck > rule.Chance || IsFullOfBubbles(rule)) return;
        if (FindNearestFreeCell(pos, cell) is not { } free) return;
        if (AddItem(itemData, false, free, true, bottomContainer, pos, isItBubble: true) is not { } bubble) return;
        if (rule.isItFtue) FTUEBubbles.TryStart(bubble);
        MergeAnalytics.BubbleDropAppear(bubble.itemData, bubblesConfig.NeedToShowBubbledDropsForRV(rule.DCost.cost));
    }

    /// <summary>
    /// A negative limit means no limit. With a limit of 2, a third bubble is refused, unless its
    /// rule is exempt; exempt bubbles still count towards the limit of the others.
    /// </summary>
    bool IsFullOfBubbles(BaseBubbleConfig rule) =>
        bubblesConfig.FieldLimit >= 0 && rule.limitApplies && fieldItems.Count(static item => item.isItBubble) >= bubblesConfig.FieldLimit;

    /// <summary>Removes the item of an expired bubble, which may leave a small reward.</summary>
    void EndBubble(Item bubble, Node layer)
    {
        if (bubble.Cell is not { } cell)
        {
            Report("Can't create coin. Cell is null");
            return;
        }

        var fieldGroup = bubble.itemData.fieldGroup;
        // The bubble goes even if no reward follows, and it must go first, because the reward
        // takes its cell.
        RemoveAndClearCell(bubble);
        if (!bubblesConfig.GiveRewardsForField(fieldGroup) || bubblesConfig.DropItemID is not { } drop) return;
        if (FindChain(drop.GetChainName()) is not { } chain)
        {
            Report("dropChain is null");
            return;
        }

        // Orders count from 0, so a chain of 5 items allows 0 to 4, and 5 falls back to the first
        // item.
        if (drop.order >= chain.currentItems.Length)
        {
            drop.order = 0;
            Report("bubblesConfig.DropItemID.order is incorrect");
        }

        Create(chain.GetItemAt(drop.order)?.currentItemData, cell, layer, cell.Node.WorldPosition);
        goalsController.UpdateGoals(false);
    }

    /// <summary>Some pairs drop no experience, so content must not configure it for them.</summary>
    void DropExperience(Cell targetCell, ItemData from, ItemData into)
    {
        // A pair that gives no experience is logged only if both items are configured to drop
        // some; a pack on just one of them is skipped silently.
        if (GivesExperience(from, into.itemType)) TryDropExp(targetCell, from.dropsExp, into.dropsExp);
        else if (IsGiven(from.dropsExp) && IsGiven(into.dropsExp))
            DebugEx.LogError(LogModule.GameState, $"A merge of {from.itemType} with {into.itemType} can't drop experience: {from.itemCode}, {into.itemCode}");
    }

    /// <summary>
    /// The arms are tried in order. A simple item only fails with an energy generator, while other
    /// kinds, boosters aside, need a partner of the same kind or one that isn't chargeable.
    /// </summary>
    static bool GivesExperience(ItemData from, ItemType into) => from.itemType switch
    {
        ItemType.targetBooster => from.boosterType is BoosterType.wildcard && !IsChargeable(into),
        ItemType.simple => into is not ItemType.energyGenerator,
        var kind => kind == into || !IsChargeable(into),
    };

    void TryDropExp(Cell targetCell, ItemPack? originDrop, ItemPack? targetDrop)
    {
        var position = targetCell.Node.WorldPosition;
        if (FindNearestFreeCell(position, targetCell) is not { } free)
        {
            DebugEx.LogWarning(LogModule.GameState, "Can't create XP item. No free cells. Skipping.");
            return;
        }

        // Only one pack drops: the origin's if it has one, else the target's.
        if ((IsGiven(originDrop) ? originDrop : targetDrop) is not { s.Length: > 0 } drop) return;
        Create(resourcesPack.GetItemObjectByCode(drop.itemCodeOrType)?.activeData, free, source: position);
    }

    static bool IsGiven(ItemPack? pack) => pack is { s.Length: > 0 };
}
