/*
 * Spends a filled container's contents one drop at a time. Use checks the energy, then GiveItem or
 * GiveEnergy hands out the drop, and both end in ReduceContainerCapacity. That method works
 * through three nested counters: drops left in the charge, charges left in the filling, and
 * fillings left. A container out of drops starts its next charge, asks for a refill, or is removed
 * through DestroyItem.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;

namespace Kestova.Game.Board;

/// <summary>Dropping items, and what happens when the container is empty.</summary>
public partial class ItemChargeableContainer
{
    /// <summary>
    /// Caps the flying icons, not the energy: a drop of 25 adds 25 but shows 10 icons.
    /// </summary>
    const int MaxIcons = 10;

    /// <summary>Raised when the container leaves the field, with the item that it leaves behind and its cell, if any.</summary>
    public event Action<ItemData?, Cell?>? onDestroy;

    /// <summary>Raised for each dropped item, with its target cell.</summary>
    public event Action<ItemData, Cell>? onSpawnItem;

    void Use(Vector2 delta)
    {
        var mode = ContainerDataStorage.EnergyConsumptionMode;
        var cost = GetActivationCostEnergy(mode);
        if (!ContainerEnergy.IsEnough(cost))
        {
            ContainerEnergy.Request(this);
            return;
        }

        switch (itemData.dropType)
        {
            case DropType.item:
                GiveItem(delta, mode, cost);
                break;
            case DropType.energy:
                ContainerEnergy.PayForDrop(cost);
                GiveEnergy(itemData.consumableValue);
                break;
            default:
                DebugEx.LogException(LogModule.GameState, new InfoException($"Unexpected drop type for chargeable container id: {id}"));
                break;
        }
    }

    void GiveItem(Vector2 delta, EnergyConsumptionMode mode, int cost)
    {
        // The cell is looked up before anything is drawn or paid, so a full board costs no energy
        // and no capacity.
        if (FindFreeCell(delta) is not { } free)
        {
            UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.boardFull);
            return;
        }

        if (SelectItemToSpawn(mode) is { } drop) onSpawnItem?.Invoke(drop, free);
        ContainerEnergy.PayForDrop(cost);
        ReduceContainerCapacity();
    }

    void GiveEnergy(int value)
    {
        // The position is read first because ReduceContainerCapacity can remove the container
        // before the icons fly.
        var (position, energy) = (Node.WorldPosition, CurrencyManager.instance.energySystem);
        var milestone = GameplayInterfaceManager.currentFieldGroup.Type is FieldGroup.FIELD_TYPE_WORKSHOPS
            ? WorkshopsManager.GetCurrentOpenedWSMilestone()
            : -1;
        energy.AddEnergy(value, EnumCurrencySourceType.EnergyContainer, EnumCurrencySource.Custom, GetItemCode(), wsMilestone: milestone);
        ReduceContainerCapacity();
        AnalyticCounterClaimableEnergy.RecalculateGameFieldEnergy();
        Haptic.Play(Haptic.HapticType.Success);
        FlyingCurrency.CreateAndFlyCanvas(
            ConsumableType.energy, position, null, 0.1f, Math.Min(value, MaxIcons),
            energy.UpdateAfterSilentAddition, EnumCurrencySourceType.EnergyContainer);
    }

    /// <summary>
    /// With 2 charges and 1 drop left, capacity reaches 0, charges go to 1 and capacity returns to
    /// the base value. With 1 charge left, capacity stays 0 until TryAddFill sets new charges. If
    /// the container was removed, the early return skips storing its charges.
    /// </summary>
    void ReduceContainerCapacity()
    {
        currentChargeData.capacity--;
        if (!hasCapacity && currentChargeData.charges > 1) BeginNextCharge();
        else if (!hasCapacity && !TryBeginNextFill()) return;
        SetCharges(currentChargeData);
    }

    void BeginNextCharge()
    {
        // Lowered before TryStart: with charges still at the base value and capacity refilled, the
        // container would count as freshly filled and get the filling's cooldown instead of the
        // one between charges.
        currentChargeData.charges--;
        currentChargeData.capacity = baseChargeData.capacity;
        if (!cooldown.TryStart()) return;
        SetActiveContainerEffects();
        containerIsEmpty?.Invoke();
    }

    /// <summary>Returns false when the container had no fills left and was removed.</summary>
    bool TryBeginNextFill()
    {
        var fills = fillData.numberOfFills;
        // Endless fills stay at -1, 3 becomes 2, and 1 leads to removal below.
        fillData.numberOfFills = Math.Max(-1, fills - 1);
        if (fills == 1)
        {
            DestroyItem(default);
            return false;
        }

        AskForRefill();
        containerIsEmpty?.Invoke();
        return true;
    }

    void DestroyItem(Vector2 delta)
    {
        ShowEffect(FXType.ContainerDestroy);
        Cell?.SetItem(null);
        if (itemData.destrucionDrop)
        {
            onDestroy?.Invoke(
                itemData.PickDestructionItem() ?? SelectItemToSpawn(ContainerDataStorage.EnergyConsumptionMode),
                FindFreeCell(delta));
        }
        else onDestroy?.Invoke(null, null);
    }

    /// <summary>
    /// Null if the container is on no cell, nobody handles the search, or the search finds nothing;
    /// GiveItem reports each case as a full board.
    /// </summary>
    Cell? FindFreeCell(Vector2 delta) => Cell is null ? null : GetNearestFreeCell?.Invoke(delta, Cell);
}
