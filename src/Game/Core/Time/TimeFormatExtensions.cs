using System.Globalization;
using Kestova.Game.Content;

namespace Kestova.Game.Core;

/// <summary>Formats durations for display, in the player's language and with units that suit the length.</summary>
public static class TimeFormatExtensions
{
    static Patterns? patterns;

    static Patterns In
    {
        get
        {
            Init();
            return patterns!;
        }
    }

    /// <summary>Builds the patterns now and on each language change. The format methods call it themselves.</summary>
    public static void Init()
    {
        if (patterns is not null) return;
        MergeLocalization.onLocaleChanged += BuildStrings;
        BuildStrings();
    }

    public static void BuildStrings() => patterns = new(Pattern(GetD, "{0}"), Pattern(GetH, "{1}"), Pattern(GetM, "{2}"), Pattern(GetS, "{3}"));

    public static void ResetAll()
    {
        MergeLocalization.onLocaleChanged -= BuildStrings;
        patterns = null;
    }

    public static string GetD(string number) => Unit("ui_time_day", number);

    public static string GetH(string number) => Unit("ui_time_hour", number);

    public static string GetM(string number) => Unit("ui_time_minute", number);

    public static string GetS(string number) => Unit("ui_time_second", number);

    /// <summary>The largest unit alone, for a narrow place: 1d, 2h, 3m, 4s.</summary>
    public static string FormatLargestUnit(this TimeSpan time) => time switch
    {
        { Days: > 0 } => GetD($"{time.Days}"),
        { Hours: > 0 } => GetH($"{time.Hours}"),
        { Minutes: > 0 } => GetM($"{time.Minutes}"),
        _ => GetS($"{time.Seconds}"),
    };

    /// <summary>1d 2h, 2h 3m, 3m 4s, 0m 4s.</summary>
    public static string FormatDouble(this TimeSpan time) => ResultFormat(time switch
    {
        { Days: >= 1 } => In.DayHour,
        { Hours: >= 1 } => In.HourMin,
        _ => In.MinSec,
    }, time);

    /// <summary>1d 2h, 2h 3m, 3m 4s, 4s.</summary>
    public static string FormatDoubleToSingleSec(this TimeSpan time) => ResultFormat(time switch
    {
        { Days: >= 1 } => In.DayHour,
        { Hours: >= 1 } => In.HourMin,
        { Minutes: >= 1 } => In.MinSec,
        _ => In.Sec,
    }, time);

    /// <summary>0d 2h 3m, and 0h 0m 4s in the last minute.</summary>
    public static string FormatTriple(this TimeSpan time) =>
        ResultFormat(time is { Days: > 0 } or { Hours: > 0 } or { Minutes: > 0 } ? In.DayHourMin : In.HourMinSec, time);

    /// <summary>Up to three units without the zeros at the end: 1d 2h 3m, 1d, 2h, 3m 4s.</summary>
    public static string FormatDynamicFromTripleExcludeZero(this TimeSpan time) => ResultFormat(time switch
    {
        { Days: >= 1, Hours: < 1 } => In.Day,
        { Days: >= 1, Minutes: < 1 } => In.DayHour,
        { Days: >= 1 } => In.DayHourMin,
        { Hours: >= 1, Minutes: < 1 } => In.Hour,
        { Hours: >= 1, Seconds: < 1 } => In.HourMin,
        { Hours: >= 1 } => In.HourMinSec,
        { Minutes: < 1 } => In.Sec,
        { Seconds: < 1 } => In.Min,
        _ => In.MinSec,
    }, time);

    /// <summary>1d 2h, 1d, 0h 3m, 4s.</summary>
    public static string FormatDynamicFromDoubleIncludeZero(this TimeSpan time) => ResultFormat(time switch
    {
        { Days: >= 1, Hours: < 1 } => In.Day,
        { Days: >= 1 } => In.DayHour,
        { Hours: > 0 } or { Minutes: > 0 } => In.HourMin,
        _ => In.Sec,
    }, time);

    /// <summary>Minutes and seconds as a clock shows them, 75:05 or 04:09; 0 when the time is over.</summary>
    public static string EndlessEnergyTopFormat(this TimeSpan time) => time switch
    {
        { TotalMinutes: > 59 } => string.Create(CultureInfo.InvariantCulture, $"{(int)time.TotalMinutes}:{time.Seconds:00}"),
        { TotalSeconds: > 0 } => string.Create(CultureInfo.InvariantCulture, $"{time.Minutes:00}:{time.Seconds:00}"),
        _ => "0",
    };

    /// <summary>Fills a pattern: {0} with the days, {1} with the hours, {2} with the minutes, {3} with the seconds.</summary>
    public static string ResultFormat(string pattern, TimeSpan time) =>
        string.Format(CultureInfo.InvariantCulture, pattern, time.Days, time.Hours, time.Minutes, Math.Max(0, time.Seconds));

    /// <summary>Other braces in a unit's text stand for themselves.</summary>
    static string Pattern(Func<string, string> getUnit, string placeholder) =>
        getUnit("{0}")
            .Replace("{", "{{", StringComparison.Ordinal)
            .Replace("}", "}}", StringComparison.Ordinal)
            .Replace("{{0}}", placeholder, StringComparison.Ordinal);

    static string Unit(string key, string number) => MergeLocalization.GetLocalization(key).Replace("{0}", number, StringComparison.Ordinal);

    sealed record Patterns(string Day, string Hour, string Min, string Sec)
    {
        public string DayHourMin { get; } = $"{Day} {Hour} {Min}";

        public string HourMinSec { get; } = $"{Hour} {Min} {Sec}";

        public string DayHour { get; } = $"{Day} {Hour}";

        public string HourMin { get; } = $"{Hour} {Min}";

        public string MinSec { get; } = $"{Min} {Sec}";
    }
}
