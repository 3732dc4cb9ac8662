namespace Kestova.Game.Board;

/// <summary>The cooldown of a container after filling and between charges. The player can pay to skip it.</summary>
public sealed class ChargeableContainerCooldown
{
    readonly ItemChargeableContainer container;
    readonly FXClockAnimationController clock;
    readonly ContainerTimer wait;
    readonly SpeedUpPrice price = SpeedUpPrice.ForCooldown();

    float fillCooldown, cooldownBetweenCharges;
    int fillTimerSpeedUpCost, cooldownBetweenChargesSkipCost;

    public ChargeableContainerCooldown(ItemChargeableContainer container, FXClockAnimationController clock)
    {
        (this.container, this.clock) = (container, clock);
        wait = new() { Ticked = ShowTimeLeft, Ended = End };
        container.Node.Add(wait);
    }

    public event Action? onOpenTimerEnd;

    /// <summary>Raised in each frame with the price to skip it now, and whether that is in energy.</summary>
    public event Action<int, bool>? onOpenTimerUpdate;

    public bool inProgress { get; private set; }

    public float timeLeft => wait.Left;

    /// <summary>The price of the whole cooldown; negative if it can't be skipped.</summary>
    public int skipPrice => container.isFreshlyFilled ? fillTimerSpeedUpCost : cooldownBetweenChargesSkipCost;

    float MaxTime => container.isFreshlyFilled ? fillCooldown : cooldownBetweenCharges;

    public void Init(ItemData data)
    {
        inProgress = false;
        (fillCooldown, cooldownBetweenCharges) = (data.timeToUnlock, data.containerCooldown);
        var costs = ItemsSpeedUpCostsConfigObject.instance.currentConfig.GetCostData(data.Order, data.ChainName);
        price.IsEnergy = costs.useEnergyAsCurrency;
        (fillTimerSpeedUpCost, cooldownBetweenChargesSkipCost) = price.IsEnergy
            ? (costs.unlockCostEnergy, costs.containerSpeedUpCostEnergy)
            : (costs.unlockCost, costs.containerSpeedUpCost);
        clock.ForceHide();
    }

    /// <summary>Returns false if no cooldown is needed.</summary>
    public bool TryStart()
    {
        if (MaxTime <= 0) return false;
        Begin(MaxTime);

        // The clock may still be fading out from the last cooldown.
        if (clock.animationInProgress) clock.SetEnabledAfterAnimation();
        return true;
    }

    /// <summary>Resumes the stored timer, counting the time that has passed since.</summary>
    public void RestoreTimer()
    {
        if (ContainerTimer.PassedOf(container.id) is not { } passed) return;
        if (passed < MaxTime) Begin(MathF.Floor(MaxTime - passed));
        else End();
    }

    public void Recharge(Action<bool>? canRecharge)
    {
        if (!inProgress)
        {
            canRecharge?.Invoke(false);
            return;
        }

        price.Update(wait.Left, wait.Share);
        price.Pay(container, container.buttonSpeedUpEnergyTrigger, () => Recharge(canRecharge), isPaid =>
        {
            canRecharge.Raise(isPaid);
            if (isPaid) ForceRecharge();
        });
    }

    /// <summary>Ends the cooldown in the next frame, free of charge.</summary>
    public void ForceRecharge()
    {
        if (!inProgress) return;
        wait.Finish(container.id);
        clock.ShowChargeAnimation(0, skip: true);
    }

    public void CalculateAndSendOpenTimer()
    {
        if (onOpenTimerUpdate is null) return;
        price.Update(wait.Left, wait.Share);
        onOpenTimerUpdate(price.Now, price.IsEnergy);
    }

    public void UpdateAndPauseChargesTimers(float boostSeconds)
    {
        if (!inProgress) return;
        wait.Stop();
        wait.Shorten(container.id, boostSeconds);
    }

    public void UnpauseChargeTimers(bool silent)
    {
        if (!inProgress) return;
        if (!clock.IsClockEnabled)
        {
            RestoreTimer();
            return;
        }

        container.Pop(true);
        clock.ShowChargeAnimation(wait.Share, skip: false, null, () =>
        {
            container.Pop(false);
            RestoreTimer();
        }, silent);
    }

    public void ReleaseTimers()
    {
        TimerManager.CancelTimer(container.id);
        Stop();
    }

    public void RemoveTimerListeners() => (onOpenTimerEnd, onOpenTimerUpdate) = (null, null);

    /// <summary>Hides the cooldown and stops updating it; the stored timer keeps running.</summary>
    public void Hide()
    {
        Stop();
        RemoveTimerListeners();
        clock.ForceHide();
    }

    void Stop()
    {
        inProgress = false;
        wait.Stop();
    }

    void Begin(float timeLeft)
    {
        inProgress = true;
        wait.Length = MaxTime;
        price.Full = skipPrice;
        price.ReadRates();
        wait.Begin(container.id, timeLeft);
        clock.SetEnabled(true);
        ShowTimeLeft(timeLeft);
    }

    void ShowTimeLeft(float timeLeft)
    {
        CalculateAndSendOpenTimer();
        clock.SetFillPercent(wait.Share);
    }

    void End()
    {
        ReleaseTimers();
        onOpenTimerEnd?.Invoke();
        clock.HideWithAnimation();
        container.SetActiveContainerEffects();
    }
}
