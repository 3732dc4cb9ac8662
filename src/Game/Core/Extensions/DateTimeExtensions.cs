namespace Kestova.Game.Core;

/// <summary>Reads the times that servers send. A number that leads out of the calendar is logged and gives the last date there is.</summary>
public static class DateTimeExtensions
{
    public static DateTime UnixTimeStampSecondsToDateTimeUTC(double seconds) => Read(seconds, static date => date);

    public static DateTime UnixTimeStampSecondsToDateTimeLocal(double seconds) => Read(seconds, Local);

    /// <summary>The player's own time.</summary>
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
