using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Offers;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using static Kestova.Analytics.EnumNotEnoughTrigger;

namespace Kestova.Game.Shop;

/// <summary>Decides in which order a player without energy meets the energy popup, a shortage offer and a live offer.</summary>
public sealed class TriggerFomoOffersOperator(GameState gameState, BuyEnergyPopup energyPopup) : Component
{
    const float SelectionDelay = 1, EmptyContainersDelay = 3;

    readonly bool offersPrioritizedOverPopup = FlexValues.GetBool("energy_offers_prioritized_over_popup", false);
    bool triggerInProgress;

    static FieldGroup Field => GameplayInterfaceManager.currentFieldGroup;

    /// <param name="fromTop">Whether the player has pressed the energy bar, rather than tried to spend energy.</param>
    /// <param name="cost">The price of energy in gems.</param>
    public void ShowEnergyTopUp(bool fromTop, int cost)
    {
        var trigger = fromTop
            ? not_enough_energy_gems_open_energy_popup_attempt
            : OnActivity(sj_not_enough_energy_gems_energy_spend_attempt, ws_not_enough_energy_gems_energy_spend_attempt)
                ?? main_not_enough_energy_gems_energy_spend_attempt;
        CallTrigger(fromTop || offersPrioritizedOverPopup, trigger, complete => FomoOffersManager.TriggerEnergy(cost, complete, trigger));
    }

    protected override void Created() => gameState.itemAdded += OnItemAddedHandler;

    static EnumNotEnoughTrigger? OnActivity(EnumNotEnoughTrigger sideJob, EnumNotEnoughTrigger workshop) => Field.Type switch
    {
        FieldGroup.FIELD_TYPE_SIDEJOBS => sideJob,
        FieldGroup.FIELD_TYPE_WORKSHOPS => workshop,
        _ => null,
    };

    /// <summary>Asks for a shortage offer and, unless that sells something, for a live offer.</summary>
    static void TryOffers(EnumNotEnoughTrigger trigger, Action<FomoOfferComplete> askFomo, Action? declined = null) => askFomo((_, purchased) =>
    {
        if (purchased) return;
        LiveOpsOffersEntryPointManager.CallTriggerNotEnough(
            (_, livePurchased) =>
            {
                if (!livePurchased) declined?.Invoke();
            },
            trigger);
    });

    static Action<FomoOfferComplete> ContainerOffer(EnumNotEnoughTrigger trigger) =>
        complete => FomoOffersManager.TriggerSideJobSpecialOffer(complete, trigger);

    void CallTrigger(bool isOfferFirst, EnumNotEnoughTrigger trigger, Action<FomoOfferComplete> askFomo)
    {
        // The tutorial's gift of energy comes before anything for money.
        if (FTUEOutOfEnergy.IsGiftDue) energyPopup.Show();
        else if (isOfferFirst) TryOffers(trigger, askFomo, energyPopup.Show);
        else energyPopup.Show(hasBought =>
        {
            if (!hasBought) TryOffers(trigger, askFomo);
        });
    }

    /// <summary>Items are pooled, so one may have the handlers from an earlier field.</summary>
    void OnItemAddedHandler(Item item)
    {
        if (item.isLocked) return;
        if (item is IContainerIsEmpty container)
        {
            container.containerIsEmpty -= EmptyContainerHandler;
            container.containerIsEmpty += EmptyContainerHandler;
        }

        if (item is not IOutOfEnergyTrigger source || item is ItemAutoSpawnContainer) return;
        source.buttonSpeedUpEnergyTrigger = ButtonSpeedUpEnergyTriggerHandler;
        source.selectEmptyContainerWithoutEnergy = SelectEmptyContainerWithoutEnergyTriggerHandler;
    }

    void ButtonSpeedUpEnergyTriggerHandler()
    {
        if (OnActivity(sj_not_enough_energy_to_speed_up_container, ws_not_enough_energy_to_speed_up_container) is not { } trigger) return;
        CallTrigger(offersPrioritizedOverPopup, trigger, ContainerOffer(trigger));
    }

    void SelectEmptyContainerWithoutEnergyTriggerHandler()
    {
        var trigger = OnActivity(sj_select_container_not_enough_energy_to_speed_up, ws_select_container_not_enough_energy_to_speed_up);
        if (offersPrioritizedOverPopup && trigger is not null) Run(OfferUnasked(SelectionDelay, trigger.Value));
    }

    void EmptyContainerHandler()
    {
        if (IAPFomoOffersWithSpecialSJ.FindShortage(gameState) is { } trigger) Run(OfferUnasked(EmptyContainersDelay, trigger));
    }

    /// <summary>By the end of the delay the player may be dragging an item, reading a popup or back in the village.</summary>
    IEnumerator<Wait> OfferUnasked(float delay, EnumNotEnoughTrigger trigger)
    {
        if (triggerInProgress) yield break;
        triggerInProgress = true;
        var (field, due) = (Field, Stage.Clock.UnscaledTime + delay);
        yield return Wait.Until(() => Stage.Clock.UnscaledTime >= due && !Stage.Pointer.IsDown);
        triggerInProgress = false;
        if (Field != field || OpenedPopupTracker.anyPopupsOpened || !SelfOpeningOffers.MayOpen) yield break;
        TryOffers(trigger, ContainerOffer(trigger));
        if (OpenedPopupTracker.anyPopupsOpened) SelfOpeningOffers.CountOpened();
    }
}
