using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Operations on all items of the field.</summary>
public sealed partial class GameState
{
    /// <summary>Whether the board is full while the inventory has room.</summary>
    public bool CouldStoringHelp => CountFreeCells() == 0 && Inventory.Count < ProfileStorage.inventoryCapacity;

    IEnumerable<IBoosterSpeedup> WaitingContainers => fieldItems.OfType<IBoosterSpeedup>().Where(static container => container.CanBoost());

    /// <summary>Updates the reminder animation of the chests that can be opened.</summary>
    public void UpdateChestsReminderAnimation()
    {
        foreach (var item in fieldItems)
        {
            if (item is ItemFiniteContainer { isLocked: false, isItBubble: false } chest) chest.TryReminderAnimation();
        }
    }

    /// <summary>Another container that is as empty as this one, to merge it with.</summary>
    public Item? GetSimilarUnchargedItem(Item item) => fieldItems.Find(other =>
        other != item
        && other is ItemContainer { hasCapacity: false, interactable: true }
        && other.itemData.itemType == item.itemData.itemType
        && other.itemData.CompareChainAndOrder(item.itemData));

    /// <summary>Explains the inventory when the board is full for the first time.</summary>
    public void FtueStorageCheck()
    {
        if (FTUEStorage.notCompleted && CouldStoringHelp) ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.FTUEStorage);
    }

    /// <summary>Frees cells for a tutorial's two items by moving other items to the rewards box.</summary>
    /// <returns>False, with nothing changed, if too few items can give way.</returns>
    public bool TryRemoveItemsForFTUEEnergyContainer()
    {
        var missing = 2 - CountFreeCells();
        if (missing <= 0) return true;
        var movable = AllCells.Select(static cell => cell.item)
            .Where(static item => item is { isLocked: false, isItBubble: false, itemData.itemType: ItemType.simple or ItemType.consumable })
            .OrderBy(static item => item!.itemData.Order)
            .Take(missing)
            .ToArray();
        if (movable.Length < missing) return false;
        foreach (var item in movable)
        {
            RewardsBox.AddItemForFTUEEnergyContainer(item!.itemData);
            RemoveAndClearCell(item);
        }

        goalsController.UpdateGoals(false);
        return true;
    }

    /// <summary>Shortens the timers of all containers, and pauses them until the booster's animation ends.</summary>
    void RechargeAllFieldContainers(Int2 startCell, int boostSeconds, float animationDelay)
    {
        List<IBoosterSpeedup> boosted = [.. WaitingContainers];
        boosted.ForEach(container => container.UpdateAndPauseChargesTimers(boostSeconds));
        OnFieldSpeedupBoosterStarted?.Invoke(boosted, cells, startCell, animationDelay);
    }

    void UpdateContainersEnergyConsumptionMode(EnergyConsumptionMode mode)
    {
        foreach (var item in fieldItems) (item as IEnergyConsumption)?.OnEnergyConsumptionChanged(mode);
    }

    /// <summary>Explains how to merge two fridges as soon as there are two.</summary>
    void CheckForMergeFridgesFtues()
    {
        if (!FTUEMergeFridges.NotCompleted && !FTUEMergeFridgesV2.NotCompleted) return;
        var fridges = fieldItems.OfType<ItemContainer>().Where(static item => item is { interactable: true, chainName: "fridge", itemData.Order: 3 }).ToList();
        if (FTUEMergeFridgesV2.NotCompleted && fridges is [var one, var other, ..]) FTUEMergeFridgesV2.TryCallTrigger(one, other);
        if (FTUEMergeFridges.NotCompleted
            && fridges.FindAll(static fridge => !fridge.hasCapacity) is [var empty, var second, ..])
        {
            FTUEMergeFridges.TryCallTrigger(empty, second);
        }
    }
}
