/*
 * Works in two stages: the static Load fills the pool, and Init later builds the popups, the
 * system and the purchase coordinator around it and hooks them to the game's events. Until Init
 * has run, System and Popups are null. ResetAll drops the static state, so Load has to fill the
 * pool again before another Init.
 */
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>Connects the live offers to the start and to the main scene.</summary>
public sealed class OffersFeature : Feature
{
    public LiveOpsOffersSystem System { get; private set; } = null!;
    public OfferPopupController Popups { get; private set; } = null!;

    /// <summary>A step of the loader, before the stores start.</summary>
    public static void Load()
    {
        OfferPoolConfig.Load();
        // Needs the pool that the step above has read; before it, Current is an empty list.
        AIOfferSegmentationInitializer.Init(OfferPoolConfig.Current);
        AIOfferDownloadScheduler.Init();
    }

    public static void ResetAll()
    {
        Slot.ResetAll();
        OfferPoolConfig.ResetAll();
        SelfOpeningOffers.ResetAll();
        LiveOpsOffersEntryPointManager.ResetAll();
        AIOfferSegmentationInitializer.ResetAll();
        AIOfferDownloadScheduler.ResetAll();
    }

    public void Init()
    {
        var chestScreen = Scene.ChestScreen;
        Popups = new(Scene.Popups, Scene.InfoPopup.ShowInfoForCurrentEpisode, isCovered: () => chestScreen.IsShown);
        System = new(OfferPoolConfig.Current, Popups, new(Scene.Badges));
        var purchases = new LiveOpsOffersPurchaseCoordinator(System, new(new(chestScreen)));
        // Set last because of a cycle: the coordinator needs the system, which needs the popups.
        Popups.purchaseSlot = purchases.PurchaseSlot;

        UnprocessedPurchasesManager.Register(purchases);
        LiveOpsOffersEntryPointManager.SetSystemReference(System);
        ModalWindowsPriorityManager.onTriggerReceived += System.CheckOffersForTriggerType;
        IAPNoAdsManager.liveOpsCheckOffersWithDelay += () => System.CheckOffersWithDelay(EntryPoint.InterstitialAdClosed);
        EventFomoOfferPurchase.getAnalyticsData = offerId => System.Triggered.FindAnalytics(offerId)?.ToReport();
        // Without a Rebinder, nothing is subscribed.
        AIOfferSegmentationInitializer.Rebinder?.OfferChanged += Popups.RefreshOffer;
    }
}
