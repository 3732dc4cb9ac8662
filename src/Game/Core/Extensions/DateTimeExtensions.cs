namespace Kestova.Game.Core;

/// <summary>Dates that stay within their range. A server's timestamp beyond it is logged and gives the maximum date.</summary>
public static class DateTimeExtensions
{
    /// <summary>The date after that time, but at most the last date there is.</summary>
    public static DateTime After(this DateTime date, TimeSpan time) => time < DateTime.MaxValue - date ? date + time : DateTime.MaxValue;

    public static DateTime UnixTimeStampSecondsToDateTimeUTC(double seconds) => Read(seconds, static date => date);

    public static DateTime UnixTimeStampSecondsToDateTimeLocal(double seconds) => Read(seconds, Local);

    /// <summary>Returns local time.</summary>
    public static DateTime UnixTimeStampMillisecondsToDateTime(double milliseconds) => Read(milliseconds / 1000, Local);

    static DateTime Local(DateTime date) => TimeZoneInfo.ConvertTimeFromUtc(date, Stage.Current.Clock.Zone);

    static DateTime Read(double seconds, Func<DateTime, DateTime> convert)
    {
        try
        {
            return convert(DateTime.UnixEpoch.AddSeconds(seconds));
        }
        catch (ArgumentOutOfRangeException exception)
        {
            Log.Error(exception);
            return DateTime.MaxValue;
        }
    }
}
