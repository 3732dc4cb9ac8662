using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>Universal times in the invariant culture's text form, in which saves and configurations have them.</summary>
public static class InvariantDate
{
    public static string Write(DateTime utc) => utc.ToString(CultureInfo.InvariantCulture);

    /// <summary>A text may also name another zone. One that is no date gives null.</summary>
    public static DateTime? Read(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : null;
}
