namespace Kestova.Ads;

/// <summary>One request for an ad. Its callbacks run in the order in which they were added, and it has at most one outcome.</summary>
public interface IImpression
{
    /// <summary>Whether any of its units could show an ad now.</summary>
    bool available { get; }

    string placement { get; }

    /// <summary>What the ad that would be shown is expected to earn.</summary>
    double bid { get; }

    /// <summary>Whether it is, or has chosen, an interstitial.</summary>
    bool IsInterstitial { get; }

    /// <summary>The ad has ended well; for a rewarded one, the reward is due.</summary>
    IImpression OnCompleted(Action onCompleted);

    /// <param name="onFailed">Gets true when the ad was closed early or stopped, false when nothing could be shown.</param>
    IImpression OnFailed(Action<bool> onFailed);

    /// <summary>The ad is on the screen.</summary>
    IImpression OnShown(Action onShown);

    /// <summary>The ad is about to be asked for.</summary>
    IImpression OnShow(Action onShow);

    IImpression Start();

    IImpression Stop();
}
