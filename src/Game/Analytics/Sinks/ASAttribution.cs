/*
 * Starts the attribution service for a user and turns its first usable answer into a hub parameter
 * and an "AttributionReceived" event. The callback given in Init leads to Report on the main
 * thread, and the media source stored there blocks later reports. Separately, SendEvent lets
 * events that implement IAttributionEvent post themselves, but only after OnConsentStateChanged
 * has brought Accepted.
 */
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Lets attribution events post themselves, and reports once which campaign brought the player.</summary>
public sealed class ASAttribution(IAttribution service) : IAnalyticsSystem
{
    const string MediaSourceKey = "media_source_adjust";

    GDPR.State consentState;

    public void Init(string userId)
    {
        service.Start(userId, result => EngineEventsHelper.CallOnMainThread(() => Report(result)));
        service.AddGlobalCallbackParameter("customUserId", userId);
    }

    public void SendEvent(AnalyticsEvent e)
    {
        if (consentState is GDPR.State.Accepted && e is IAttributionEvent attributed) attributed.Send();
    }

    public void OnConsentStateChanged(GDPR.State state)
    {
        consentState = state;
        if (state is GDPR.State.Accepted or GDPR.State.Declined) service.SetMeasurementConsent(state is GDPR.State.Accepted);
    }

    void Report(AttributionResult result)
    {
        // An empty name or "No User Consent" stores nothing, so a later answer can still be
        // reported. Once a name is stored, further results end here, in later runs too.
        if (result.Network is "" or "No User Consent" || DataStorage.GetString(MediaSourceKey, true, "").Length > 0) return;

        Analytics.AddParameter("media_source", result.Network);
        DataStorage.SetString(MediaSourceKey, result.Network, true);
        DataStorage.Save(false);
        Analytics.SendEvent("AttributionReceived", new Dictionary<string, object>
        {
            ["attribution_network"] = result.Network,
            ["attribution_campaign"] = result.Campaign is "" ? "None" : result.Campaign,
            ["campaign_id"] = result.TrackerName is "" ? "None" : result.TrackerName,
            ["mmp"] = service.Name,
        });
    }
}
