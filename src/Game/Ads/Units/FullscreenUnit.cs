using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Where a <see cref="FullscreenUnit"/> gets its ads: from one unit of the mediation, or from the maximiser.</summary>
public interface IAdSupply
{
    AdEvents Events { get; }

    bool IsReady { get; }

    bool IsLoading { get; }

    double Bid { get; }

    /// <summary>Whether an event of that unit is about one of its ads.</summary>
    bool Owns(string unit);

    /// <returns>Whether there was an ad to show.</returns>
    bool Show(string placement);

    /// <summary>Its ad is used up, or there was none.</summary>
    void Refill();
}

/// <summary>Turns the events of a whole format into the callbacks of one request, and reports them to the registry.</summary>
public abstract class FullscreenUnit : IFullscreenUnit
{
    readonly IAdSupply supply;
    readonly string lastRevenueKey;
    AdCallbacks? request;

    /// <summary>Whether the mediation still owes the end of the request's ad.</summary>
    bool showing;

    protected FullscreenUnit(IAdSupply supply, string lastRevenueKey)
    {
        (this.supply, this.lastRevenueKey) = (supply, lastRevenueKey);
        lastRevenue = DataStorage.GetFloat(lastRevenueKey, true, 0);
        supply.Events.OnAdLoadedEvent += Own(static ad => Ads.OnAdLoaded(new(ad)));
        supply.Events.OnAdClickedEvent += Own(static ad => Ads.OnAdClicked(new(ad)));
        supply.Events.OnAdRevenuePaidEvent += Own(HandleRevenuePaid);
        supply.Events.OnAdDisplayedEvent += Own(HandleOpened);
        supply.Events.OnAdHiddenEvent += (unit, ad) =>
        {
            if (TakeEnd(unit)) HandleClosed(ad);
        };
        supply.Events.OnAdDisplayFailedEvent += (unit, error, ad) =>
        {
            if (TakeEnd(unit)) HandleShowFail(error, ad);
        };

        Action<string, AdInfo?> Own(Action<AdInfo> handle) => (unit, ad) =>
        {
            if (ad is not null && supply.Owns(unit)) handle(ad);
        };
    }

    /// <summary>Never while a request is unanswered, so that the next one can't take its outcome.</summary>
    public bool isAvailable => request is null && supply.IsReady && Ads.internetAvailable();

    public bool isLoading => supply.IsLoading;

    public double bid => supply.Bid;

    public double lastRevenue { get; private set; }

    /// <summary>The network of the last ad that has earned something.</summary>
    protected string? LastAdNetwork { get; private set; }

    /// <summary>When the ad came onto the screen, in real seconds.</summary>
    protected double OpenTime { get; private set; }

    public virtual void Show(string placement, AdCallbacks callbacks)
    {
        if (!isAvailable)
        {
            callbacks.OnFailed(false);
            return;
        }
        (request, showing, OpenTime) = (callbacks, true, Stage.Current.Clock.RealTime);
        callbacks.OnShow();
        if (!supply.Show(placement)) Fail(closed: false);
    }

    protected abstract void HandleClosed(AdInfo? ad);

    protected abstract void HandleShowFail(AdError? error, AdInfo? ad);

    protected void RecordClosed(AdInfo? ad)
    {
        if (ad is null) return;
        lastRevenue = ad.Revenue;
        if (lastRevenue != 0) DataStorage.SetFloat(lastRevenueKey, (float)lastRevenue, true);
        AdCrashReport.AddReport(AdCrashReport.ReportType.ad_closed, new(ad));
    }

    protected void Complete() => End()?.OnCompleted();

    protected void Fail(bool closed) => End()?.OnFailed(closed);

    AdCallbacks? End()
    {
        var ended = request;
        (request, showing) = (null, false);
        supply.Refill();
        return ended;
    }

    /// <summary>An end that comes twice, or for somebody else's ad, is ignored.</summary>
    bool TakeEnd(string unit)
    {
        if (!showing || !supply.Owns(unit)) return false;
        showing = false;
        return true;
    }

    void HandleRevenuePaid(AdInfo ad)
    {
        LastAdNetwork = ad.NetworkName;
        Ads.OnImpressionSuccess(new(ad));
    }

    void HandleOpened(AdInfo ad)
    {
        if (!showing) return;
        AdCrashReport.AddReport(AdCrashReport.ReportType.ad_show_start, new(ad));
        OpenTime = Stage.Current.Clock.RealTime;
        request?.OnShown();
    }
}
