using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>Turns dates into the numbers that servers count, from the first moment of 1970 in universal time, and back.</summary>
public static class TimeExtensions
{
    /// <summary>Whole seconds, rounded down.</summary>
    /// <param name="utc">Whether the date is universal already; otherwise it is the player's, unless it says more of itself.</param>
    public static double TotalSeconds(this DateTime date, bool utc) => Universal(date, utc).ToUnixTimeSeconds();

    /// <inheritdoc cref="TotalSeconds"/>
    public static double TotalMilliseconds(this DateTime date, bool utc) => Universal(date, utc).ToUnixTimeMilliseconds();

    /// <summary>The universal date; the last there is when the number leads out of the calendar.</summary>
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

    /// <summary>Reads a date in the form that the game writes, or else in the one that the player's country does.</summary>
    public static DateTime SafeParse(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) ? date : DateTime.Parse(text, CultureInfo.CurrentCulture);

    static DateTimeOffset Universal(DateTime date, bool utc)
    {
        if (utc || date.Kind is DateTimeKind.Utc) return new(date.Ticks, TimeSpan.Zero);
        var offset = Stage.Current.Clock.Zone.GetUtcOffset(DateTime.SpecifyKind(date, DateTimeKind.Unspecified));
        return new(Math.Clamp(date.Ticks - offset.Ticks, 0, DateTime.MaxValue.Ticks), TimeSpan.Zero);
    }
}
