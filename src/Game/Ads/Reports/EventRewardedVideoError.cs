using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Reports a rewarded video that couldn't be loaded or shown.</summary>
public sealed class EventRewardedVideoError : AnalyticsEvent
{
    const int LongestMessage = 100;

    EventRewardedVideoError(AdError error) : base("rv_error")
    {
        data["code"] = (int)error.Code;
        data["Message"] = Shorten(error.Message);
        data["MediatedNetworkErrorCode"] = error.MediatedNetworkErrorCode;
        data["MediatedNetworkErrorMessage"] = Shorten(error.MediatedNetworkErrorMessage);
    }

    /// <summary>Among the many units of the maximiser, one without an ad is no news.</summary>
    public static bool ignoreLoadFailures { get; set; }

    public static void Init()
    {
        var events = ApplovinHelper.Sdk.Rewarded.Events;
        events.OnAdDisplayFailedEvent += static (_, error, _) => Send(error);
        events.OnAdLoadFailedEvent += static (_, error) => Send(ignoreLoadFailures ? null : error);
    }

    static void Send(AdError? error)
    {
        if (error is not null) AnalyticsHub.SendEvent(new EventRewardedVideoError(error));
    }

    static string Shorten(string? message) => string.IsNullOrEmpty(message) ? "none" : message[..Math.Min(message.Length, LongestMessage)];
}
