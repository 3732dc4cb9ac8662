/*
 * Clears static state between two games in one process, and between two runs of the program in one
 * process. A single ordered table holds both kinds of reset; entries wrapped by OutlivesRestart
 * are told apart by their delegate's target. ResetAll runs the unwrapped ones when
 * RemoteProfileApply starts the game over, and ResetWhatOutlivesRestart runs the wrapped ones.
 * Each method keeps the table's order within its own group, so where a line stands matters as well
 * as whether it is wrapped.
 */
using Kestova.Ads;
using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Offers;
using Kestova.Game.Platform;
using Kestova.Game.Progress;
using Kestova.Game.Qa;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Skins;
using Kestova.Game.Social;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using Kestova.Game.Workshops;
using Kestova.Purchasing;

namespace Kestova.Game.App;

/// <summary>
/// The one list of everything that keeps state in static fields, in the order of the resets. A new static system gets its line here;
/// StaticSystemsTests finds the fields that were forgotten.
/// </summary>
public static class StaticSystems
{
    /// <summary>
    /// A system can have an entry in each group: RemoteSavesManager drops its subscribers on a
    /// restart, but its ResetAll is wrapped, because RemoteProfileApply reads remoteUserProfile
    /// from it after the restart's resets. DataStorage is wrapped too, and is read and written at
    /// that same point. Before adding a line, check whether anything still needs the state while
    /// the game starts over. Resets may run more than once: SceneSounds also calls
    /// SoundController.ResetAll when it is destroyed.
    /// </summary>
    static readonly Action[] resets =
    [
        MergeLocalization.UnsubscribeAll,
        FlexValues.UnsubscribeAll,
        CloudPlatformHelper.UnsubscribeAll,
        NativePopup.UnsubscribeAll,
        StandaloneDialog.ResetAll,
        GDPR.ResetAll,
        CTAController.UnsubscribeAll,
        RedDotAnimation.ResetAll,
        ApplicationLoader.ResetAll,
        ResourcesPack.ResetAll,
        AssetDeliveryManager.ResetAll,
        RemoteAssetStorage.ResetAll,
        TimeFormatExtensions.ResetAll,
        Stopwatch.ResetAll,
        EngineEventsHelper.ResetAll,
        Dispatcher.ResetAll,
        ProfileStorage.ResetAll,
        CurrencyManager.ResetAll,
        CurrencyBar.ResetAll,
        CurrencyBarState.ResetAll,
        FlyingCurrency.ResetAll,
        GameState.ResetAll,
        RewardsBox.ResetAll,
        RewardDistributor.ResetAll,
        PaymentLog.ResetAll,
        LuckyWheelSave.ResetAll,
        LotUnitPiggyBank.ResetAll,
        MergeTreasuresPlayerActionsManager.ResetAll,
        InventorySmallWindow.ResetAll,
        DiscountManager.ResetAll,
        EnergyCounter.ResetAll,
        GameplayInterfaceManager.ResetAll,
        WorkshopConfig.ResetAll,
        StylizedTextManager.ResetAll,
        UIReskinConfigController.ResetAll,
        SenderAlbumsEvents.ResetAll,
        EventTabCollectionExit.Reset,
        GameScreensTranslator.ResetAll,
        UIPoppingAlert.ResetAll,
        TimerController.UnsubscribeAll,
        ModalWindowsPriorityManager.ResetAll,
        SoundController.ResetAll,
        ContainerDataStorage.ResetAll,
        PseudoRandomManager.ResetAll,
        InvokeRepeatContainerManager.ResetAll,
        SpriteAnimationPool.ResetAll,
        FXManager.ResetAll,
        TimerManager.ResetAll,
        AdsInitializer.ResetAll,
        MonsterEventTriggerSystem.ResetAll,
        IPhoneXScale.ResetAll,
        OpenedPopupTracker.ResetAll,
        BackButtonListener.ResetAll,
        PurchaserInitializer.ResetAll,
        SegmentationRFM.ResetAll,
        EventFomoOfferPurchase.ResetAll,
        OffersFeature.ResetAll,
        Shop.Shop.ResetAll,
        ShopConifg.UnsubscribeAll,
        UIShopTabs.ResetAll,
        SpecialOfferManager.UnsubscribeAll,
        FomoOffersManager.ResetAll,
        OfferwallManager.ResetAll,
        OutlivesRestart(AutotestProxy.ResetAll),
        ScreensTracker.ResetAll,
        AnalyticCounterClaimableEnergy.ResetAll,
        AppStartEventDataCollector.ResetAll,
        EventTimeTrackingSec.ResetAll,
        EventToggleChangedSender.ResetAll,
        EventAppStart.UnsubscribeAll,
        EventLevelStart.UnsubscribeAll,
        EventLevelComplete.UnsubscribeAll,
        Notifications.ResetAll,
        ConditionalNotification.ResetAll,
        RetentionNotificationsManager.ResetAll,
        GeneralAchievementsRemote.ResetAll,
        FTUEManager.ResetAll,
        SocialClientNakama.ResetAll,
        RemoteSavesManager.UnsubscribeAll,
        GooglePlayGamesAuthGate.ResetAll,
        VkIdAuth.ResetAll,
        EventInteractsSocialAfter.ResetAll,
        EventInteractsTeam.ResetAll,
        EventThirdPartyConnect.UnsubscribeAll,

        // What belongs to the running program and not to one game in it.
        OutlivesRestart(ApplicationValues.ResetAll),
        OutlivesRestart(LoadingScreenPlayerID.ResetAll),
        OutlivesRestart(EngineEventsHelper.ClearInstance),
        OutlivesRestart(JsonUtil.ResetAll),
        OutlivesRestart(RemoteSavesManager.ResetAll),
        OutlivesRestart(AnalyticsHub.ResetAll),
        OutlivesRestart(EventAppStart.ResetAll),
        OutlivesRestart(CloudPlatformHelper.ResetAll),
        OutlivesRestart(Outside.ResetAll),
        OutlivesRestart(CdnUrlProvider.ResetAll),
        OutlivesRestart(ValuesContainerNimbra.ResetAll),
        OutlivesRestart(FlexValues.ResetAll),
        OutlivesRestart(DataStorage.ResetAll),
        OutlivesRestart(DebugEx.ResetAll),
    ];

