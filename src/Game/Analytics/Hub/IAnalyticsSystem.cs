using Kestova.Game.Platform;

namespace Kestova.Analytics;

/// <summary>A sink of the hub. It implements only the calls that concern it.</summary>
public interface IAnalyticsSystem
{
    void Init(string userId) { }

    void RemoveParameter(string name) { }

    /// <summary>Sets a user property.</summary>
    void AddParameter(string name, object value) { }

    void SendEvent(string name, IReadOnlyDictionary<string, object> data) { }

    void SendEvent(AnalyticsEvent e) => SendEvent(e.name, e.data);

    /// <summary>Delivers what the sink holds back.</summary>
    void Flush() { }

    /// <summary>Also called once when the sink is connected.</summary>
    void OnConsentStateChanged(GDPR.State state) { }

    /// <summary>Called when another profile is loaded.</summary>
    void Reset() { }
}
