/*
 * Resolves the drop of a dragged item by trying outcomes in a fixed order: TryMerge places it on
 * an empty cell, else merges it with the item there, else swaps the two. Merge asks ApplyKind
 * first and MergeEqual second, where null means that the rule didn't apply. The rule that succeeds
 * returns a Merged, which feeds the shared effects such as bubbles and the tutorial. A refused
 * merge can therefore still end as a swap.
 */
using System.Numerics;
using Kestova.Ads;
using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>What happens when an item is dropped on a cell: it is placed, merged or swapped.</summary>
public sealed partial class GameState
{
    /// <summary>True when the drop did something.</summary>
    public bool TryMerge(Cell? targetCell, Item? draggedItem)
    {
        if (targetCell is null || draggedItem is null or { isLocked: true }) return false;
        // Equal ids mean that the item was dropped on itself. Without this check it would match
        // its own chain and order in MergeEqual.
        if (targetCell.item is { } target && (target.id == draggedItem.id || target.isBoxed)) return false;
        if (Place(targetCell, draggedItem)) return true;
        if (!Merge(targetCell, draggedItem)) return Swap(targetCell, draggedItem);
        FTUEMergeFridges.CheckAfterMerge();
        if (!FTUEManager.hasActiveFtue) InterruptiveAdsManager.TryShow("merge");
        return true;
    }

    bool Place(Cell targetCell, Item item)
    {
        // Runs before the check for an empty cell, and so also for drops that end as a merge or a
        // swap.
        item.TryToStartBackgroundAnimation();
        if (!targetCell.isEmpty) return false;

        // An item that isn't saved on this field must not take a cell that it would lose again.
        if (!gameStateSave.UpdateCoordinates(item, targetCell.coordinates)) return false;
        // The old cell must let go first. PutOn replaces item.Cell, after which the old cell would
        // still hold the item.
        item.Cell?.SetItem(null);
        PutOn(targetCell, item);
        SoundController.PlaySound(Tracks.ItemPlaced);
        Haptic.Play(Haptic.HapticType.ImpactMedium);
        return true;
    }

    bool Swap(Cell targetCell, Item item)
    {
        // ownCell is kept because the first PutOn changes item.Cell. Neither cell needs clearing,
        // since each receives the other's item.
        if (item.Cell is not { } ownCell || targetCell.item is not { interactable: true } other) return false;
        PutOn(targetCell, item);
        PutOn(ownCell, other);
        ForceUpdateCoordinates(item);
        ForceUpdateCoordinates(other);
        SoundController.PlaySound(Tracks.ItemPlaced);
        return true;
    }

    static void PutOn(Cell cell, Item item)
    {
        item.SetCell(cell, false);
        cell.SetItem(item);
        item.AnimatePlacing(cell, null);
    }

