namespace Kestova.Services;

/// <summary>A service that fills the game's ad units from several ad networks. It is called, and calls back, on the main thread.</summary>
public interface IAdMediation
{
    /// <summary>Raised once, some time after <see cref="Initialize"/>.</summary>
    event Action? Initialized;

    bool IsInitialized { get; }

    /// <summary>Whether it has no ads while the machine is offline.</summary>
    bool NeedsNetwork { get; }

    /// <summary>The two-letter code of the country that the service places the player in, if it knows.</summary>
    string? CountryCode { get; }

    IFullscreenAds Interstitial { get; }

    IFullscreenAds Rewarded { get; }

    IBannerAds Banners { get; }

    /// <param name="adUnits">The units that will be asked for; none for all of the account.</param>
    void Initialize(Secret? sdkKey, IReadOnlyList<string>? adUnits);

    void SetUserId(string userId);

    void SetPrivacy(bool hasUserConsent, bool doNotSell);

    /// <summary>Tells the service what the player does, for its choice of ads.</summary>
    void TrackEvent(string name, IReadOnlyDictionary<string, string>? parameters);

    /// <summary>Shows a developer the state of all units.</summary>
    void ShowDebugger();

    /// <summary>Drops all listeners, for a game that starts over inside the running program.</summary>
    void UnsubscribeAll();
}

/// <summary>The units of one format that covers the whole screen. Each holds at most one ad.</summary>
public interface IFullscreenAds
{
    AdEvents Events { get; }

    /// <summary>Answers later, with "loaded" or "load failed".</summary>
    void Load(string unit);

    bool IsReady(string unit);

    /// <summary>Ends later, with "hidden" or "display failed".</summary>
    void Show(string unit, string? placement, string? customData = null);

    /// <summary>Holds for the unit's next loads.</summary>
    void SetExtraParameter(string unit, string key, string? value);
}

/// <summary>The units that show a strip beside the game.</summary>
public interface IBannerAds
{
    /// <summary>"Displayed" means here that the banner has expanded.</summary>
    AdEvents Events { get; }

    void Create(string unit, BannerPosition position);

    void Show(string unit);

    void Hide(string unit);

    void StopAutoRefresh(string unit);
}

public enum BannerPosition
{
    Top,
    Bottom,
}
