using Kestova.Game.Platform;

namespace Kestova.Game.Board;

/// <summary>The charges of a container: each gives some items, and comes back after a while or for a price.</summary>
public partial class ItemContainer
{
    const int DEFAULT_CHARGES = 1;

    readonly SpeedUpPrice price = SpeedUpPrice.ForRecharge();
    readonly ContainerTimer wait;

    /// <summary>Called with whether the container is empty, the price of a charge, and whether that is in energy.</summary>
    Action<bool, int, bool>? speedUpCostUpdate;

    public ItemContainer() => wait = new() { Ticked = Recharging, Ended = Recharged };

    /// <summary>The charges of a full container.</summary>
    public ChargeData baseChargeData { get; private set; } = new();

    /// <summary>The charges left, the current one included, and what is left in that.</summary>
    public ChargeData currentChargeData { get; private set; } = new();

    /// <summary>The price of one full recharge.</summary>
    public int speedUpCost => price.Full;

    /// <summary>Seconds until the next charge.</summary>
    public float rechargeTime => wait.Left;

    bool IsFull => currentChargeData.charges >= baseChargeData.charges;

    /// <summary>Resumes a saved recharge timer.</summary>
    public void RestoreTimer()
    {
        isInited = true;
        if (ContainerTimer.PassedOf(id) is not { } passed) return;
        var (done, sinceLast) = SplitIntoCharges(passed);
        if (done + currentChargeData.charges >= baseChargeData.charges)
        {
            AddCharges(Math.Max(0, baseChargeData.charges - currentChargeData.charges));
            CancelTimer();
            if (!Signs.Energy.IsActive && !isLocked) ReadyToSpawn();
        }
        else
        {
            if (done > 0) AddCharges(done);
            StartCapacityTimerRoutine((int)(wait.Length - sinceLast));
        }

        if (!hasCapacity || Signs.Clock.animationInProgress) Signs.Clock.SetEnabled(true);
        else Signs.Clock.ForceHide();
        if (!Signs.Energy.IsActive && hasCapacity && CanWork) ShowReady();
    }

    public void TryToStartChargeTimer()
    {
        if (!wait.On && !IsFull) StartCapacityTimerRoutine(wait.Length);
    }

    /// <param name="startTime">The seconds to go.</param>
    public void StartCapacityTimerRoutine(float startTime)
    {
        if (!CanWork) return;
        price.ReadRates();
        wait.Begin(id, startTime);
    }

    /// <summary>Locked and bubbled containers don't recharge; others resume later.</summary>
    public void StopTimerRoutine()
    {
        wait.Stop();
        if (isInited && !CanWork) TimerManager.CancelTimer(id);
    }

    public void CancelTimer()
    {
        TimerManager.CancelTimer(id);
        wait.Stop();
    }

    /// <summary>Uses one item of the current charge.</summary>
    public void ReduceContainerCapacity()
    {
        var isUsedUp = --currentChargeData.capacity <= 0;
        if (isUsedUp && --currentChargeData.charges > 0) currentChargeData.capacity = baseChargeData.capacity;
        StoreCharges();
        if (!isUsedUp) return;
        TryToStartChargeTimer();
        if (currentChargeData.charges <= 0) BecomeEmpty();
    }

    public void AddCharges(int count)
    {
        if (count > 0 && currentChargeData.charges <= 0 && Cell is not null) ConditionalNotificationField.UpdateByCoordinates(coordinates);

        // A merge may have left it with more than it can recharge to.
        var charges = Math.Max(currentChargeData.charges, Math.Min(baseChargeData.charges, currentChargeData.charges + count));
        currentChargeData.charges = charges;
        BeginCharge();
        StoreCharges();
        Signs.Clock.SetEnabled(false);
        price.Reset();
        SendPrice();
        TimerManager.CancelTimer(id);
    }

    /// <summary>Sets the charges from a merge or a save.</summary>
    public void SetupCharges(ChargeData charges)
    {
        currentChargeData = charges;
        StoreCharges();
        if (IsFull) CancelTimer();
    }

    /// <summary>The charges of a merged container: what both had left, plus a full charge.</summary>
    /// <param name="result">The charges that content gives to such a container.</param>
    public static ChargeData CalculateCharge(ItemContainer a, ItemContainer b, ChargeData? result)
    {
        if (result is not { capacity: > 0 })
        {
            DebugEx.LogError(LogModule.GameState, "resChargeData cannot be null or empty");
            return new();
        }

        var (full, rest) = Math.DivRem(a.CountLeft() + b.CountLeft(), result.capacity);
        return rest > 0 ? new(full + 2, rest) : new(full + 1, result.capacity);
    }

    /// <summary>Pays for ending the recharge now.</summary>
    /// <param name="rechargeAction">Called with whether it was paid.</param>
    public void Recharge(Action<bool>? rechargeAction)
    {
        price.Update(wait.Left, wait.Share);
        price.Pay(this, buttonSpeedUpEnergyTrigger, Retry, isPaid =>
        {
            rechargeAction.Raise(isPaid);
            if (!isPaid) return;
            wait.Finish(id);
            Signs.Clock.ShowChargeAnimation(0, skip: true);
        });

        // The wait may have ended while the player was buying gems.
        void Retry()
        {
            if (!hasCapacity) Recharge(rechargeAction);
        }
    }

