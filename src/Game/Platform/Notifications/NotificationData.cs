using System.Globalization;

namespace Kestova.Game.Platform;

/// <summary>A planned reminder as it is stored.</summary>
public sealed class NotificationData()
{
    public string bodyText = "";

    /// <summary>The due time as older versions wrote it, in the device's culture.</summary>
    public string date = "";

    public string dateInvariant = "";
    public Int2 cellPos;

    /// <param name="due">In local time.</param>
    public NotificationData(string text, DateTime due, Int2 cell) : this() =>
        (bodyText, dateInvariant, cellPos) = (text, due.ToString(CultureInfo.InvariantCulture), cell);

    /// <summary>0 for a time that can't be read.</summary>
    public int SecondsLeft()
    {
        var (text, culture) = string.IsNullOrEmpty(date) ? (dateInvariant, CultureInfo.InvariantCulture) : (date, ApplicationValues.currentCulture);
        return DateTime.TryParse(text, culture, out var due) ? (int)Math.Ceiling((due - Stage.Current.Clock.Now).TotalSeconds) : 0;
    }
}
