using System.Numerics;
using Kestova.Game.Audio;

namespace Kestova.Game.Board;

/// <summary>A container that must be filled with certain items and then drops others.</summary>
public partial class ItemChargeableContainer : ItemMerging, IBoosterSpeedup, IContainerIsEmpty, IOutOfEnergyTrigger, IEnergyConsumption
{
    ChargeableContainerCooldown cooldown = null!;
    ContainerDrops drops = null!;

    public Action? containerIsEmpty { get; set; }

    public Action<Action>? useContainerWithoutEnergy { get; set; }

    public Action? selectEmptyContainerWithoutEnergy { get; set; }

    public Action? buttonSpeedUpEnergyTrigger { get; set; }

    /// <summary>The charges and drops that a filling brings.</summary>
    public ChargeData baseChargeData { get; private set; } = new();

    public ChargeData currentChargeData { get; private set; } = new();

    public bool hasCapacity => currentChargeData.capacity > 0;

    public int itemsReadyToSpawn => currentChargeData.capacity;

    public bool cooldownInProgress => cooldown.inProgress;

    public float cooldownTimeLeft => cooldown.timeLeft;

    /// <summary>What it costs to skip the whole cooldown.</summary>
    public int skipPrice => cooldown.skipPrice;

    /// <summary>Whether nothing has been taken out since the container was filled.</summary>
    internal bool isFreshlyFilled => currentChargeData.charges == baseChargeData.charges && currentChargeData.capacity == baseChargeData.capacity;

    private protected ContainerIndicators Signs { get; private set; } = null!;

    private protected ContainerDrops Drops => drops;

    /// <summary>The effect that shows that it is ready.</summary>
    private protected virtual IContainerReadyEffect ReadyEffect => Signs.Sparkles;

    public override void SetItemData(ItemData data)
    {
        SetDataWithoutItemInit(data);
        cooldown.Init(data);
        cooldown.RestoreTimer();
        SetActiveContainerEffects();
    }

    /// <summary>Sets the data for display only.</summary>
    public void SetDataWithoutItemInit(ItemData data)
    {
        filledPicture = null;
        base.SetItemData(data);
        drops = new(data);
        baseChargeData = new(data.chargeData ?? new());
        currentChargeData = ContainerDataStorage.GetContainerCharges(id) ?? new();
        fillData = LoadFillData(data);
        OnEnergyConsumptionChanged(ContainerDataStorage.EnergyConsumptionMode);
        ShowFilling();
    }

    public int GetActivationCostEnergy(EnergyConsumptionMode mode) => drops.GetActivationCostEnergy(mode);

    /// <summary>The first tap selects the container; further taps drop items.</summary>
    public override void Select(bool withAnim, Vector2 delta)
    {
        var isSecondTap = IsSecondTap(withAnim);
        if (!isSecondTap || !isAlive || isLocked || isItBubble || !IsFilled() || cooldownInProgress) return;
        if (hasCapacity)
        {
            Use(delta);
            return;
        }

        SoundController.PlaySound(Tracks.Refused);
        Haptic.Play(Haptic.HapticType.Warning);
    }

    /// <summary>Picks the next drop; null if the container has no contents.</summary>
    public virtual ItemData? SelectItemToSpawn(EnergyConsumptionMode mode)
    {
        var index = drops.Draw();
        if (index >= 0) return Resolve(index, mode);
        Haptic.Play(Haptic.HapticType.ImpactLight);
        return drops.Default;
    }

    /// <summary>Ends the cooldown for its price, if the player can pay.</summary>
    public void Recharge(Action<bool>? canRecharge) => cooldown.Recharge(canRecharge);

    /// <param name="callback">Receives the current price to skip the cooldown, and whether it is in energy.</param>
    public void SetListenerOpenTimerUpdate(Action<int, bool> callback) => cooldown.onOpenTimerUpdate += callback;

    public void SetListenerOpenTimerEnd(Action callback) => cooldown.onOpenTimerEnd += callback;

    public void RemoveListeners() => cooldown.RemoveTimerListeners();

    public void CalculateAndSendOpenTimer() => cooldown.CalculateAndSendOpenTimer();

    public bool CanBoost() => !isLocked && cooldownInProgress;

    public void UpdateAndPauseChargesTimers(float boostSeconds) => cooldown.UpdateAndPauseChargesTimers(boostSeconds);

    public void UnpauseChargeTimers(bool silent) => cooldown.UnpauseChargeTimers(silent);

    /// <summary>Resumes the stored cooldown, counting the time that has passed since.</summary>
    public void Restore() => cooldown.RestoreTimer();

    public void OnEnergyConsumptionChanged(EnergyConsumptionMode mode) => Signs.SetMode(drops.Shown(mode));

    public override void SetLockedState(bool isLocked)
    {
        base.SetLockedState(isLocked);
        SetActiveContainerEffects();
    }

    public override void SetActiveBubble(bool isActive, int timer, Action? createCoin)
    {
        base.SetActiveBubble(isActive, timer, createCoin);
        SetActiveContainerEffects();
    }

    public override void ReleaseTimers()
    {
        cooldown.ReleaseTimers();
        Signs.Energy.Hide();
    }

    public override void RemoveTweensRoutines()
    {
        base.RemoveTweensRoutines();
        cooldown.Hide();
        Signs.Energy.Hide();
    }

    public override void Hide()
    {
        base.Hide();
        cooldown.Hide();
        fillViewUI.SetEnabled(false);
        ReadyEffect.Hide();
        Signs.HideAll();
        (onDestroy, onSpawnItem) = (null, null);
        (containerIsEmpty, useContainerWithoutEnergy, selectEmptyContainerWithoutEnergy, buttonSpeedUpEnergyTrigger) = (null, null, null, null);
    }

    /// <summary>Shows the effects of a container that is ready to drop items.</summary>
    internal void SetActiveContainerEffects()
    {
        Signs.Energy.Hide();
        if (isLocked || isItBubble || !hasCapacity || cooldownInProgress || !IsFilled())
        {
            ReadyEffect.Hide();
            return;
        }

        ReadyEffect.Show();
        if (itemData.containerActivationEnergy > 0) Signs.Energy.Show();
    }

    protected override void Created() => EngineEventsHelper.onApplicationUnpaused.Add(OnUnpause);

    protected override void Destroyed()
    {
        base.Destroyed();
        EngineEventsHelper.onApplicationUnpaused.Remove(OnUnpause);
    }

    private protected override void BuildView()
    {
        base.BuildView();
        Signs = new(Node);
        cooldown = new(this, Signs.Clock);
        Node.Add(fillViewUI.Node);
    }

    private protected ItemData? Resolve(int index, EnergyConsumptionMode mode)
    {
        if (drops.TryResolve(index, mode, out var drop)) return drop;
        ContainerDrops.PlayHaptic(drops.IsRare(index));
        return drops.Default;
    }

    private protected void SkipCooldown() => cooldown.ForceRecharge();

    void OnUnpause()
    {
        if (isInited) Restore();
    }
}
