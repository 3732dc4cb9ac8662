/*
 * Simulates full-screen ads of one format, with separate state for each unit name. Load awaits
 * NetworkDelay, then stores an ad in the unit or reports no fill; Show takes that ad out, awaits
 * likewise, and opens a TestAd through the mediation or reports why it can't. Both formats share
 * the mediation's Showing, so an open rewarded ad also blocks an interstitial. Outcomes are
 * reported through Events.
 */
namespace Kestova.Services;

/// <summary>One format of the <see cref="LocalAdMediation"/>.</summary>
public sealed class LocalFullscreenAds(LocalAdMediation mediation, string format) : IFullscreenAds
{
    readonly Dictionary<string, LocalAdUnit> units = [];

    public AdEvents Events { get; } = new();

    /// <summary>A unit exists from its first use on.</summary>
    public LocalAdUnit this[string unit] => units.TryGetValue(unit, out var known) ? known : units[unit] = new();

    public async void Load(string unit)
    {
        var state = this[unit];
        state.Loads++;
        await NetworkDelay.For(0);
        // Read after the wait, so a change made while the load is pending still counts. On no
        // fill, an ad loaded earlier stays in the unit.
        if (state.HasNoFill)
        {
            Events.RaiseLoadFailed(unit, new(AdErrorCode.NoFill, "The local unit was told to have no ad."));
            return;
        }
        state.Loaded = new(unit) { Format = format, NetworkName = state.Network, Revenue = state.Revenue };
        Events.RaiseLoaded(unit, state.Loaded);
    }

    public bool IsReady(string unit) => this[unit].Loaded is not null;

    public async void Show(string unit, string? placement, string? customData = null)
    {
        var state = this[unit];
        var ad = state.Loaded is { } loaded ? loaded with { Placement = placement } : null;
        // Taken before the wait, so a second Show without a new load fails with NotReady. The ad
        // is used up even if displaying it then fails.
        state.Loaded = null;
        await NetworkDelay.For(0);
        if (ad is null) Fail(AdErrorCode.NotReady, "The unit holds no ad.");
        else if (mediation.Showing is not null) Fail(AdErrorCode.AlreadyShowing, "Another ad is open.");
        else if (state.FailsToDisplay) Fail(AdErrorCode.DisplayFailed, "The local unit was told to fail.");
        else Display(ad);

        // An ad that nobody has seen earns nothing.
        void Fail(AdErrorCode code, string message) =>
            Events.RaiseDisplayFailed(unit, new(code, message), new(unit) { Format = format, Placement = placement, Revenue = 0 });
    }

    /// <summary>
    /// A null value is stored under its key rather than removing it.
    /// </summary>
    public void SetExtraParameter(string unit, string key, string? value) => this[unit].ExtraParameters[key] = value;

    public override string ToString() => string.Join(", ", units.Keys.Select(unit => $"{unit} is {(IsReady(unit) ? "ready" : "empty")}"));

    void Display(AdInfo ad)
    {
        var shown = new TestAd(isRewarded: format is AdInfo.RewardedFormat);
        if (shown.IsRewarded) shown.Watched += () => Events.RaiseReward(ad.AdUnitId, new("test", 1), ad);
        mediation.Open(shown);
        // Subscribed after Open has added its own handler, so listeners of "hidden" find Showing
        // cleared and can show the next ad.
        shown.Closed += () => Events.RaiseHidden(ad.AdUnitId, ad);
        Events.RaiseDisplayed(ad.AdUnitId, ad);
        Events.RaiseRevenuePaid(ad.AdUnitId, ad);
    }
}

/// <summary>How a local unit behaves, and what was asked of it.</summary>
public sealed class LocalAdUnit
{
    /// <summary>In US dollars, for each ad loaded from now on.</summary>
    public double Revenue { get; set; }

    public string Network { get; set; } = LocalAdMediation.NetworkName;

    public bool HasNoFill { get; set; }

    public bool FailsToDisplay { get; set; }

    /// <summary>How often a load was asked for.</summary>
    public int Loads { get; internal set; }

    public Dictionary<string, string?> ExtraParameters { get; } = [];

    internal AdInfo? Loaded { get; set; }
}
