using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>Converts between dates and Unix time.</summary>
public static class TimeExtensions
{
    /// <summary>A clock that shows less has lost the date, as after a flat battery. Then the stored dates are the right ones.</summary>
    static readonly DateTime firstRelease = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Whole seconds, rounded down.</summary>
    /// <param name="utc">Whether the date is UTC; otherwise it is local, unless its kind says differently.</param>
    public static double TotalSeconds(this DateTime date, bool utc) => Universal(date, utc).ToUnixTimeSeconds();

    /// <inheritdoc cref="TotalSeconds"/>
    public static double TotalMilliseconds(this DateTime date, bool utc) => Universal(date, utc).ToUnixTimeMilliseconds();

    /// <summary>The UTC date; the maximum date if the value is out of range.</summary>
    public static DateTime FromSeconds(double seconds)
    {
        try
        {
            return DateTime.UnixEpoch.AddSeconds(seconds);
        }
        catch (ArgumentOutOfRangeException)
        {
            return DateTime.MaxValue;
        }
    }

    /// <summary>
    /// So many hours, but no less than none and no more than lie between the first and the last date. Remote values say "for ever" with a
    /// huge number.
    /// </summary>
    public static TimeSpan Hours(double hours) =>
        hours > 0 ? TimeSpan.FromHours(Math.Min(hours, (DateTime.MaxValue - DateTime.MinValue).TotalHours)) : TimeSpan.Zero;

    /// <summary>Parses a date in the game's own format, or else in the player's regional one.</summary>
    public static DateTime SafeParse(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) ? date : DateTime.Parse(text, CultureInfo.CurrentCulture);

    /// <summary>
    /// Whether a stored start lies more than a day ahead. Then it was stored while the clock was wrong, and what began counts as over;
    /// a corrected clock or another time zone makes smaller differences.
    /// </summary>
    /// <param name="hours">The length of the period, if the date is its end.</param>
    public static bool IsFromWrongClock(this DateTime stored, double hours = 0) =>
        Stage.Current.Clock.UtcNow is var now && now > firstRelease && (stored - now).TotalHours > hours + 24;

    static DateTimeOffset Universal(DateTime date, bool utc)
    {
        if (utc || date.Kind is DateTimeKind.Utc) return new(date.Ticks, TimeSpan.Zero);
        var offset = Stage.Current.Clock.Zone.GetUtcOffset(DateTime.SpecifyKind(date, DateTimeKind.Unspecified));
        return new(Math.Clamp(date.Ticks - offset.Ticks, 0, DateTime.MaxValue.Ticks), TimeSpan.Zero);
    }
}
