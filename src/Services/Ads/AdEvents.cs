namespace Kestova.Services;

/// <summary>
/// What happens to the ads of one format, in all of its units: the first argument tells which. A listener that fails
/// is logged, and the others are still called.
/// </summary>
public sealed class AdEvents
{
    public event Action<string, AdInfo?>? OnAdLoadedEvent;

    public event Action<string, AdError?>? OnAdLoadFailedEvent;

    public event Action<string, AdInfo?>? OnAdDisplayedEvent;

    public event Action<string, AdInfo?>? OnAdClickedEvent;

    public event Action<string, AdError?, AdInfo?>? OnAdDisplayFailedEvent;

    public event Action<string, AdInfo?>? OnAdHiddenEvent;

    public event Action<string, AdInfo?>? OnAdRevenuePaidEvent;

    /// <summary>Only for rewarded ads. Some networks send it shortly after the ad is hidden.</summary>
    public event Action<string, AdReward, AdInfo?>? OnAdReceivedRewardEvent;

    public void RaiseLoaded(string unit, AdInfo? ad) => Raise(OnAdLoadedEvent, call => call(unit, ad));

    public void RaiseLoadFailed(string unit, AdError? error) => Raise(OnAdLoadFailedEvent, call => call(unit, error));

    public void RaiseDisplayed(string unit, AdInfo? ad) => Raise(OnAdDisplayedEvent, call => call(unit, ad));

    public void RaiseClicked(string unit, AdInfo? ad) => Raise(OnAdClickedEvent, call => call(unit, ad));

    public void RaiseDisplayFailed(string unit, AdError? error, AdInfo? ad) => Raise(OnAdDisplayFailedEvent, call => call(unit, error, ad));

    public void RaiseHidden(string unit, AdInfo? ad) => Raise(OnAdHiddenEvent, call => call(unit, ad));

    public void RaiseRevenuePaid(string unit, AdInfo? ad) => Raise(OnAdRevenuePaidEvent, call => call(unit, ad));

    public void RaiseReward(string unit, AdReward reward, AdInfo? ad) => Raise(OnAdReceivedRewardEvent, call => call(unit, reward, ad));

    public void UnsubscribeAll()
    {
        OnAdLoadedEvent = OnAdDisplayedEvent = OnAdClickedEvent = OnAdHiddenEvent = OnAdRevenuePaidEvent = null;
        OnAdLoadFailedEvent = null;
        OnAdDisplayFailedEvent = null;
        OnAdReceivedRewardEvent = null;
    }

    static void Raise<T>(T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Log.Guard(() => call(listener), "A listener of ad events");
    }
}
