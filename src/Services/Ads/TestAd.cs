namespace Kestova.Services;

/// <summary>A local ad while it is open. It runs for a few seconds, and the player may close it at any time.</summary>
public sealed class TestAd
{
    public const double Seconds = 5;

    readonly double end = Stage.Current.Clock.RealTime + Seconds;
    readonly Routine countdown;

    public TestAd(bool isRewarded)
    {
        IsRewarded = isRewarded;
        countdown = Stage.Current.Routines.Start(CountDown());
    }

    /// <summary>Raised when it has run to its end.</summary>
    public event Action? Watched;

    public event Action? Closed;

    public bool IsRewarded { get; }

    public double SecondsLeft => Math.Max(0, end - Stage.Current.Clock.RealTime);

    public void Close()
    {
        countdown.Stop();
        var listeners = Closed;
        Closed = null;
        listeners?.Invoke();
    }

    IEnumerator<Wait> CountDown()
    {
        yield return Wait.RealSeconds(Seconds);
        Watched?.Invoke();
    }
}
