namespace Kestova.Ads;

/// <summary>A request that one of several units serves. If the chosen unit fails, the others are not tried.</summary>
public abstract class FullscreenImpression(string placement, IEnumerable<IFullscreenUnit> units) : Impression(placement)
{
    readonly List<IFullscreenUnit> items = [.. units];

    /// <summary>The unit that was chosen at the start.</summary>
    public IFullscreenUnit? Current { get; private set; }

    public override bool available => Choose() is not null;

    public override double bid => Math.Max(0, Choose()?.bid ?? 0);

    public override IImpression Start()
    {
        Current = Choose();
        if (Current is null) Fail(closed: false);
        else Current.Show(placement, Callbacks);
        return this;
    }

    /// <summary>An ad that is on the screen plays on, but nobody hears of its end.</summary>
    public override IImpression Stop()
    {
        items.Clear();
        Fail(closed: true);
        return this;
    }

    /// <param name="ready">In the order of preference.</param>
    protected virtual IFullscreenUnit? Choose(IEnumerable<IFullscreenUnit> ready) => ready.FirstOrDefault();

    IFullscreenUnit? Choose() => Choose(items.Where(static unit => unit.isAvailable));
}

/// <summary>Shows the first ready interstitial.</summary>
public sealed class ImpressionInterstitial(string placement, IEnumerable<IInterstitial> units) : FullscreenImpression(placement, units)
{
    public override bool IsInterstitial => true;
}

/// <summary>Shows the first ready rewarded video.</summary>
public sealed class ImpressionRewardedVideo(string placement, IEnumerable<IRewardedVideo> units) : FullscreenImpression(placement, units);

/// <summary>Shows the ready unit with the highest bid; among equals, the first.</summary>
public sealed class ImpressionAuction(string placement, IEnumerable<IAuctionable> units) : FullscreenImpression(placement, units)
{
    public override bool IsInterstitial => Current is IInterstitial;

    protected override IFullscreenUnit? Choose(IEnumerable<IFullscreenUnit> ready) => ready.MaxBy(static unit => Math.Max(0, unit.bid));
}
