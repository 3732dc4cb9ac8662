using System.Globalization;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Ads;

/// <summary>A button that plays a rewarded video. While none is ready it is grey, and says why or how long the wait is.</summary>
/// <param name="onEnd">Hears after each click whether the reward is due.</param>
/// <param name="offer">What it says while a video is ready; "Free" with the sign of a video if nothing else.</param>
public sealed class VideoButton(AdsPlacement placement, Action<bool> onEnd, Cost? offer = null) : Component
{
    const float CheckInterval = 1;

    readonly ButtonFace face = new("", Surfaces.Other);
    readonly Button button = new();
    readonly Cost ready = offer ?? Cost.Video;

    /// <summary>Asked at each click; for a popup that mustn't act while it comes or goes.</summary>
    public Func<bool>? IsBlocked { get; init; }

    protected override void Created()
    {
        button.OnClick = Watch;
        Node.Add(new Node("Button", Layout.Fill()) { face, button });
    }

    protected override void Enabled() => Run(CheckRegularly());

    IEnumerator<Wait> CheckRegularly()
    {
        while (true)
        {
            Check();
            yield return Wait.RealSeconds(CheckInterval);
        }
    }

    void Check()
    {
        var look = RewardedAd.IsReady(placement) ? ready : new(WhyNotReady(), Surfaces.Idle, ButtonRole.Other);
        (face.LocalizedText, face.Surface, button.Role) = (look.LocalizedText, look.Surface, look.Role);
    }

    LocalizedText WhyNotReady()
    {
        var wait = AdsManager.IsAdAvailable(placement) ? 0 : AdsManager.GetCooldownSecondsBeforeAd(placement);
        if (wait <= 0 || !FlexValues.GetBool("rv_cooldown_text_enabled")) return RewardedAd.WhyNotReady();
        var time = TimeSpan.FromSeconds(Math.Ceiling(wait));
        return string.Create(CultureInfo.InvariantCulture, $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}");
    }

    void Watch()
    {
        if (IsBlocked?.Invoke() is true || AdsManager.IsShowing || !RewardedAd.IsReady(placement)) return;
        RewardedAd.Request(placement, isWatched =>
        {
            if (Exists) Check();
            onEnd(isWatched);
        });
    }
}
