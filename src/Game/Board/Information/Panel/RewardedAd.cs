using Kestova.Ads;
using Kestova.Game.Audio;

namespace Kestova.Game.Board;

/// <summary>Asks for an ad that the player chose to watch.</summary>
static class RewardedAd
{
    /// <param name="onEnd">Called once, with whether the ad was watched.</param>
    public static void Request(string signal, Action<bool> onEnd)
    {
        AdsManager.ClearCallbacks();
        AdsManager.onAdSuccess += () => End(true);
        AdsManager.onAdFailure += () => End(false);
        SoundController.PauseAndSubscribeUnpauseMusicAfterAds();
        Dispatcher.SendSignal(signal);

        void End(bool isWatched)
        {
            AdsManager.ClearCallbacks();
            onEnd(isWatched);
        }
    }
}