    bool Merge(Cell targetCell, Item origin)
    {
        if (targetCell.item is not { } target || target.isItBubble || origin.isItBubble) return false;

        // Read first, since a rule returns the views to the pool.
        var (from, into) = (origin.itemData, target.activeData);
        // Null from the special rules passes the drop on to MergeEqual, so a chargeable container
        // that isn't accepted as a filling can still merge with its equal.
        if ((ApplyKind(origin, target) ?? MergeEqual(targetCell, origin, target)) is not { } result) return false;

        var isBooster = from.itemType is ItemType.targetBooster;
        if (!isBooster || from.boosterType is not BoosterType.divider) MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(into.Order));
        DropExperience(targetCell, from, into);
        if (!isBooster) TryToSpawnBubble(result.Data, targetCell.Node.WorldPosition, targetCell);
        TryUnboxing(targetCell);
        if (result.Item is { } item) FTUEFirstController.TryCallAfterMergeItems(item.coordinates);
        SoundController.PlaySound(Tracks.Merge);
        Haptic.Play(Haptic.HapticType.ImpactMedium);
        merge.Raise();
        return true;
    }

    /// <summary>Handles special drops: applying a booster, or filling a chargeable container.</summary>
    Merged? ApplyKind(Item origin, Item target) => origin.itemData.itemType is ItemType.targetBooster
        ? TryApplyBooster(origin, target)
        : TryMergeChargeableContainer(origin, target);

    Merged? TryMergeChargeableContainer(Item origin, Item target)
    {
        if (target is not ItemChargeableContainer container) return null;
        // Read before filling, since the container may no longer be alive afterwards. The merge
        // still counts then, but nothing is animated.
        var data = target.itemData;
        if (!container.TryAddFill(origin.GetItemCode())) return null;
        RemoveAndClearCell(origin);
        if (target.isAlive) Appear(target);
        return new(data, target);
    }

    /// <summary>Merges two equal items into the next one. Only the dragged item must be unlocked.</summary>
    Merged? MergeEqual(Cell targetCell, Item origin, Item target)
    {
        // Chain and order must match, and CanMerge must allow the step: two items of order 2
        // become the chain's item of order 3.
        var (from, into) = (origin.itemData, target.activeData);
        if (from.chain is not { } chain || chain != into.chain || from.Order != into.Order || !chain.CanMerge(from.Order)) return null;
        return MergeTwoItems(targetCell, origin, target, chain.GetItemAt(from.Order + 1)!);
    }

    Merged? MergeTwoItems(Cell targetCell, Item origin, Item target, ItemObject next)
    {
        List<ItemPack> leftovers = [];
        if (IsChargeable(target.activeData.itemType))
        {
            // A refusal returns before anything on the board has changed.
            if (!CanMerge2ChargeableContainers(origin, target)) return null;
            leftovers = [.. ((ItemChargeableContainer)origin).fillData.GetAllFilledItems(), .. ((ItemChargeableContainer)target).fillData.GetAllFilledItems()];
        }

        var data = next.currentItemData;
        var position = target.Node.WorldPosition;
        // Created while both sources still exist, because the charge of a merged container is
        // calculated from theirs.
        var result = Create(data, targetCell, createdByMerge: true);
        if (target is ItemContainer second && origin is ItemContainer first)
        {
            (result as ItemContainer)?.SetupCharges(ItemContainer.CalculateCharge(first, second, data.chargeData));
            SoundController.PlaySound(Tracks.ContainerMerge);
        }

        // The origin's cell is cleared, but the target is only removed, because its cell has gone
        // to the result. The leftovers come last, when the origin's cell is free too.
        RemoveAndClearCell(origin, position);
        RemoveItem(target);
        if (result is not null) Appear(result);
        DropFilledItems(targetCell, position, leftovers);
        return new(data, result);
    }

    bool CanMerge2ChargeableContainers(Item origin, Item target) =>
        origin is ItemChargeableContainer first && target is ItemChargeableContainer second && CanRefund(CountFreeCells(), first.fillData, second.fillData);

    /// <summary>Whether containers can be merged or split: none is filled, and what was put into them has room on the board.</summary>
    static bool CanRefund(int freeCells, params ChargeableContainerFillData[] fillings)
    {
        if (Array.Exists(fillings, static filling => filling.IsFullyFilled())) return Refuse(AlertType.chargeableContainerEmptyBeforeMerging);
        // Each stored item needs a free cell, counted before the merge: fillings of 2 and 3 items
        // need 5. The alert appears only when room is short.
        return freeCells >= fillings.SumUpToLimit(static filling => filling.GetNumberOfFilledItems()) || Refuse(AlertType.boardFull);
    }

    void DropFilledItems(Cell targetCell, Vector2 position, List<ItemPack> packs)
    {
        // A pack with an amount of 3 becomes three separate items. Room is searched anew for each,
        // since the one before may have taken the nearest cell.
        foreach (var pack in packs)
        {
            var data = resourcesPack.GetItemObjectByCode(pack.itemCodeOrType)?.activeData;
            for (var count = 0; count < pack.amount; count++)
            {
                if (Create(data, FindRoomBeside(targetCell), source: position, createdByMerge: true) is { } item) Appear(item);
            }
        }
    }

    /// <summary>Animates the merge result in and selects it, so that the next tap uses it.</summary>
    void Appear(Item item)
    {
        item.Select(false, Vector2.Zero);
        item.AppearFromMerge();
        goalsController.UpdateGoals(false);
        FTUERewardsBox.TryActivate();
    }

    /// <summary>
    /// The result is always false, so that a check can show its reason and fail in one expression.
    /// </summary>
    static bool Refuse(AlertType reason)
    {
        UIPoppingAlert.ShowMessage(Stage.Pointer.Position, reason);
        return false;
    }

    /// <summary>The result of a merge.</summary>
    readonly record struct Merged(ItemData Data, Item? Item);
}
