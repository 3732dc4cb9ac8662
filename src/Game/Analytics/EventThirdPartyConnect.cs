/*
 * Raises onSuccessfulConnect if the sign-in succeeded, then sends the event for either outcome, so
 * handlers have run before the sinks get it.
 */
namespace Kestova.Analytics;

/// <summary>Reports how a sign-in with somebody else's account ended.</summary>
public static class EventThirdPartyConnect
{
    public static event Action? onSuccessfulConnect;

    public static void Send(string thirdParty, bool successful)
    {
        if (successful) onSuccessfulConnect.Raise();
        Analytics.SendEvent(new AnalyticsEvent("third_party_connect")
        {
            data = { ["third_party"] = thirdParty, ["successful"] = successful.ToString() },
        });
    }

    public static void UnsubscribeAll() => onSuccessfulConnect = null;
}
