using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>An offer that is up. It is also a window of the queue, which may open it at the moment for which it is marked.</summary>
/// <param name="showPopupRequested">Opens its popup, and returns false if that can't be.</param>
public sealed class TriggeredOfferData(Offer offer, TriggersGroup group, Func<TriggeredOfferData, bool> showPopupRequested) : IPriorityWindow
{
    Action<ModalWindowsTriggerType>? onHidden;
    ModalWindowsTriggerType triggerTypeToShow, openedBy;

    /// <summary>Raised when the queue has opened it.</summary>
    public event Action<ModalWindowsTriggerType>? shownAsPreroll;

    public Offer offer { get; } = offer;
    public TriggersGroup Group { get; } = group;
    public DateTime expireTimeUtc { get; set; }
    public TriggeredOfferAnalyticData analyticData { get; } =
        new(offer, group.saveData.lastTriggerAnalyticData.triggerType ?? "", group.triggerGroupId);

    /// <summary>A timed offer stays until it runs out, unless the next one of a chain is waiting.</summary>
    public bool IsDeclinedByClosing => Group.Data.chained || !offer.hasDuration;

    /// <summary>False for an offer without a duration or a schedule, whose time is up at the end of the calendar.</summary>
    public bool HasEnd => expireTimeUtc.Year < DateTime.MaxValue.Year;

    public bool HasRunOut => expireTimeUtc <= LiveOpsOffersSystem.currentDateTime;

    public IReadOnlyList<string?> IdCandidates => [offer.groupId, offer.id, analyticData.triggerGroupId];

    /// <param name="triggerType">None takes the mark away.</param>
    public void MarkToBeShownOn(ModalWindowsTriggerType triggerType) => triggerTypeToShow = triggerType;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.live_ops_offer;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        triggerType == triggerTypeToShow && !HasRunOut
        && !OpenedPopupTracker.anyPopupsOpened && GameScreensTranslator.IsAtHome
        && SelfOpeningOffers.MayOpen && OfferStylesConfig.CanBeDisplayed(offer);

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        (openedBy, triggerTypeToShow) = (triggerType, ModalWindowsTriggerType.None);
        if (!Show(triggerType.ToString()))
        {
            OfferHidden();
            return;
        }

        SelfOpeningOffers.CountOpened();
        shownAsPreroll?.Invoke(triggerType);
    }

    /// <param name="reason">What the reports name as its trigger.</param>
    public bool Show(string reason)
    {
        analyticData.lastClickedTrigger = reason;
        return showPopupRequested(this);
    }

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => onHidden = onHide;

    /// <summary>However it was opened, its cooldown in the queue starts now.</summary>
    public void OfferHidden()
    {
        var trigger = openedBy;
        openedBy = ModalWindowsTriggerType.None;
        ModalWindowsPriorityManager.ForcedResetCooldown(this, ModalWindowsTriggerType.None);
        if (trigger is not ModalWindowsTriggerType.None) onHidden?.Invoke(trigger);
    }
}
