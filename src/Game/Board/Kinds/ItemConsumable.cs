/*
 * Turns a second tap into a gain. Select checks that the item can be used, marks it as consumed,
 * tells its listeners, empties the cell and has Gain credit the value silently. DestroyWithAnim
 * then relies on that mark: an unused item just shrinks, a recharge booster explodes, and the
 * others send icons to their counter. The used ones end in Vanish, which returns the view to the
 * pool after a short delay.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;

namespace Kestova.Game.Board;

/// <summary>Used up by a second tap, for experience, energy, money, or to recharge the containers around it.</summary>
public sealed class ItemConsumable : ItemMerging
{
    /// <summary>
    /// Limits the flying icons, not the gain: a value of 25 shows 10 icons, a value of 3 shows 3.
    /// </summary>
    const int MaxIcons = 10;

    /// <summary>
    /// Set by BuildView, which Item.Build runs before it hands out the view.
    /// </summary>
    FXBoosterExplosion fxBoosterExplosion = null!;
    /// <summary>
    /// The pending return from Vanish, kept so that ReturnToPool can cancel it.
    /// </summary>
    Tween? delayReturnToPoolTween;
    /// <summary>
    /// Blocks further taps and selects the animation in DestroyWithAnim. SetItemData clears it, or
    /// a reused view would ignore its taps.
    /// </summary>
    bool wasConsumed;

    /// <summary>Raised before the player gets anything.</summary>
    public event Action<Item>? onConsumption;

    /// <summary>Whether a recharge would help anything on the field.</summary>
    public Func<bool>? IsRechargeNeeded { get; set; }

    /// <summary>
    /// Built anew on each access, because it includes the interface's current state.
    /// </summary>
    static EnumCurrencySourceDataContainer Source =>
        new(EnumCurrencySource.GF_ItemConsumed, EnumCurrencySource.Q_ItemConsumed, EnumCurrencySource.W_ItemConsumed, GameplayInterfaceManager.state);

    public ConsumableType consumableType { get; private set; }

    public int consumableValue { get; private set; }

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        wasConsumed = false;
        consumableType = data.consumableType;
        consumableValue = data.consumableValue;
    }

    public override string GetLocDescription() => Describe(activeData.Order + 1, activeData.consumableValue);

    public override void Select(bool withAnim, Vector2 delta)
    {
        // IsSecondTap also performs the selection, so it stands before the lock and bubble checks:
        // such items can still be selected, but not used. A selection without animation never uses
        // the item.
        if (wasConsumed || !IsSecondTap(withAnim) || isLocked || isItBubble) return;
        // Depends on the order of the enum: a usable type has to lie between these two. The item
        // is refused before anything has changed.
        if (consumableType is < ConsumableType.experience or > ConsumableType.rechargeBooster)
        {
            DebugEx.LogError(LogModule.GameState, $"{GetItemCode()} gives {consumableType}, which can't be used on the board. It stays there.");
            return;
        }

        // Without a delegate the result is null, not false, so the booster is used.
        if (consumableType is ConsumableType.rechargeBooster && IsRechargeNeeded?.Invoke() is false)
        {
            UIPoppingAlert.ShowText(Stage.Pointer.Position, MergeLocalization.GetLocalization("ui_recharge_nothing_waits"));
            return;
        }

        wasConsumed = true;
        // Has to happen while the item still has its cell, since Pop does nothing without one.
        if (consumableType is ConsumableType.rechargeBooster) Pop(true);
        // Remembered before the event, as a listener may take the item off its cell. The check
        // below then leaves the cell alone if it no longer holds this item.
        var cell = Cell;
        onConsumption.Raise(this);
        if (cell?.item == this) cell.SetItem(null);
        Gain();
        Haptic.Play(Haptic.HapticType.Success);
    }

    public override void DestroyWithAnim(Vector2 mergePos)
    {
        isAlive = false;
        if (!wasConsumed)
        {
            Node.ScaleTo(0, 0.1f).Ease(Ease.InCirc).OnDone(ReturnToPool);
        }
        else if (consumableType is ConsumableType.rechargeBooster)
        {
            HideMaxLevelIcon();
            // The view stays until the explosion calls back, and only then is its return
            // scheduled.
            fxBoosterExplosion.StartAnimation(() => Vanish(0.01f));
        }
        else
        {
            CreateFlyingCurrency(Math.Min(consumableValue, MaxIcons));
            Vanish(0.1f);
        }
    }

    public override void ReturnToPool()
    {
        // Cancels a return that is still pending, so that the view isn't returned twice when
        // something else gets here first.
        delayReturnToPoolTween?.Stop();
        fxBoosterExplosion.Hide();
        SetGoalCheck(false);
        base.ReturnToPool();
    }

    /// <summary>
    /// Drops the listeners too, so they have to be attached again when the view is reused.
    /// </summary>
    public override void Hide()
    {
        base.Hide();
        (onConsumption, IsRechargeNeeded) = (null, null);
    }

    private protected override void BuildView()
    {
        base.BuildView();
        fxBoosterExplosion = FXBoosterExplosion.Build(Node);
        Node.Add(fxBoosterExplosion.Node);
    }

    void Gain()
    {
        var source = Source;
        // Outside the workshop fields -1 is passed as the milestone.
        var milestone = GameplayInterfaceManager.currentFieldGroup.Type == FieldGroup.FIELD_TYPE_WORKSHOPS
            ? WorkshopsManager.GetCurrentOpenedWSMilestone()
            : -1;
        var currencies = CurrencyManager.instance;
        // A recharge booster matches no case and adds no currency. The additions are silent
        // because the counters are updated when the icons land.
        switch (consumableType)
        {
            case ConsumableType.experience:
                currencies.expSystem.AddExp(consumableValue, silent: true);
                break;
            case ConsumableType.energy:
                currencies.energySystem.AddEnergy(consumableValue, source.sourceType, source.source, silent: true, wsMilestone: milestone);
                AnalyticCounterClaimableEnergy.RecalculateGameFieldEnergy();
                break;
            case ConsumableType.coins:
                currencies.coinsSystem.AddCoins(consumableValue, source.sourceType, source.source, silent: true, wsMilestone: milestone);
                break;
            case ConsumableType.gems:
                currencies.gemsSystem.AddGems(consumableValue, source.sourceType, source.source, silent: true, wsMilestone: milestone);
                break;
            case ConsumableType.workshopExperience:
                currencies.workshopExpSystem.AddExp(consumableValue, silent: true);
                break;
        }
    }

    /// <summary>Flies the gained currency to its counter, which then shows the new balance.</summary>
    void CreateFlyingCurrency(int count)
    {
        var currencies = CurrencyManager.instance;
        // Workshop experience has no counter here, as Land updates its system directly.
        var (before, counter) = consumableType switch
        {
            ConsumableType.experience => (currencies.expSystem.curExp, currencies.expSystem),
            ConsumableType.energy => (ProfileStorage.numEnergy, currencies.energySystem),
            ConsumableType.coins => (currencies.coinsSystem.balance, currencies.coinsSystem),
            ConsumableType.gems => (currencies.gemsSystem.balance, currencies.gemsSystem),
            _ => (0, (ICurrencySystem?)null),
        };
        // Fixed when the flight starts: with a balance of 40 and a value of 5, Land sends 45, even
        // if the balance changes on the way.
        var target = before + consumableValue;
        FlyingCurrency.CreateAndFlyCanvas(consumableType, Node.WorldPosition, null, 0.1f, count, new OnceInvokedActionCommand(Land).Execute, Source.sourceType);

        void Land()
        {
            if (consumableType is ConsumableType.workshopExperience) currencies.workshopExpSystem.UpdateAfterSilentAddition();
            else counter?.SendUpdateEvent(target);
        }
    }

    void Vanish(float delay)
    {
        // Spawned before the delay, while the node is still in place. The delay belongs to this
        // component, not to Node, whose tweens other animations stop.
        ShowEffect(FXType.ConsumableDestroy);
        delayReturnToPoolTween = Motions.After(delay, ReturnToPool).Of(this);
    }
}
