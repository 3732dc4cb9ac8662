using System.Globalization;
using System.Text.Json.Serialization;

namespace Kestova.Ads;

/// <summary>
/// How many ads some placements may show per period or session, within a range of levels. Its counter is stored under
/// a hash of its placements, type and levels, so changing only its count or period keeps the counter.
/// </summary>
public sealed class AdLimitConfig
{
    const string COUNTER = "AdsManager.Config.COUNTER";
    const string LIMIT_TIME_RESET = "AdsManager.Config.LIMIT_TIME_RESET";
    const string LIMIT_SESSION = "AdsManager.Config.LIMIT_SESSION";
    const string Time = "time", Session = "session";

    /// <summary>The formats that count: "rv" and "int".</summary>
    [JsonPropertyName("limit_ad_formats")]
    public string[]? limitAdsFormats;

    public string[]? placements;

    /// <summary>"time" or "session".</summary>
    [JsonPropertyName("limit_type")]
    public string? limitType;

    [JsonPropertyName("limit_period")]
    public int limitPeriodSeconds;

    [JsonPropertyName("count")]
    public int limitCount;

    [JsonPropertyName("level_from")]
    public int levelFrom;

    [JsonPropertyName("level_to")]
    public int levelTo;

    static DateTime Now => Stage.Current.Clock.Now;

    string KeyHash =>
        field ??= Hash(string.Create(CultureInfo.InvariantCulture, $"{string.Join('-', placements ?? [])}{limitType}{levelFrom}|{levelTo}"));

    int UsedCount
    {
        get => DataStorage.GetInt(COUNTER + KeyHash, true, 0);
        set => DataStorage.SetInt(COUNTER + KeyHash, value, true);
    }

    public bool IsConfigApplicable(string placement, int level) =>
        placements?.Contains(placement) is true && level >= levelFrom && level <= levelTo;

    /// <param name="fixEnabled">Whether a period begins with the first question after the last one, instead of with its first ad.</param>
    public bool IsAdAvailable(int sessionNumber, bool fixEnabled)
    {
        if (fixEnabled)
        {
            if (IsPeriodOver(sessionNumber) ?? true) StartPeriod(sessionNumber);
        }
        else if (UsedCount >= limitCount && IsPeriodOver(sessionNumber) is true)
        {
            UsedCount = 0;
        }
        return UsedCount < limitCount;
    }

    /// <summary>Negative when the period is over.</summary>
    public float GetCooldownSeconds(bool fixEnabled) => !fixEnabled && UsedCount < limitCount ? 0 : SecondsLeft();

    public void MarkAppliedForImpression(IImpression impression, int sessionNumber, bool fixEnabled)
    {
        if (limitAdsFormats?.Contains(impression.IsInterstitial ? "int" : "rv") is not true) return;
        if (!fixEnabled && UsedCount == 0) StartPeriod(sessionNumber);
        UsedCount++;
    }

    /// <summary>Stored keys end in it, so it may never change.</summary>
    static string Hash(string body)
    {
        Span<uint> sums = [5381, 5381];
        for (var i = 0; i < body.Length && body[i] != 0; i++) sums[i % 2] = unchecked(sums[i % 2] * 33) ^ body[i];
        return unchecked((int)(sums[0] + sums[1] * 1566083941)).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>None for a type of limit that has no periods.</summary>
    bool? IsPeriodOver(int sessionNumber) => limitType switch
    {
        Time => SecondsLeft() <= 0,
        Session => DataStorage.GetInt(LIMIT_SESSION + KeyHash, true, 0) < sessionNumber,
        _ => null,
    };

    float SecondsLeft() =>
        DataStorage.GetDateTime(LIMIT_TIME_RESET + KeyHash, true, null) is { } end && !end.IsFromWrongClock(limitPeriodSeconds / 3600.0)
            ? (float)(end - Now).TotalSeconds
            : 0;

    void StartPeriod(int sessionNumber)
    {
        UsedCount = 0;
        if (limitType is Time) DataStorage.SetDateTime(LIMIT_TIME_RESET + KeyHash, Now.AddSeconds(limitPeriodSeconds), true);
        if (limitType is Session) DataStorage.SetInt(LIMIT_SESSION + KeyHash, sessionNumber, true);
    }
}
