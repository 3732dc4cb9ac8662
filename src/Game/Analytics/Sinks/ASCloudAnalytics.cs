/*
 * Buffers analytics calls in a queue of events and a dictionary of properties, both of which Flush
 * empties into the cloud service. Flush does nothing until canSendData is set, which happens at
 * the end of the Apply routine that OnConsentStateChanged starts. Each accepted event and each
 * property change tries a Flush, so after that point they go out at once.
 */
using System.Globalization;
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>
/// Delivers events and user properties to the cloud platform's analytics service. With consent they wait in order until the
/// platform is ready; without it events are dropped, and only the latest value of each property waits.
/// </summary>
public sealed class ASCloudAnalytics(ICloudAnalytics service) : IAnalyticsSystem
{
    const string KEY_USER_ID = "user_id";

    /// <summary>The time that the service needs to apply a new consent.</summary>
    const double ConsentSeconds = 1;

    readonly Queue<(string Name, Dictionary<string, object> Parameters)> queue = [];
    readonly Dictionary<string, string?> queueProperties = [];
    GDPR.State gdprState = GDPR.State.Unknown;
    Routine? applying;
    bool canSendData;

    bool TakesEvents => gdprState is GDPR.State.Accepted && !CloudPlatformHelper.isUnavailable;

    public void AddParameter(string name, object? value)
    {
        if (value is null) Log.Error(new InfoException($"Can't add parameter '{name}' because it's NULL"));
        else SetProperty(name, TextOf(value));
    }

    public void RemoveParameter(string name) => SetProperty(name, null);

    public void SendEvent(string name, IReadOnlyDictionary<string, object> data)
    {
        if (!TakesEvents) return;

        var parameters = ToParameters(data);
        parameters[KEY_USER_ID] = Analytics.getUserId();
        queue.Enqueue((name, parameters));
        Flush();
    }

    public void SendEvent(AnalyticsEvent e)
    {
        // An event that implements ICloudEvents is replaced by the events it yields, and these get
        // no user id here. Other events take the overload above, which adds it.
        if (e is not ICloudEvents own) SendEvent(e.name, e.data);
        else if (TakesEvents)
        {
            foreach (var (name, data) in own.ToCloudEvents()) queue.Enqueue((name, ToParameters(data)));
            Flush();
        }
    }

    public void Flush()
    {
        // Events leave the queue before they are logged, so one that fails isn't tried again.
        // Properties go out after the events, and a null value stands for a removed property.
        if (!canSendData) return;

        while (queue.TryDequeue(out var e)) Log.Guard(() => service.LogEvent(e.Name, e.Parameters), this);
        foreach (var (name, value) in queueProperties) Log.Guard(() => service.SetUserProperty(name, value), this);
        queueProperties.Clear();
    }

    public void OnConsentStateChanged(GDPR.State state)
    {
        // Repeating the current state must not restart the routine, because that would clear the
        // queue and delay sending again.
        if (state is GDPR.State.Unknown || state == gdprState) return;

        (gdprState, canSendData) = (state, false);
        queue.Clear();
        // A routine left over from the previous choice could otherwise still set canSendData after
        // the player has declined.
        applying?.Stop();
        applying = Stage.Current.Routines.Start(Apply(state is GDPR.State.Accepted));
    }

    public void Reset()
    {
        if (CloudPlatformHelper.isReady) service.SetUserId(Analytics.getUserId());
    }

    IEnumerator<Wait> Apply(bool isGranted)
    {
        if (!CloudPlatformHelper.isReady) yield return Wait.Until(static () => CloudPlatformHelper.isReady);
        service.SetUserId(Analytics.getUserId());
        service.SetConsent(isGranted);
        // After a refusal canSendData stays false, so properties go on collecting in the
        // dictionary, one value per name.
        if (!isGranted) yield break;

        yield return Wait.RealSeconds(ConsentSeconds);
        canSendData = true;
        Flush();
    }

    void SetProperty(string name, string? value)
    {
        queueProperties[name] = value;
        Flush();
    }

    /// <summary>
    /// Drops null values and widens numbers: an int 3 becomes the long 3 and a float becomes a
    /// double. Other types become culture-independent text, so true is sent as "True".
    /// </summary>
    static Dictionary<string, object> ToParameters(IReadOnlyDictionary<string, object> data) => data
        .Where(static entry => entry.Value is not null)
        .ToDictionary(static entry => entry.Key, static object (entry) => entry.Value switch
        {
            int number => (long)number,
            float number => (double)number,
            long or double => entry.Value,
            var other => TextOf(other),
        });

    static string TextOf(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
