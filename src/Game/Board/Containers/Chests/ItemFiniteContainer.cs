/*
 * Runs the tap cycle of a container that gets used up. A second tap in Select goes to TryUse,
 * which starts the opening timer while time remains, or else lets TryDrop spend energy and one
 * charge and hand the item to dropItem. The last charge leads to UseUp, which empties the cell and
 * calls onDestroy. BuildView must run before SetItemData, which already uses the indicators. The
 * state and timer are shared with the opening code, whose currentTimeToOpen decides between
 * opening and dropping.
 */
using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A container that is removed once it is empty. A chest is such a container that must first be opened on a timer.</summary>
public partial class ItemFiniteContainer : ItemMerging, IContainerIsEmpty, IOutOfEnergyTrigger, IEnergyConsumption
{
    ContainerIndicators signs = null!;
    ContainerDrops drops = null!;

    /// <summary>Called when the container is used up, with the item that it leaves behind and its cell, if any.</summary>
    public Action<ItemData?, Cell?>? onDestroy { get; set; }

    /// <summary>Called for each dropped item, with its target cell.</summary>
    public Action<ItemData, Cell>? dropItem { get; set; }

    public Action? containerIsEmpty { get; set; }

    public Action<Action>? useContainerWithoutEnergy { get; set; }

    public Action? selectEmptyContainerWithoutEnergy { get; set; }

    public Action? buttonSpeedUpEnergyTrigger { get; set; }

    public ChargeData currentChargeData { get; private set; } = new();

    public bool hasCapacity => currentChargeData.capacity > 0;

    public int itemsReadyToSpawn => currentChargeData.capacity;

    private protected ContainerDrops Drops => drops;

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        signs.HideAll();
        SetContents(data.containerItems);
        // Stored charges win over the configured ones, so a partly used container doesn't refill
        // when its data is set again.
        currentChargeData = ContainerDataStorage.GetContainerCharges(id) ?? new(data.chargeData ?? new());
        OnEnergyConsumptionChanged(ContainerDataStorage.EnergyConsumptionMode);
        // Close sets the length and state that RestoreTimer reads. With 3600 seconds to unlock,
        // 600 passed resume the opening at 3000 left, while 4000 passed open the chest now.
        Close(data);
        RestoreTimer();
        ShowWhetherReady();
    }

    public int GetActivationCostEnergy(EnergyConsumptionMode mode) => drops.GetActivationCostEnergy(mode);

    /// <summary>The first tap selects the container; further taps open it and drop its items.</summary>
    public override void Select(bool withAnim, Vector2 delta)
    {
        var isSecondTap = IsSecondTap(withAnim);
        // A first tap skips TryUse but still reaches the energy check below.
        if (isLocked || isItBubble || (isSecondTap && !TryUse(delta))) return;
        if (openInProgress && unlockPriceIsEnergy && ProfileStorage.numEnergy < price.Energy) selectEmptyContainerWithoutEnergy?.Invoke();
    }

    /// <summary>Picks the next drop; null if the container has no contents.</summary>
    public virtual ItemData? SelectItemToSpawn(EnergyConsumptionMode mode) => Resolve(drops.Draw(), mode);

    public void OnEnergyConsumptionChanged(EnergyConsumptionMode mode) => signs.SetMode(drops.Shown(mode));

    public void StartEnergyAnimation() => signs.Energy.Show();

    public override void SetLockedState(bool isLocked)
    {
        base.SetLockedState(isLocked);
        ShowWhetherReady();
    }

    public override void SetActiveBubble(bool isActive, int timer, Action? createCoin)
    {
        base.SetActiveBubble(isActive, timer, createCoin);
        ShowWhetherReady();
    }

    /// <summary>
    /// Erases the stored timer and charges as well; StopWaiting alone would leave both to be picked
    /// up by a later SetItemData.
    /// </summary>
    public override void ReleaseTimers()
    {
        TimerManager.CancelTimer(id);
        ContainerDataStorage.RemoveContainerChargeData(id);
        StopWaiting();
    }

    public override void RemoveTweensRoutines()
    {
        base.RemoveTweensRoutines();
        StopWaiting();
    }

    /// <summary>
    /// Clears the callbacks too, so they must be set again before the item is reused.
    /// </summary>
    public override void Hide()
    {
        base.Hide();
        ClearCallbacks();
        StopWaiting();
        StopShaking();
        signs.HideAll();
    }

    private protected override void BuildView()
    {
        base.BuildView();
        signs = new(Node);
        Node.Add(wait);
    }

    private protected void SetContents(IEnumerable<ItemReference>? contents) => drops = new(itemData, contents);

    private protected ItemData? Resolve(int index, EnergyConsumptionMode mode)
    {
        if (index < 0) return null;
        // The result can be ignored, because drop is set even for an unknown mode.
        drops.TryResolve(index, mode, out var drop);
        return drop;
    }

    /// <summary>False when the player has to do something else first.</summary>
    bool TryUse(Vector2 delta)
    {
        var mode = ContainerDataStorage.EnergyConsumptionMode;
        var cost = GetActivationCostEnergy(mode);
        if (!ContainerEnergy.IsEnough(cost))
        {
            if (timeToUnlock <= 0) ContainerEnergy.Request(this);
            return false;
        }

        if (currentTimeToOpen <= 0) return TryDrop(delta, mode, cost);
        TryOpenChest();
        return true;
    }

    bool TryDrop(Vector2 delta, EnergyConsumptionMode mode, int cost)
    {
        // Checked before paying, so a full board costs neither energy nor a charge.
        if (Cell is null || GetNearestFreeCell?.Invoke(delta, Cell) is not { } free)
        {
            UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.boardFull);
            return false;
        }

        ContainerEnergy.PayForDrop(cost);
        currentChargeData.capacity--;
        ContainerDataStorage.SetContainerCharges(id, currentChargeData);
        if (SelectItemToSpawn(mode) is { } drop) dropItem?.Invoke(drop, free);
        // With a capacity of 1, the drop leaves 0 and the container is used up. Returning false
        // then keeps Select from going on with a removed item.
        if (!hasCapacity)
        {
            UseUp(mode);
            return false;
        }

        Squeeze(0.1f, 0.3f);
        return true;
    }

    void UseUp(EnergyConsumptionMode mode)
    {
        containerIsEmpty?.Invoke();
        ShowEffect(FXType.ContainerDestroy);
        // Read before SetItem empties the cell, so that onDestroy can still be told where the
        // container stood.
        var cell = Cell;
        cell?.SetItem(null);
        // If no destruction item is picked, a regular draw replaces it.
        if (itemData.destrucionDrop) onDestroy?.Invoke(itemData.PickDestructionItem() ?? SelectItemToSpawn(mode), cell);
        else onDestroy?.Invoke(null, null);
    }

    /// <summary>Shows the ready indicators, depending on the available energy.</summary>
    void ShowWhetherReady()
    {
        signs.HideReady();
        if (isLocked || isItBubble || currentTimeToOpen > 0) return;
        // The badge appears whenever a tap costs energy, even if the player has too little; the
        // sparkles also need enough energy.
        if (itemData.containerActivationEnergy > 0) signs.Energy.Show();
        if (ContainerEnergy.IsEnough(itemData.containerActivationEnergy)) signs.Sparkles.Show();
    }
}
