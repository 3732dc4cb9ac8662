using Kestova.Game.Platform;

namespace Kestova.Analytics;

/// <summary>Connects the hub to its sinks and to the player's consent.</summary>
public static class AnalyticsTool
{
    /// <summary>The sinks stay connected when the game starts over inside the program; they only learn the consent anew.</summary>
    public static void Start()
    {
        GDPR.onConsentStateChanged -= Analytics.OnConsentStateChanged;
        GDPR.onConsentStateChanged += Analytics.OnConsentStateChanged;
        if (Analytics.fpsHelper is not null)
        {
            Analytics.OnConsentStateChanged(GDPR.state);
            return;
        }

        Analytics.fpsHelper = new();
        Stage.Current.Root.Add(new Node("Frame counter") { Analytics.fpsHelper });

        var services = Outside.Services;
        Analytics.Connect(new ASStorage());
        Analytics.Connect(new ASEngineAnalytics(services.Crashes));
        if (services.SocialNetwork is { } network) Analytics.Connect(new ASSocialNetwork(network));
        Analytics.Connect(new ASAttribution(services.Attribution));
        Analytics.Connect(new ASCloudAnalytics(services.Analytics));
    }
}