    /// <summary>For a game that starts over inside the running program. A reset that fails is logged, and the others still run.</summary>
    public static void ResetAll()
    {
        // An unwrapped entry is a static method group, so its Target is null and it passes the
        // filter. Its Method is the system's own reset, which makes DeclaringType the class to
        // name in the log when the reset fails.
        foreach (var reset in resets.Where(static reset => reset.Target is not ProgramWide)) Log.Guard(reset, reset.Method.DeclaringType!);
    }

    /// <summary>The rest of the list, for a process that runs the program more than once. It comes when the stage is gone.</summary>
    public static void ResetWhatOutlivesRestart()
    {
        // Unlike ResetAll, this has no guard: an exception reaches the caller, and the entries
        // after the failed one don't run. AutotestProxy comes first, as its line stands highest
        // among the wrapped ones.
        foreach (var reset in resets.Where(static reset => reset.Target is ProgramWide)) reset();
    }

    /// <summary>
    /// Marks an entry without a second list or a flag. The delegate returned is bound to a
    /// ProgramWide instance, which is what both filters look for in Target; passing the reset on
    /// unwrapped would make it run on every restart.
    /// </summary>
    static Action OutlivesRestart(Action reset) => new ProgramWide(reset).Run;

    /// <summary>
    /// Serves as the marker type for the filters. Run has to stay an instance method, since a
    /// delegate to a static one has no Target and the entry would fall into the restart group.
    /// </summary>
    sealed class ProgramWide(Action reset)
    {
        public void Run() => reset();
    }
}
