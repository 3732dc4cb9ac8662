/*
 * Picks the lowest session count that remote values name and storage doesn't yet list, and asks
 * for a review once the current session has reached it. Used counts are kept as one text separated
 * by semicolons.
 */
using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>Asks the store for its review dialog, once for each of the session counts that remote values name.</summary>
public static class RateUsDialog
{
    const string KEY_RATE_US = "rate_us", KEY_DATA = "RateUsDialog.data";

    public static void Show()
    {
        var used = DataStorage.GetString(KEY_DATA, true, "");
        var thresholds = NumbersIn(FlexValues.GetString(KEY_RATE_US));
        foreach (var threshold in NumbersIn(used)) thresholds.Remove(threshold);
        if (thresholds.Count == 0 || ApplicationValues.sessionId < thresholds.Min()) return;

        // With "3;10" and nothing stored, session 12 stores ";3" and asks; the next call stores
        // ";3;10". The empty part before the first semicolon fails to parse and is dropped.
        DataStorage.SetString(KEY_DATA, string.Create(CultureInfo.InvariantCulture, $"{used};{thresholds.Min()}"), true);
        DataStorage.Save(false);
        Ask();
    }

    static async void Ask() =>
        Log.Info(await Outside.Services.Review.Ask() is { } error ? $"RateUsDialog.error: {error}" : "RateUsDialog.finished");

    static List<int> NumbersIn(string text) =>
        [.. text.Split(';').Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : (int?)null).OfType<int>()];
}
