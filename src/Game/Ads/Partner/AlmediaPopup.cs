/*
 * Serves as both the link popup and the "earn more" popup, told apart by kind. The priority
 * manager asks IsReadyToShow and calls ShowWindow with a trigger; the badge calls it with None.
 * Open then waits for the partner's status, checks again whether the popup is allowed, and shows
 * the view. A window opened by a trigger reports back through onHide when it closes or fails to
 * qualify.
 */
using Kestova.Game.Economy;
using Kestova.Game.Offers;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Ads;

/// <summary>Invites the player to link an account, or a linked one to earn more. It may take its turn before the partner has answered.</summary>
sealed class AlmediaPopup(AlmediaLinkBridge bridge, AlmediaPopupView.Kind kind, ItemPack reward, Action onClick) :
    PopupInstantiateAsync<AlmediaPopupView>(() => new AlmediaPopupView(kind, reward, onClick)), IPriorityWindow
{
    Action<ModalWindowsTriggerType>? onHide;
    bool isOpening;

    /// <summary>
    /// A view that is still animating counts as open, so a new request doesn't interrupt it.
    /// </summary>
    public bool IsOpen => View is { IsShown: true } or { AnimationInProgress: true };

    bool IsLink => kind is AlmediaPopupView.Kind.Link;

    bool IsAllowed => GameScreensTranslator.IsInVillage && (IsLink ? bridge.CanLink : bridge.CanShowOffer);

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => IsLink ? ModalWindows.almedia_offer : ModalWindows.almedia_earn_tab;

    /// <summary>
    /// Before the first status arrives IsAllowed is false, so a bound account is enough to take a
    /// turn. Open makes the real decision once the status is known.
    /// </summary>
    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        SelfOpeningOffers.MayOpen && (IsAllowed || (GameScreensTranslator.IsInVillage && !bridge.IsReady && bridge.IsBoundToCurrentNakamaUser()));

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        // The trigger is handed back even though nothing new opens; its listener would otherwise
        // keep waiting for this window.
        if (isOpening || IsOpen) ReleaseSlot(triggerType);
        else Run(Open(triggerType));
    }

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => this.onHide = onHide;

    public void Hide() => View?.TryHide();

    IEnumerator<Wait> Open(ModalWindowsTriggerType trigger)
    {
        isOpening = true;
        yield return Wait.For(bridge.WaitForStatus());
        isOpening = false;

        // While the partner took its time, the player may have opened something else.
        var isUnasked = trigger is not ModalWindowsTriggerType.None;
        // A window the player asked for needs only IsAllowed; other open popups and the limit on
        // self-opening offers don't hold it back.
        if (!IsAllowed || (isUnasked && (OpenedPopupTracker.anyPopupsOpened || !SelfOpeningOffers.MayOpen)))
        {
            ReleaseSlot(trigger);
            yield break;
        }

        if (isUnasked) SelfOpeningOffers.CountOpened();
        GetView(view =>
        {
            // Set anew for each opening, so that closing the view reports the trigger that opened
            // it this time.
            view.Closed = () => ReleaseSlot(trigger);
            if (view.Show()) EventOfferwallPopupShow.Send(IsLink ? "almedia_link" : "almedia_earn_more");
        });
    }

    void ReleaseSlot(ModalWindowsTriggerType trigger)
    {
        if (trigger is not ModalWindowsTriggerType.None) onHide?.Invoke(trigger);
    }
}
