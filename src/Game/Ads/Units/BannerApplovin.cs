using Kestova.Services;

namespace Kestova.Ads;

/// <summary>One banner of the mediation. The mediation shows a banner whenever it has loaded, so this hides it while it is unwanted.</summary>
public sealed class BannerApplovin : IBanner
{
    readonly IBannerAds sdk = ApplovinHelper.Sdk.Banners;
    readonly string id;
    readonly BannerPosition position;

    /// <summary>Whether the mediation holds a view for it, which a failed load takes away.</summary>
    bool inited = true;

    bool shown;

    public BannerApplovin(string id, BannerPosition position)
    {
        (this.id, this.position) = (id, position);
        sdk.Events.OnAdLoadedEvent += Own(_ =>
        {
            HideIfUnwanted();
            onLoaded.Raise();
        });
        sdk.Events.OnAdLoadFailedEvent += (unit, _) => inited &= unit != id;
        sdk.Events.OnAdDisplayedEvent += Own(_ => HideIfUnwanted());
        sdk.Events.OnAdClickedEvent += Own(static ad => Ads.OnAdClicked(new(ad)));
        sdk.Events.OnAdRevenuePaidEvent += Own(static ad => Ads.OnImpressionSuccess(new(ad)));
        sdk.Create(id, position);
    }

    public event Action? onLoaded;

    public string? placement { get; set; }

    public bool isAvailable => Ads.internetAvailable();

    public void Show(string adUnitKey, AdCallbacks callbacks)
    {
        placement = adUnitKey;
        callbacks.OnShow();
        if (inited) sdk.Show(id);
        else sdk.Create(id, position);
        inited = shown = true;
        callbacks.OnShown();
    }

    public void Hide()
    {
        shown = false;
        sdk.Hide(id);
    }

    public void Dispose()
    {
        Hide();
        sdk.StopAutoRefresh(id);
    }

    void HideIfUnwanted()
    {
        if (!shown) sdk.Hide(id);
    }

    Action<string, AdInfo?> Own(Action<AdInfo> handle) => (unit, ad) =>
    {
        if (unit == id) handle(ad ?? new(id) { Format = AdInfo.BannerFormat });
    };
}
