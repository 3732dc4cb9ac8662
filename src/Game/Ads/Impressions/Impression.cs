/*
 * Holds the listeners of a request and gives units a set of callbacks through which they report
 * back. Listeners have to be added before Start, because a request that can't be served fails
 * within that call. Complete and Fail each empty the lists before they raise their own, which
 * limits a request to one outcome.
 */
namespace Kestova.Ads;

/// <summary>Keeps the callbacks of a request, and forgets them with its outcome.</summary>
public abstract class Impression(string placement) : IImpression
{
    Action? onCompleted, onShown, onShow;
    Action<bool>? onFailed;

    public abstract bool available { get; }

    public string placement { get; } = placement;

    public virtual double bid => 0;

    public virtual bool IsInterstitial => false;

    public IImpression OnCompleted(Action onCompleted) => Add(ref this.onCompleted, onCompleted);

    public IImpression OnFailed(Action<bool> onFailed) => Add(ref this.onFailed, onFailed);

    public IImpression OnShown(Action onShown) => Add(ref this.onShown, onShown);

    public IImpression OnShow(Action onShow) => Add(ref this.onShow, onShow);

    public abstract IImpression Start();

    public abstract IImpression Stop();

    /// <summary>What a unit calls to tell this request how it goes.</summary>
    protected AdCallbacks Callbacks => new(() => onShow.Raise(), () => onShown.Raise(), Complete, Fail);

    protected void Fail(bool closed)
    {
        // The copy lets the lists be emptied first, so a listener that stops or fails this request
        // again doesn't cause a second round.
        var listeners = onFailed;
        Clean();
        listeners.Raise(closed);
    }

    protected virtual void Clean() => (onCompleted, onFailed, onShown, onShow) = (null, null, null, null);

    void Complete()
    {
        var listeners = onCompleted;
        Clean();
        listeners.Raise();
    }

    Impression Add<T>(ref T? list, T callback) where T : Delegate
    {
        // Combine accepts a null list and appends to an existing one, which keeps the order of
        // adding.
        list = (T)Delegate.Combine(list, callback);
        return this;
    }
}

/// <summary>A request that can never be served.</summary>
public sealed class ImpressionEmpty(string placement) : Impression(placement)
{
    public override bool available => false;

    public override IImpression Start()
    {
        Fail(closed: false);
        return this;
    }

    public override IImpression Stop() => this;
}

/// <summary>Lets a request through only if a condition held when it was made.</summary>
public sealed class ImpressionRemoteConfigDecorator(IImpression impression, bool conditionsPassed) : Impression(impression.placement)
{
    public override bool available => conditionsPassed && impression.available;

    public override double bid => impression.bid;

    public override bool IsInterstitial => impression.IsInterstitial;

    public override IImpression Start()
    {
        var own = Callbacks;
        // The wrapped request reports into this one's lists, so its outcome also clears them.
        if (available) impression.OnCompleted(own.OnCompleted).OnFailed(own.OnFailed).OnShown(own.OnShown).OnShow(own.OnShow).Start();
        else Fail(closed: false);
        return this;
    }

    public override IImpression Stop()
    {
        // Only the wrapped request is stopped; if that makes it fail, the failure comes back
        // through the callbacks linked in Start.
        impression.Stop();
        return this;
    }
}
