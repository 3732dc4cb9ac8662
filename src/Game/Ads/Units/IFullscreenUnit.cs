namespace Kestova.Ads;

/// <summary>How a unit tells a request what happens. A fullscreen ad ends with exactly one of the last two.</summary>
/// <param name="OnShow">Just before the mediation is asked.</param>
/// <param name="OnShown">When the ad is on the screen.</param>
/// <param name="OnFailed">With whether the player closed the ad early.</param>
public sealed record AdCallbacks(Action OnShow, Action OnShown, Action OnCompleted, Action<bool> OnFailed);

/// <summary>A source of ads that cover the screen.</summary>
public interface IFullscreenUnit
{
    bool isAvailable { get; }

    bool isLoading { get; }

    /// <summary>What the loaded ad would earn.</summary>
    double bid { get; }

    /// <summary>What the last closed ad has earned.</summary>
    double lastRevenue { get; }

    void Show(string placement, AdCallbacks callbacks);
}

public interface IRewardedVideo : IFullscreenUnit;

public interface IInterstitial : IFullscreenUnit;

/// <summary>A unit that may be shown when the player asks for a rewarded ad.</summary>
public interface IAuctionable : IFullscreenUnit;

/// <summary>A strip that stays beside the game. It never completes and never fails a request.</summary>
public interface IBanner : IDisposable
{
    event Action? onLoaded;

    string? placement { get; }

    bool isAvailable { get; }

    void Show(string adUnitKey, AdCallbacks callbacks);

    void Hide();
}