    public void RechargeForFree()
    {
        wait.Finish(id);
        StartRechargeAnimation(0);
    }

    /// <summary>Shortens the time until the next charge.</summary>
    public void SpeedUp(float boostSeconds)
    {
        if (boostSeconds >= wait.Left)
        {
            RechargeForFree();
            return;
        }

        wait.Shorten(id, boostSeconds);
        StartRechargeAnimation(wait.Share);
        Node.ShakeScale(new(0.2f), 0.7f);
    }

    /// <summary>Animates the clock hand to a fraction of the total time.</summary>
    public void StartRechargeAnimation(float time, Action? onAnimationEnd = null, bool silent = false)
    {
        Pop(true);
        Signs.Clock.ShowChargeAnimation(time, skip: false, silent: silent, onChargeEnd: () =>
        {
            Pop(false);
            onAnimationEnd?.Invoke();
        });
    }

    public void SetListenerOnSpeedUpCost(Action<bool, int, bool>? listener) => speedUpCostUpdate = listener;

    public void RemoveSpeedUpListener() => speedUpCostUpdate = null;

    public void CalculateAndSendSpeedupCost(float timeLeft)
    {
        if (speedUpCostUpdate is null) return;
        price.Update(timeLeft, wait.Share);
        SendPrice();
    }

    public virtual bool CanBoost() => !IsFull && !isLocked;

    public virtual void UpdateAndPauseChargesTimers(float boostSeconds)
    {
        if (ContainerTimer.PassedOf(id) is null) return;
        wait.Stop();
        wait.Shorten(id, boostSeconds);
    }

    public virtual void UnpauseChargeTimers(bool silent)
    {
        if (ContainerTimer.PassedOf(id) is null) return;
        if (Signs.Clock.IsClockEnabled) StartRechargeAnimation(wait.Share, RestoreTimer, silent);
        else RestoreTimer();
    }

    public override void ReleaseTimers()
    {
        CancelTimer();
        ContainerDataStorage.RemoveContainerChargeData(id);
        Signs.Energy.Hide();
    }

    /// <summary>The notification for an empty container identifies it by its cell.</summary>
    public override void SetCell(Cell? newCell, bool forcePositionChange)
    {
        if (isInited && newCell is not null && currentChargeData.charges <= 0)
        {
            ConditionalNotificationField.UpdateByCoordinates(Cell?.coordinates);
            ConditionalNotificationField.TryEnqueue((int)rechargeTime, newCell.coordinates);
        }

        base.SetCell(newCell, forcePositionChange);
    }

    protected override void Created()
    {
        base.Created();
        EngineEventsHelper.onApplicationUnpaused.Add(Resume);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        EngineEventsHelper.onApplicationUnpaused.Remove(Resume);
    }

    void SetUpCharges(ItemData data)
    {
        wait.Stop();
        wait.Length = data.containerCooldown;
        baseChargeData = data.chargeData ?? new();
        if (!data.locked)
        {
            var costs = ItemsSpeedUpCostsConfigObject.instance.currentConfig.GetCostData(data.Order, data.ChainName);
            price.IsEnergy = costs.useEnergyAsCurrency;
            price.Full = costs.useEnergyAsCurrency ? costs.containerSpeedUpCostEnergy : costs.containerSpeedUpCost;
        }

        currentChargeData = ContainerDataStorage.GetContainerCharges(id) ?? new(DEFAULT_CHARGES, baseChargeData.capacity);
        BeginCharge();
        RestoreTimer();
    }

    /// <summary>A container with charges and nothing in the current one would count as empty and as charged.</summary>
    void BeginCharge()
    {
        if (currentChargeData is { capacity: < 1, charges: > 0 }) currentChargeData.capacity = baseChargeData.capacity;
    }

    void Resume()
    {
        if (isInited) RestoreTimer();
    }

    void Recharging(float timeLeft)
    {
        CalculateAndSendSpeedupCost(timeLeft);
        if (currentChargeData.charges <= 0) Signs.Clock.SetFillPercent(wait.Share);
    }

    void Recharged()
    {
        TimerManager.CancelTimer(id);
        if (!CanWork) return;
        AddCharges(1);
        if (!Signs.Energy.IsActive) ReadyToSpawn();
        if (IsFull) Signs.Clock.HideWithAnimation();
        else TryToStartChargeTimer();
    }

    void BecomeEmpty()
    {
        ConditionalNotificationField.TryEnqueue((int)rechargeTime, Cell?.coordinates);
        NotifyTutorials();
        ShowTimerIndicator();
        containerIsEmpty?.Invoke();
    }

    /// <summary>The charges that were completed in that time, and the seconds since the last of them.</summary>
    (int Done, float SinceLast) SplitIntoCharges(float passed)
    {
        if (wait.Length <= 0) return (baseChargeData.charges, 0);
        passed = Math.Max(0, passed);
        var sinceLast = passed % wait.Length;
        return ((int)MathF.Round((passed - sinceLast) / wait.Length), sinceLast);
    }

    int CountLeft() => Math.Max(0, currentChargeData.capacity + baseChargeData.capacity * (currentChargeData.charges - 1));

    void StoreCharges() => ContainerDataStorage.SetContainerCharges(id, currentChargeData);

    void SendPrice() => speedUpCostUpdate?.Invoke(currentChargeData.charges <= 0, price.Now, price.IsEnergy);
}
