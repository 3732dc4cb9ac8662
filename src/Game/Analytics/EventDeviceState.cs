/*
 * Compares the current settings and sign-ins with the numbers stored at the last report. If one
 * differs and enough days have passed, it sends all of them, not just the changed ones, and stores
 * the new numbers and the day.
 */
using Kestova.Game.Audio;
using Kestova.Game.Social;

namespace Kestova.Analytics;

/// <summary>Reports the player's settings and sign-ins when they have changed, at most every other day.</summary>
public static class EventDeviceState
{
    const string LastSentKey = "EventDeviceState.lastSent";

    /// <summary>A desktop doesn't tell programs its volume, or whether it is muted.</summary>
    const int UnknownVolume = 100;

    public static void TryToSend()
    {
        (string Parameter, string Key, object Value)[] state =
        [
            ("sfx_on", "sfxOn", ProfileStorage.soundsSettings),
            ("music_on", "musicOn", ProfileStorage.musicSettings),
            ("haptic_on", "hapticOn", Haptic.enabled),
            ("device_media", "deviceMedia", true),
            ("device_volume", "deviceVolume", UnknownVolume),
            ("notifications", "notifications", true),
            ("facebook", "facebook", RemoteSavesManager.connectedFacebook),
            ("apple", "apple", RemoteSavesManager.connectedApple),
            ("google", "google", RemoteSavesManager.connectedGoogle),
            ("vk", "vk", RemoteSavesManager.connectedVk),
        ];
        var today = Stage.Current.Clock.Now.Date;
        // A value never stored reads as 0. The first call therefore finds a difference, since the
        // constant volume of 100 is among the entries.
        if (Array.TrueForAll(state, static entry => DataStorage.GetInt(KeyOf(entry.Key), true, 0) == NumberOf(entry.Value))) return;
        // Whole days are compared: after a report on the 10th, the 11th is still refused and the
        // 12th passes. Without a stored date the comparison with null is false, so the report goes
        // ahead.
        if (DataStorage.GetDateTime(LastSentKey, true, null)?.AddDays(1) >= today) return;

        var report = new AnalyticsEvent("device_state");
        foreach (var (parameter, key, value) in state)
        {
            report.data[parameter] = value;
            DataStorage.SetInt(KeyOf(key), NumberOf(value), true);
        }

        report.data["documentId"] = RemoteSavesManager.documentId;
        Analytics.SendEvent(report);
        DataStorage.SetDateTime(LastSentKey, today, true);
        DataStorage.Save(false);
    }

    /// <summary>
    /// No entry may use the key "lastSent", which would give the same name as LastSentKey.
    /// </summary>
    static string KeyOf(string name) => $"EventDeviceState.{name}";

    /// <summary>
    /// Entries must be bool or int; unboxing anything else, even a long, throws.
    /// </summary>
    static int NumberOf(object value) => value is bool flag ? flag ? 1 : 0 : (int)value;
}
