namespace Kestova.Services;

/// <summary>The banners of the <see cref="LocalAdMediation"/>. How one looks is up to whoever listens to <see cref="Changed"/>.</summary>
public sealed class LocalBannerAds : IBannerAds
{
    readonly Dictionary<string, BannerPosition> created = [];

    /// <summary>Raised when a banner has come or gone.</summary>
    public event Action? Changed;

    public AdEvents Events { get; } = new();

    public bool HasNoFill { get; set; }

    /// <summary>Where a banner is to be seen, if anywhere.</summary>
    public BannerPosition? Visible { get; private set; }

    /// <summary>A new banner is visible as soon as it has loaded.</summary>
    public async void Create(string unit, BannerPosition position)
    {
        await NetworkDelay.For(0);
        if (HasNoFill)
        {
            Events.RaiseLoadFailed(unit, new(AdErrorCode.NoFill, "The local banner was told to have no ad."));
            return;
        }
        created[unit] = position;
        Show(unit);
        Events.RaiseLoaded(unit, new(unit) { Format = AdInfo.BannerFormat, NetworkName = LocalAdMediation.NetworkName, Revenue = 0 });
    }

    public void Show(string unit)
    {
        if (created.TryGetValue(unit, out var position)) SetVisible(position);
    }

    public void Hide(string unit) => SetVisible(null);

    /// <summary>A local banner never refreshes by itself.</summary>
    public void StopAutoRefresh(string unit)
    {
    }

    internal void UnsubscribeAll()
    {
        SetVisible(null);
        Events.UnsubscribeAll();
        Changed = null;
    }

    void SetVisible(BannerPosition? position)
    {
        if (Visible == position) return;
        Visible = position;
        Changed?.Invoke();
    }
}
