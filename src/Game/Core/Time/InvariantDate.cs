using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>Universal times in the invariant culture's text form, in which events store them.</summary>
public static class InvariantDate
{
    public static string Write(DateTime utc) => utc.ToString(CultureInfo.InvariantCulture);

    /// <summary>Null for a text that is no date.</summary>
    public static DateTime? Read(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : null;
}
