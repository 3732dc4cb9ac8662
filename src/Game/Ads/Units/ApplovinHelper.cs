using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Starts the ad mediation once, whoever needs it first.</summary>
public static class ApplovinHelper
{
    static IAdMediation? sdk;

    public static IAdMediation Sdk => sdk ??= Outside.Services.AdMediation;

    public static AdSettings Settings => Outside.Services.Settings.Ads;

    /// <summary>Whether it was told to start; it is ready a little later.</summary>
    public static bool inited { get; private set; }

    /// <param name="segment">The player's waterfall segment, for the reports; empty if there is none.</param>
    public static void Init(string segment)
    {
        if (inited) return;
        inited = true;
        if (segment.Length > 0)
        {
            Log.Info($"### Set segment: {segment}");
            AnalyticsHub.AddParameter("ad_waterfall", segment);
        }
        Sdk.Initialized += ApplovinUserEvents.Flush;
        PassOnConsent(GDPR.state);
        GDPR.onConsentStateChanged += PassOnConsent;
        Sdk.SetUserId(UserIdentifiers.userId);
        Sdk.Initialize(Settings.SdkKey, null);
    }

    public static void CallDebugger()
    {
        if (inited) Sdk.ShowDebugger();
        else Log.Error(new InfoException("Applovin SDK is not initialized"));
    }

    public static void ResetAll()
    {
        inited = false;
        Interlocked.Exchange(ref sdk, null)?.UnsubscribeAll();
    }

    static void PassOnConsent(GDPR.State state) => Sdk.SetPrivacy(state is GDPR.State.Accepted, state is GDPR.State.Declined);
}
