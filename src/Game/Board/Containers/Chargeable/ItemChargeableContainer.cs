namespace Kestova.Game.Board;

/// <summary>A container that first wants to be fed with certain items, and then gives others for a while.</summary>
public class ItemChargeableContainer : ItemMerging, IBoosterSpeedup, IContainerIsEmpty, IOutOfEnergyTrigger, IEnergyConsumption
{
    /// <summary>Raised when it leaves the field, with what it leaves behind and where.</summary>
    public event Action<ItemData?, Cell?>? onDestroy;

    /// <summary>Raised for each thing that it gives, with the cell for it.</summary>
    public event Action<ItemData?, Cell>? onSpawnItem;

    public Action? containerIsEmpty { get; set; }

    public Action<Action>? useContainerWithoutEnergy { get; set; }

    public Action? selectEmptyContainerWithoutEnergy { get; set; }

    public Action? buttonSpeedUpEnergyTrigger { get; set; }

    public ChargeableContainerFillData fillData => throw new NotImplementedException();

    public ChargeableContainerFillView fillViewUI => throw new NotImplementedException();

    public ChargeData baseChargeData => throw new NotImplementedException();

    public ChargeData currentChargeData => throw new NotImplementedException();

    public bool hasCapacity => currentChargeData.capacity > 0;

    public int itemsReadyToSpawn => currentChargeData.capacity;

    public bool cooldownInProgress => throw new NotImplementedException();

    /// <summary>What it costs to skip the whole cooldown.</summary>
    public int skipPrice => throw new NotImplementedException();

    /// <summary>Shows a container without letting it take part in the game.</summary>
    public void SetDataWithoutItemInit(ItemData data) => throw new NotImplementedException();

    /// <summary>Feeds it one item; false if it wants none of these.</summary>
    public bool TryAddFill(string itemCode) => throw new NotImplementedException();

    public bool IsFilled() => throw new NotImplementedException();

    /// <summary>Ends the cooldown for its price, if the player can pay.</summary>
    public void Recharge(Action<bool>? canRecharge) => throw new NotImplementedException();

    public int GetActivationCostEnergy(EnergyConsumptionMode mode) => throw new NotImplementedException();

    public virtual ItemData? SelectItemToSpawn(EnergyConsumptionMode mode) => throw new NotImplementedException();

    public void SetListenerOpenTimerUpdate(Action<int, bool> callback) => throw new NotImplementedException();

    public void SetListenerOpenTimerEnd(Action callback) => throw new NotImplementedException();

    public void RemoveListeners() => throw new NotImplementedException();

    public void CalculateAndSendOpenTimer() => throw new NotImplementedException();

    public virtual void UpdateAndPauseChargesTimers(float boostSeconds) => throw new NotImplementedException();

    public virtual void UnpauseChargeTimers(bool silent) => throw new NotImplementedException();

    public virtual bool CanBoost() => throw new NotImplementedException();

    public virtual void Restore() => throw new NotImplementedException();

    public virtual void OnEnergyConsumptionChanged(EnergyConsumptionMode mode) => throw new NotImplementedException();

    /// <summary>Forgets what an item was fed with.</summary>
    public static void ResetFillData(int id) => throw new NotImplementedException();

    private protected void Wip() => (onDestroy, onSpawnItem) = (null, null);
}
