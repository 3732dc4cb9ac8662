using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Content;

namespace Kestova.Ads;

/// <summary>All that a feature needs to offer something for a video.</summary>
public static class RewardedAd
{
    /// <summary>Whether the player has such videos at all. If not, the offer shouldn't be shown, not even greyed out.</summary>
    public static bool IsUnlocked(AdsPlacement placement) => AdsManager.IsUnlocked(placement);

    /// <summary>Whether a video is loaded and the limits allow it. That can change at any time.</summary>
    public static bool IsReady(AdsPlacement placement) => Ads.GetAvailabilityAuctionable() && IsAllowed(placement);

    /// <summary>What a greyed-out button says while no video is ready.</summary>
    public static LocalizedText WhyNotReady() =>
        MergeLocalization.Localized(Ads.internetAvailable() ? "ui_button_text_rv_no_ads" : "ui_button_text_rv_no_internet");

    /// <summary>Shows a video if the rules and limits allow it. The game's sound rests meanwhile.</summary>
    /// <param name="onEnd">Called exactly once, with whether the reward is due. A refusal comes before this method returns.</param>
    public static void Request(AdsPlacement placement, Action<bool> onEnd)
    {
        if (AdsManager.IsShowing || !IsAllowed(placement))
        {
            onEnd(false);
            return;
        }

        ApplicationLoader.CheckGDPRAndATT();
        AdsManager.ClearCallbacks();
        SoundController.PauseAndSubscribeUnpauseMusicAfterAds();
        AdsManager.onAdSuccess += () => onEnd(true);
        AdsManager.onAdFailure += () => onEnd(false);
        AdsManager.Ask(EntranceSignalOf(placement));
    }

    /// <summary>Remote values may lift the limits for speed-ups, so that their button stays.</summary>
    static bool IsAllowed(AdsPlacement placement) =>
        AdsManager.IsAdAvailable(placement)
        || (placement is AdsPlacement.ContainerSpeedUp or AdsPlacement.ChestSpeedUp && AdsManager.outOfBoostsAvailableInRemoteConfig);

    static string EntranceSignalOf(AdsPlacement placement) => placement switch
    {
        AdsPlacement.OutOfEnergy => "OUT_OF_ENERGY",
        AdsPlacement.RefreshFlashSale => "REFRESH_FLASH_SALE",
        AdsPlacement.RefreshPackages => "REFRESH_PACKAGES",
        AdsPlacement.ContainerSpeedUp => "CONTAINER_SPEED_UP",
        AdsPlacement.GetBubbledItem => "GET_BUBBLED_ITEM",
        AdsPlacement.LevelReward => "LEVEL_REWARD",
        AdsPlacement.ChestSpeedUp => "CHEST_SPEED_UP",
        AdsPlacement.DailyGift => "DAILY_GIFT",
        AdsPlacement.ToFFailPlayOn => "TOF_FAIL_PLAY_ON",
        AdsPlacement.ChestReward => "CHEST_REWARD",
        _ => throw new ArgumentOutOfRangeException(nameof(placement), placement, null),
    };
}
