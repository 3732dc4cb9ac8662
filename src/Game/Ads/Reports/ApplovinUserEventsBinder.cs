using Kestova.Game.Economy;

namespace Kestova.Ads;

/// <summary>
/// Forwards the events of currencies, sign-ins and ads to the mediation. Their listeners end with each restart of the game.
/// Other features call <see cref="ApplovinUserEvents"/> where their event happens.
/// </summary>
static class ApplovinUserEventsBinder
{
    public static void Init()
    {
        var currencies = CurrencyManager.instance;
        currencies.coinsSystem.onCoinsEarned += ApplovinUserEvents.TrackCoins;
        currencies.coinsSystem.onCoinsSpent += static amount => ApplovinUserEvents.TrackCoins(-amount);
        currencies.gemsSystem.onGemsEarned += ApplovinUserEvents.TrackGems;
        currencies.gemsSystem.onGemsSpent += static amount => ApplovinUserEvents.TrackGems(-amount);
        currencies.energySystem.onEnergyDepleted += ApplovinUserEvents.TrackEnergyDepleted;
        EventThirdPartyConnect.onSuccessfulConnect += ApplovinUserEvents.TrackAccountLinked;
        EventInteractsTeam.onJoined += ApplovinUserEvents.TrackGroupJoined;
        EventInteractsSocialAfter.onMessageSent += ApplovinUserEvents.TrackChatSent;
        EventAppStart.onSent += ApplovinUserEvents.TrackAppOpen;
        EventLevelStart.onSent += ApplovinUserEvents.TrackLevelStart;
        EventLevelComplete.onSent += ApplovinUserEvents.TrackLevelComplete;
        Ads.onImpressionSuccess += static _ => ApplovinUserEvents.TrackAdView();
        Ads.onAdClicked += static _ => ApplovinUserEvents.TrackAdClicked();
    }
}
