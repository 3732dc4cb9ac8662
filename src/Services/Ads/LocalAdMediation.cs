namespace Kestova.Services;

/// <summary>
/// Fills every unit with a test ad, without a network. The ad earns nothing, and gives its reward only when it was
/// watched to its end. How it looks is up to whoever listens to <see cref="Opened"/>.
/// </summary>
public sealed class LocalAdMediation : IAdMediation
{
    public const string NetworkName = "Local";

    bool isInitializing;

    public LocalAdMediation()
    {
        Interstitial = new(this, AdInfo.InterstitialFormat);
        Rewarded = new(this, AdInfo.RewardedFormat);
    }

    public event Action? Initialized;

    /// <summary>Raised with a test ad that now covers the game.</summary>
    public event Action<TestAd>? Opened;

    /// <summary>Raised with what the game tells about the player. Nothing of it leaves the process.</summary>
    public event Action<string, IReadOnlyDictionary<string, string>?>? Tracked;

    public bool IsInitialized { get; private set; }

    /// <summary>Set it to see how the game behaves offline with a real mediation.</summary>
    public bool NeedsNetwork { get; set; }

    public string? CountryCode { get; init; }

    public string? UserId { get; private set; }

    public bool HasUserConsent { get; private set; }

    public bool DoNotSell { get; private set; }

    public LocalFullscreenAds Interstitial { get; }

    public LocalFullscreenAds Rewarded { get; }

    public LocalBannerAds Banners { get; } = new();

    /// <summary>The ad that covers the game.</summary>
    public TestAd? Showing { get; private set; }

    IFullscreenAds IAdMediation.Interstitial => Interstitial;

    IFullscreenAds IAdMediation.Rewarded => Rewarded;

    IBannerAds IAdMediation.Banners => Banners;

    public async void Initialize(Secret? sdkKey, IReadOnlyList<string>? adUnits)
    {
        if (IsInitialized || isInitializing) return;
        isInitializing = true;
        await NetworkDelay.For(0);
        IsInitialized = true;
        Log.Info("Ads come from the local mediation: they are test ads and earn nothing.");
        foreach (var listener in Delegate.EnumerateInvocationList(Initialized)) Log.Guard(listener, "A listener of the mediation's start");
    }

    public void SetUserId(string userId) => UserId = userId;

    public void SetPrivacy(bool hasUserConsent, bool doNotSell) => (HasUserConsent, DoNotSell) = (hasUserConsent, doNotSell);

    public void TrackEvent(string name, IReadOnlyDictionary<string, string>? parameters) => Tracked?.Invoke(name, parameters);

    public void ShowDebugger() => Log.Info($"Local ad units. Rewarded: {Rewarded}. Interstitial: {Interstitial}.");

    public void UnsubscribeAll()
    {
        (Initialized, Opened, isInitializing) = (null, null, false);
        Interstitial.Events.UnsubscribeAll();
        Rewarded.Events.UnsubscribeAll();
        Banners.UnsubscribeAll();
        Showing?.Close();
    }

    /// <summary>Like an ad on a phone, it puts the game aside while it is open.</summary>
    internal void Open(TestAd ad)
    {
        var application = Stage.Current.Application;
        Showing = ad;
        ad.Closed += () =>
        {
            Showing = null;
            application.Pause(false);
        };
        application.Pause(true);
        Log.Guard(() => Opened?.Invoke(ad), "The view of the test ad");
    }
}
