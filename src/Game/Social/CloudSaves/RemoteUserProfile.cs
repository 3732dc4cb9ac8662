using System.Globalization;

namespace Kestova.Game.Social;

/// <summary>A player's whole profile as stored in the cloud, with a few summary values for telling profiles apart.</summary>
public sealed class RemoteUserProfile
{
    public string userId = "";
    public string appVersion = "";
    public string deviceName = "";
    public string date = "";
    public string snapshot = "";
    public int level;
    public int exp;
    public int coins;
    public int gems;

    /// <summary>The moment of <see cref="date"/> in seconds since 1970. The date alone doesn't say in which time zone it was written.</summary>
    public long syncSeconds;

    /// <summary>Tells installations apart that have the same device name.</summary>
    public string installation = "";

    /// <summary>Whether the snapshot holds every stored value of the profile, and not only those used in the run that took it.</summary>
    public bool isWhole;

    /// <summary>When it was saved, on this device's wall clock; none when the profile doesn't say.</summary>
    public DateTime? GetDate()
    {
        if (syncSeconds > 0) return DateTimeExtensions.UnixTimeStampSecondsToDateTimeLocal(syncSeconds);
        return DateTime.TryParse(date, CultureInfo.InvariantCulture, out var parsed) ? parsed : null;
    }

    internal long GetSyncSeconds() => syncSeconds > 0 ? syncSeconds : (long)(GetDate()?.TotalSeconds(utc: false) ?? 0);
}
