using System.Globalization;
using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>A wall-clock timestamp in its stored form.</summary>
public struct Timer(DateTime date)
{
    /// <summary>The elapsed seconds at the time of the last read.</summary>
    public double secondsPassed;
    public string timeInvariant = date.ToString(CultureInfo.InvariantCulture);

    [JsonIgnore]
    public DateTime date
    {
        readonly get => DateTime.Parse(timeInvariant, CultureInfo.InvariantCulture);
        set => timeInvariant = value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The seconds since the timer's date; negative if that is in the future.</summary>
    [JsonIgnore]
    public readonly double secondsPassedNow => (Stage.Current.Clock.Now - date).TotalSeconds;

    /// <summary>Reads a stored timer; none, and a line in the log, when it is damaged.</summary>
    public static Timer? Read(string text)
    {
        var timer = DataStorage.ReadRecord<Timer>(text, JsonUtil.SerializerMode.Fast);
        if (DateTime.TryParse(timer.timeInvariant, CultureInfo.InvariantCulture, out _)) return timer;
        if (text.Length > 0) DebugEx.LogException(LogModule.DataStorage, $"'{text}' holds no date, so there is no timer.");
        return null;
    }

    /// <summary>The seconds left of the current round, when rounds of that length follow each other.</summary>
    public readonly double GetSecondsToTheEndOfTimer(float timeToUnlock) => timeToUnlock - secondsPassed % timeToUnlock;
}
