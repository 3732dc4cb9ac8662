using Kestova.Game.Platform;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Opening a chest: by timer, or at once for a price.</summary>
public partial class ItemFiniteContainer : IBoosterSpeedup
{
    /// <summary>The height of a closed chest's reminder hop, in world units.</summary>
    const float Hop = 0.15f;

    readonly SpeedUpPrice price = SpeedUpPrice.ForChest();
    readonly ContainerTimer wait;

    State state;
    Tween? reminderTween;
    Action? onOpenTimerEnd, openCallback, refreshContainersAnimation;
    Action<int, bool>? onOpenTimerUpdate;

    public ItemFiniteContainer() => wait = new() { Ticked = ShowTimeLeft, Ended = Open };

    enum State
    {
        Closed,
        Opening,
        Open,
    }

    /// <summary>Returns whether the chest with the given code must wait for another one to open.</summary>
    public Func<string, bool>? checkIfOpeningIsLimited { get; set; }

    /// <summary>The seconds that opening takes; none for a container that is always open.</summary>
    public float timeToUnlock => wait.Length;

    /// <summary>The seconds until it is open.</summary>
    public float currentTimeToOpen => state switch
    {
        State.Closed => timeToUnlock,
        State.Opening => wait.Left,
        _ => 0,
    };

    public bool openInProgress => state is State.Opening;

    /// <summary>Whether the unlock price is in energy rather than gems.</summary>
    public bool unlockPriceIsEnergy => price.IsEnergy;

    /// <summary>What it costs to open a closed chest at once.</summary>
    public int maxUnlockPrice => price.Full;

    Int2? Coordinates => Cell?.coordinates;

    /// <summary>Starts the opening timer. Returns false if it is running already or another chest is opening.</summary>
    public bool TryOpenChest()
    {
        if (state is not State.Closed) return false;
        if (checkIfOpeningIsLimited?.Invoke(GetItemCode()) ?? false)
        {
            UIPoppingAlert.ShowMessageForItemOnField(Node.WorldPosition, AlertType.anotherFiniteContainerIsOpening);
            return false;
        }

        StopShaking();
        BeginOpening(timeToUnlock);
        var callback = openCallback;
        openCallback = null;
        callback?.Invoke();
        FTUEChestUnlock.End();
        refreshContainersAnimation?.Invoke();
        return true;
    }

    /// <summary>Opens the chest at once if the player can pay the price.</summary>
    public void Recharge(Action<bool>? canRecharge)
    {
        if (!openInProgress)
        {
            canRecharge?.Invoke(false);
            return;
        }

        price.Update(wait.Left, wait.Share);
        price.Pay(this, buttonSpeedUpEnergyTrigger, () => Recharge(canRecharge), isPaid =>
        {
            canRecharge.Raise(isPaid);
            if (!isPaid || !openInProgress) return;
            wait.Finish(id);
            signs.Clock.ShowChargeAnimation(0, skip: true);
        });
    }

    /// <summary>Shortens the opening, as a reward.</summary>
    public void SpeedUp(float boostSeconds)
    {
        if (!openInProgress) return;
        if (boostSeconds >= wait.Left)
        {
            wait.Finish(id);
        }
        else
        {
            wait.Shorten(id, boostSeconds);
            Node.ShakeScale(new(0.2f), 0.7f);
        }

        AnimateClock(null, silent: false);
    }

    /// <summary>Sends the current unlock price to the listener.</summary>
    public void CalculateAndSendOpenTimer()
    {
        if (onOpenTimerUpdate is null) return;
        price.Update(currentTimeToOpen, timeToUnlock > 0 ? currentTimeToOpen / timeToUnlock : 0);
        onOpenTimerUpdate(price.Now, price.IsEnergy);
    }

    public bool CanBoost() => openInProgress && wait.Left > 0;

    public void UpdateAndPauseChargesTimers(float boostSeconds)
    {
        if (!openInProgress) return;
        wait.Stop();
        wait.Shorten(id, boostSeconds);
    }

    public void UnpauseChargeTimers(bool silent)
    {
        if (!openInProgress) return;
        if (signs.Clock.IsClockEnabled) AnimateClock(RestoreTimer, silent);
        else RestoreTimer();
    }

    /// <summary>Resumes the stored timer, counting the time that has passed since.</summary>
    public void Restore() => RestoreTimer();

    /// <summary>The callback is called once, when the chest starts opening.</summary>
    public void SetListenerSelectCallback(Action? callback) => openCallback = callback;

    public void SetListenerOpenTimerEnd(Action? callback) => onOpenTimerEnd = callback;

