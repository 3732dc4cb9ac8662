namespace Kestova.Ads;

/// <summary>Keeps the first ready banner on the screen from its start until it is stopped, also through refreshes and failed loads.</summary>
public class ImpressionBanner : Impression
{
    readonly IReadOnlyList<IBanner> items;
    IBanner? current;
    bool shown;

    public ImpressionBanner(string placement, IReadOnlyList<IBanner> items) : base(placement)
    {
        this.items = items;
        foreach (var banner in items) banner.onLoaded += UpdateBanners;
    }

    public override bool available => items.Any(static banner => banner.isAvailable);

    /// <summary>Whether it waits for a banner when none is ready, instead of failing.</summary>
    protected virtual bool Waits => true;

    public override IImpression Start()
    {
        foreach (var banner in items) banner.Hide();
        current = items.FirstOrDefault(static banner => banner.isAvailable);
        shown = current is not null || (Waits && items.Count > 0);
        if (shown) current?.Show(placement, Callbacks);
        else Fail(closed: false);
        return this;
    }

    public override IImpression Stop()
    {
        shown = false;
        if (current is null) Log.Warning("ImpressionBanner.Stop: no banner");
        current?.Hide();
        Unsubscribe();
        return this;
    }

    protected override void Clean()
    {
        base.Clean();
        Unsubscribe();
    }

    void UpdateBanners()
    {
        if (shown) Start();
    }

    void Unsubscribe()
    {
        foreach (var banner in items) banner.onLoaded -= UpdateBanners;
    }
}

/// <summary>Takes only the banners that were made for its placement, and fails when none of them is ready.</summary>
public sealed class ImpressionBannerCustom(string placement, IEnumerable<IBanner> items)
    : ImpressionBanner(placement, [.. items.Where(banner => banner.placement == placement)])
{
    protected override bool Waits => false;
}
