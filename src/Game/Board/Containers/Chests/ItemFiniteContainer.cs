namespace Kestova.Game.Board;

/// <summary>A container that is gone once it is empty. A chest is one that has to be opened first, which takes its time.</summary>
public class ItemFiniteContainer : ItemMerging, IBoosterSpeedup, IContainerIsEmpty, IOutOfEnergyTrigger, IEnergyConsumption
{
    /// <summary>Raised when it is used up, with what it leaves behind and where.</summary>
    public Action<ItemData?, Cell?>? onDestroy { get; set; }

    /// <summary>Raised for each thing that it gives, with the cell for it.</summary>
    public Action<ItemData?, Cell>? dropItem { get; set; }

    /// <summary>Tells by its code whether a chest has to wait for another one.</summary>
    public Func<string, bool>? checkIfOpeningIsLimited { get; set; }

    public Action? containerIsEmpty { get; set; }

    public Action<Action>? useContainerWithoutEnergy { get; set; }

    public Action? selectEmptyContainerWithoutEnergy { get; set; }

    public Action? buttonSpeedUpEnergyTrigger { get; set; }

    public ChargeData currentChargeData => throw new NotImplementedException();

    public bool hasCapacity => currentChargeData.capacity > 0;

    public int itemsReadyToSpawn => currentChargeData.capacity;

    /// <summary>The seconds that opening takes; none for a container that is always open.</summary>
    public float timeToUnlock => throw new NotImplementedException();

    /// <summary>The seconds until it is open.</summary>
    public float currentTimeToOpen => throw new NotImplementedException();

    public bool openInProgress => throw new NotImplementedException();

    public bool unlockPriceIsEnergy => throw new NotImplementedException();

    /// <summary>What it costs to open a closed chest at once.</summary>
    public int maxUnlockPrice => throw new NotImplementedException();

    public int GetActivationCostEnergy(EnergyConsumptionMode mode) => throw new NotImplementedException();

    public virtual ItemData? SelectItemToSpawn(EnergyConsumptionMode mode) => throw new NotImplementedException();

    public bool TryOpenChest() => throw new NotImplementedException();

    /// <summary>Opens it at once for its price, if the player can pay.</summary>
    public void Recharge(Action<bool>? canRecharge) => throw new NotImplementedException();

    public void SpeedUp(float boostSeconds) => throw new NotImplementedException();

    public void CalculateAndSendOpenTimer() => throw new NotImplementedException();

    public virtual void UpdateAndPauseChargesTimers(float boostSeconds) => throw new NotImplementedException();

    public virtual void UnpauseChargeTimers(bool silent) => throw new NotImplementedException();

    public virtual bool CanBoost() => throw new NotImplementedException();

    public virtual void Restore() => throw new NotImplementedException();

    public void SetListenerSelectCallback(Action? callback) => throw new NotImplementedException();

    public void SetListenerOpenTimerEnd(Action? callback) => throw new NotImplementedException();

    public void SetListenerOpenTimerUpdate(Action<int, bool>? callback) => throw new NotImplementedException();

    public void SetAnimationCallBack(Action? callback) => throw new NotImplementedException();

    public void RemoveListeners() => throw new NotImplementedException();

    public void TryShowOpeningHint() => throw new NotImplementedException();

    public void TryToHideClock() => throw new NotImplementedException();

    public void TryReminderAnimation() => throw new NotImplementedException();

    public void RefreshOpenAnimation() => throw new NotImplementedException();

    public void StopShaking() => throw new NotImplementedException();

    public virtual void OnEnergyConsumptionChanged(EnergyConsumptionMode mode) => throw new NotImplementedException();

    public virtual void StartEnergyAnimation() => throw new NotImplementedException();

    private protected void SetContents(IEnumerable<ItemReference> contents) => throw new NotImplementedException();
}