    /// <param name="callback">Receives the current unlock price, and whether it is in energy.</param>
    public void SetListenerOpenTimerUpdate(Action<int, bool>? callback) => onOpenTimerUpdate = callback;

    /// <summary>The callback is called when the permission of other chests to open changes.</summary>
    public void SetAnimationCallBack(Action? callback) => refreshContainersAnimation = callback;

    public void RemoveListeners()
    {
        onOpenTimerEnd = null;
        onOpenTimerUpdate = null;
    }

    /// <summary>Shows a hint that explains why the chest can't be moved to the inventory.</summary>
    public void TryShowOpeningHint()
    {
        if (openInProgress) UIPoppingAlert.ShowMessageForItemOnField((Cell?.Node ?? Node).WorldPosition, AlertType.currentFiniteContainerIsOpening);
    }

    public void TryToHideClock()
    {
        if (currentTimeToOpen <= 0) signs.Clock.ForceHide();
    }

    /// <summary>Plays the closed chest's reminder animation, if it may be opened.</summary>
    public void TryReminderAnimation()
    {
        if (state is not State.Closed || (checkIfOpeningIsLimited?.Invoke(GetItemCode()) ?? false)) return;
        var picture = mainIconRectTransform;
        reminderTween = new Sequence(picture)
            .Wait(1.3f)
            .Append(picture.MoveYTo(Units(Hop), 0.3f).Ease(Ease.OutCirc).Loop(2, backAndForth: true))
            .Join(picture.PunchRotation(10, 0.4f).Delay(0.1f))
            .Loop();
    }

    public void RefreshOpenAnimation()
    {
        StopShaking();
        TryReminderAnimation();
    }

    public void StopShaking()
    {
        reminderTween?.Stop();
        reminderTween = null;
        mainIconRectTransform.Position = default;
        mainIconRectTransform.Rotation = 0;
    }

    protected override void Created() => EngineEventsHelper.onApplicationUnpaused.Add(OnUnpause);

    protected override void Destroyed()
    {
        base.Destroyed();
        EngineEventsHelper.onApplicationUnpaused.Remove(OnUnpause);
    }

    void OnUnpause()
    {
        if (isInited) RestoreTimer();
    }

    void Close(ItemData data)
    {
        StopWaiting();
        wait.Length = data.timeToUnlock;
        state = data.timeToUnlock > 0 ? State.Closed : State.Open;
        if (state is State.Open) return;
        var costs = ItemsSpeedUpCostsConfigObject.instance.currentConfig.GetCostData(data.Order, data.ChainName);
        price.IsEnergy = costs.useEnergyAsCurrency;
        price.Full = price.IsEnergy ? costs.unlockCostEnergy : costs.unlockCost;
    }

    void RestoreTimer()
    {
        if (timeToUnlock <= 0 || ContainerTimer.PassedOf(id) is not { } passed) return;
        if (passed < timeToUnlock) BeginOpening(MathF.Floor(timeToUnlock - passed));
        else if (state is not State.Open) Open();
    }

    void BeginOpening(float timeLeft)
    {
        state = State.Opening;
        ConditionalNotificationChest.TryEnqueue((int)timeLeft, Coordinates);
        ConditionalNotificationChestMissed.UpdateByCoordinates(Coordinates);
        wait.Begin(id, timeLeft);
        price.ReadRates();
        signs.Clock.SetEnabled(true);
        ShowTimeLeft(timeLeft);
    }

    void ShowTimeLeft(float timeLeft)
    {
        CalculateAndSendOpenTimer();
        signs.Clock.SetFillPercent(wait.Share);
    }

    void Open()
    {
        StopWaiting();
        state = State.Open;
        onOpenTimerEnd?.Invoke();
        signs.Clock.HideWithAnimation();
        ShowWhetherReady();
        refreshContainersAnimation?.Invoke();
        ConditionalNotificationChest.UpdateByCoordinates(Coordinates);
    }

    /// <summary>Animates the clock hand to the remaining time, drawn above all other items.</summary>
    void AnimateClock(Action? done, bool silent)
    {
        Pop(true);
        signs.Clock.ShowChargeAnimation(wait.Share, skip: false, null, () =>
        {
            Pop(false);
            done?.Invoke();
        }, silent);
    }

    void StopWaiting()
    {
        wait.Stop();
        signs.Energy.Hide();
    }

    void ClearCallbacks()
    {
        RemoveListeners();
        (openCallback, refreshContainersAnimation) = (null, null);
        (checkIfOpeningIsLimited, onDestroy, dropItem) = (null, null, null);
        (containerIsEmpty, useContainerWithoutEnergy, selectEmptyContainerWithoutEnergy, buttonSpeedUpEnergyTrigger) = (null, null, null, null);
    }
}
