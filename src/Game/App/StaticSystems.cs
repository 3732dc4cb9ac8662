using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>
/// The ordered list of resets for all static state, run when the game restarts inside the process. A new static system adds its
/// line here.
/// </summary>
public static class StaticSystems
{
    static readonly Action[] resets =
    [
        MergeLocalization.UnsubscribeAll,
        FlexValues.UnsubscribeAll,
        CloudPlatformHelper.UnsubscribeAll,
        NativePopup.UnsubscribeAll,
        ApplicationLoader.ResetAll,
        ResourcesPack.ResetAll,
        TimeFormatExtensions.ResetAll,
        Stopwatch.ResetAll,
        EngineEventsHelper.ResetAll,
        Dispatcher.ResetAll,
        ProfileStorage.ResetAll,
        CurrencyManager.ResetAll,
        CurrencyBarState.ResetAll,
        FlyingCurrency.ResetAll,
        GameState.ResetAll,
        RewardsBox.ResetAll,
        InventorySmallWindow.ResetAll,
        DiscountManager.ResetAll,
        EnergyCounter.ResetAll,
        GameplayInterfaceManager.ResetAll,
        StylizedTextManager.ResetAll,
        SenderAlbumsEvents.ResetAll,
        GameScreensTranslator.ResetAll,
        UIPoppingAlert.ResetAll,
        TimerController.UnsubscribeAll,
        ModalWindowsPriorityManager.ResetAll,
        SoundController.ResetAll,
        ContainerDataStorage.ResetAll,
        PseudoRandomManager.ResetAll,
        InvokeRepeatContainerManager.ResetAll,
        SpriteAnimationPool.ResetAll,
        TimerManager.ResetAll,
        Ads.Ads.UnsubscribeAll,
        IPhoneXScale.ResetAll,
        OpenedPopupTracker.ResetAll,
        BackButtonListener.ResetAll,
        AdsManager.ClearCallbacks,
        Shop.Shop.ResetAll,
        ScreensTracker.ResetAll,
        FTUEManager.ResetAll,
    ];

    /// <summary>A failing reset is logged and the others still run.</summary>
    public static void ResetAll()
    {
        foreach (var reset in resets) Log.Guard(reset, reset.Method.DeclaringType!);
    }
}
