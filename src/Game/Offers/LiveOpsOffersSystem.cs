using Kestova.Ads;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>Asks the trigger groups at each entry point, keeps the badges up to date, and shows the offers one after the other.</summary>
public sealed class LiveOpsOffersSystem
{
    readonly OfferPopupController popupController;
    readonly LiveOpsBadgesManager badges;
    readonly List<(TriggeredOfferData Offer, bool IsUnasked)> offersToShowWithDelay = [];
    bool isShowing, purchased;

    public LiveOpsOffersSystem(OfferPoolConfig pool, OfferPopupController popupController, LiveOpsBadgesManager badges)
    {
        (offersPool, this.popupController, this.badges) = (pool, popupController, badges);
        Groups = new(pool);
        Triggered = new(pool, Groups, popupController.ShowOffer);

        popupController.offerDeclined += OnOfferDeclined;
        popupController.offerwallOpened += () => purchased = true;
        badges.onBadgeClicked += OnBadgeClicked;
        badges.offersUpdateRequested += () => CheckOffersWithDelay(EntryPoint.OffersUpdate);
    }

    /// <summary>Raised when a check has nothing more to show, with false and whether something was bought meanwhile.</summary>
    public event Action<bool, bool>? allOffersWithDelayShown;

    public static DateTime currentDateTime => Stage.Current.Clock.UtcNow;

    public OfferPoolConfig offersPool { get; }
    public TriggerGroups Groups { get; }
    public TriggeredOffers Triggered { get; }

    /// <summary>Marks the offers that the window queue may open at this moment. Call it before the queue asks its windows.</summary>
    public void CheckOffersForTriggerType(ModalWindowsTriggerType trigger)
    {
        var entryPoint = TriggerTypesConverter.GetEntryPointFromModalWindowsTrigger(trigger);
        if (entryPoint is EntryPoint.None) return;
        var toShow = Check(entryPoint);
        foreach (var data in Triggered.All)
        {
            var isWanted = toShow.Contains(data) || (data.offer.badgeEnabled && entryPoint is EntryPoint.AppStart or EntryPoint.HomeTab);
            data.MarkToBeShownOn(isWanted && !data.Group.IsShowCapBlocking(entryPoint) ? trigger : ModalWindowsTriggerType.None);
        }
    }

    /// <summary>Shows the offers of an entry point, each as soon as the one before it has closed.</summary>
    /// <param name="only">The one group whose offer may open; null for all.</param>
    public void CheckOffersWithDelay(EntryPoint entryPoint, TriggersGroup? only = null)
    {
        foreach (var data in Check(entryPoint).OrderBy(static data => data.Group.Data.priority))
        {
            if ((only is not null && data.Group != only) || offersToShowWithDelay.Exists(waiting => waiting.Offer == data)) continue;
            offersToShowWithDelay.Add((data, IsUnasked: only is null && entryPoint is EntryPoint.InterstitialAdClosed));
        }

        if (!isShowing) EngineEventsHelper.StartRoutine(ShowWaitingOffers());
    }

    public bool TryShowTriggeredOfferById(string offerId)
    {
        if (Triggered.Find(offerId) is { } data) return data.Show("manual");
        DebugEx.LogWarning(LogModule.Offers, $"Offer {offerId} requested manually but not in triggered offers");
        return false;
    }

    /// <summary>Moves on when the offer has nothing more to sell.</summary>
    /// <param name="seller">The group that had put it up. The player may have left the offer before the store answered.</param>
    public void OnOfferPurchased(Offer offer, TriggersGroup? seller)
    {
        purchased = true;
        var (isSoldOut, sellers) = (offer.IsFullyPurchased, Groups.Holding(offer.id));
        if (sellers.Count == 0)
        {
            // No group is left that would clear its counters.
            offer.Reset();
            if (seller is not null) sellers.Add(seller);
        }

        Advance(isSoldOut ? sellers : [], static group => group.OfferPurchased());
    }

    /// <summary>Shows what is left of an offer that has sold something while it was open.</summary>
    public void RefreshPopup(Offer offer) => popupController.RefreshOffer(offer);

    void OnOfferDeclined(Offer offer) => Advance(Groups.Holding(offer.id), static group => group.OfferDeclined());

    /// <summary>The next offer of a chain follows at once, at the entry point of the last. The other groups have had their turn there.</summary>
    void Advance(List<TriggersGroup> groups, Action<TriggersGroup> step)
    {
        groups.ForEach(step);
        var chain = groups.FindLast(static group => group.Data.chained && group.journeyInProgress);
        Groups.Save();
        CheckOffersWithDelay(chain?.triggeredEntryPoint ?? EntryPoint.OffersUpdate, only: chain);
    }

    List<TriggeredOfferData> Check(EntryPoint entryPoint)
    {
        var toShow = Triggered.Check(entryPoint);
        Log.Guard(() => badges.UpdateBadges(Triggered.All), badges);
        return toShow;
    }

    IEnumerator<Wait> ShowWaitingOffers()
    {
        (isShowing, purchased) = (true, false);
        while (offersToShowWithDelay is [var (data, isUnasked), ..])
        {
            var isSeen = popupController.Shown == data;
            while (popupController.IsBusy || Stage.Current.Pointer.IsDown) yield return Wait.NextFrame;
            var isDue = Triggered.All.Contains(data) && (!isUnasked || SelfOpeningOffers.MayOpen);
            if (isDue && !isSeen && data.Show(data.analyticData.triggerType))
            {
                if (isUnasked) SelfOpeningOffers.CountOpened();
                data.Group.RecordShown(EntryPoint.None);
                Groups.Save();
                while (popupController.Shown == data) yield return Wait.NextFrame;
            }

            offersToShowWithDelay.RemoveAt(0);
        }

        isShowing = false;
        allOffersWithDelayShown.Raise(false, purchased);
    }

    void OnBadgeClicked(Offer offer)
    {
        if (OfferViewOfferwall.IsAbout(offer)) OfferwallManager.Show(OfferwallManager.Placement.offerwall_offer);
        else TryShowTriggeredOfferById(offer.id);
    }
}
