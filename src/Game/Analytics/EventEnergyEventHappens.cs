/*
 * Sends one kind of event for each step of a request, told apart by its action. Sent and received
 * gifts are also tracked with the ads service, while a completed request adds the seconds since it
 * was received.
 */
using System.Globalization;
using Kestova.Ads;
using Kestova.Game.Social;

namespace Kestova.Analytics;

/// <summary>Reports the steps of an energy request in a team.</summary>
public static class EventEnergyEventHappens
{
    const string COMPLETED = "EventEnergyEventHappens.COMPLETED";

    public static void SendRequestSent() => Send("request_sent");

    public static void SendEnergySent() => SendGift("energy_sent");

    public static void SendEnergyReceived() => SendGift("energy_received");

    /// <summary>Reports each request once, however often it is met in the chat's history.</summary>
    public static void SendRequestCompleted(EnergyRequestData data) => EngineEventsHelper.CallOnMainThread(() =>
    {
        // The date is a long kept as text; a missing or unreadable one counts as 0.
        var reported = long.TryParse(DataStorage.GetString(COMPLETED, false, ""), CultureInfo.InvariantCulture, out var date) ? date : 0;
        // Only the latest reported date is kept, so after 200 a request dated 150 is skipped too,
        // and 250 is reported.
        if (data.date <= reported) return;
        Send("request_completed", (Stage.Current.Clock.Now - data.dateReceived).TotalSeconds);
        DataStorage.SetString(COMPLETED, data.date.ToString(CultureInfo.InvariantCulture), false);
    });

    static void SendGift(string action)
    {
        Send(action);
        ApplovinUserEvents.TrackGiftTransaction();
    }

    static void Send(string action, double seconds = 0) =>
        Analytics.Report(() => new AnalyticsEvent("energy_event_happens") { data = { ["action"] = action, ["completed_time"] = seconds } });
}
