/*
 * Applies a booster to the item it is dropped on and reports the outcome as a Merged, or null if
 * nothing was applied. TryApplyBooster asks the booster itself whether it fits, then branches by
 * type: a speedup shortens timers, a divider splits the target, and a wildcard goes through the
 * normal merge of two items.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>What boosters do to the item on which they are dropped.</summary>
public sealed partial class GameState
{
    Merged? TryApplyBooster(Item booster, Item target)
    {
        if (booster is not ItemTargetBooster { itemData.boosterType: var type } applicable || !applicable.CanApply(target)) return null;
        var data = target.itemData;
        switch (type)
        {
            case BoosterType.speedup:
                ApplySpeedUpBooster(booster, target);
                return new(data, target);
            case BoosterType.divider:
                // An item of order 3 becomes two of order 2 here, while the wildcard below makes
                // it one of order 4.
                return DividedItems(booster, target, data.chain!.GetItemAt(data.Order - 1)!);
            case BoosterType.wildcard:
                return MergeTwoItems(target.Cell!, booster, target, data.chain!.GetItemAt(data.Order + 1)!);
            default:
                return new(data, target);
        }
    }

    void ApplySpeedUpBooster(Item booster, Item target)
    {
        var seconds = booster.itemData.consumableValue;
        RemoveAndClearCell(booster);
        if (target is not IBoosterSpeedup container) return;
        container.UpdateAndPauseChargesTimers(seconds);
        // The call before leaves the timers paused, and no field-wide animation follows here that
        // would resume them.
        container.UnpauseChargeTimers(false);
    }

    /// <summary>
    /// Splits an item into two of the previous level. The second takes the booster's cell, if it had one. Items that were put into a
    /// container come back.
    /// </summary>
    Merged? DividedItems(Item booster, Item target, ItemObject half)
    {
        var cell = target.Cell!;
        if ((booster.Cell ?? FindRoomBeside(cell)) is not { } secondCell)
        {
            Refuse(AlertType.boardFull);
            return null;
        }

        List<ItemPack> leftovers = [];
        if (target is ItemChargeableContainer { fillData: var fill })
        {
            // Without a cell of its own, the booster costs one free cell for the second half: of 3
            // free cells, 2 remain for the refund. This check comes before any change, so a
            // refusal leaves the board as it was.
            if (!CanRefund(CountFreeCells() - (booster.Cell is null ? 1 : 0), fill)) return null;
            leftovers = fill.GetAllFilledItems();
        }

        var position = target.Node.WorldPosition;
        var data = half.currentItemData;
        var first = Create(data, cell, createdByMerge: true);
        var second = Create(data, secondCell, source: cell.Node.WorldPosition, createdByMerge: true);
        // The first half already stands in this cell. RemoveAndClearCell only empties a cell that
        // still holds the removed item, so the half stays.
        RemoveAndClearCell(target);
        RemoveAndClearCell(booster);
        if (first is not null) Appear(first);
        if (second is not null) Appear(second);
        DropFilledItems(cell, position, leftovers);
        return new(data, first);
    }
}
