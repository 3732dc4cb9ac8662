using Kestova.Game.Content;

namespace Kestova.Game.Core;

/// <summary>Fires daily at 4 a.m., or when the player next returns after that, and reports the remaining time every second.</summary>
public sealed class IndividualTimer : IDisposable
{
    static readonly TimeSpan TIMER_UPDATE_TIME = new(4, 0, 0);

    string timerID = "";
    TimeSpan currentTimeSpan;
    Tween? timerTween;
    Action? timeIsUp;
    Action<TimeSpan>? currentTimeUpdate;

    /// <summary>The date of the day that began at the last reset, for what is renewed with it.</summary>
    public static DateTime Today => (Stage.Current.Clock.Now - TIMER_UPDATE_TIME).Date;

    public bool IsInit { get; private set; }

    public void Init(string timerID, Action<TimeSpan>? currentTimeUpdate, Action? timeIsUp)
    {
        Dispose();
        this.timerID = timerID;
        this.currentTimeUpdate = currentTimeUpdate;
        this.timeIsUp = timeIsUp;
        Load();
        MergeLocalization.onLocaleChanged += Repeat;
        EngineEventsHelper.onApplicationUnpaused.Add(Load);
        IsInit = true;
    }

    public void Dispose()
    {
        timerTween?.Stop();
        MergeLocalization.onLocaleChanged -= Repeat;
        EngineEventsHelper.onApplicationUnpaused.Remove(Load);
        IsInit = false;
    }

    void Load()
    {
        var now = Stage.Current.Clock.Now;
        var next = Today.AddDays(1) + TIMER_UPDATE_TIME;

        var stored = Timer.Read(ProfileStorage.GetIndividualTimer(timerID))?.date;
        var isDue = stored is null || stored <= now;

        // A stored time beyond the next reset means that the clock was set ahead; keeping it would block the reset for days.
        if (!isDue && stored <= next) next = stored.Value;
        else Keep(new(next));

        currentTimeSpan = next - now;
        timerTween?.Stop();
        timerTween = Tick(currentTimeSpan);
        if (isDue) Log.Guard(timeIsUp, nameof(timeIsUp));
        Repeat();
    }

    void Keep(Timer timer)
    {
        ProfileStorage.SetIndividualTimer(timerID, JsonUtil.Serialize(timer, JsonUtil.SerializerMode.Fast));
        DataStorage.Save(false);
    }

    Tween Tick(TimeSpan remaining) => Motions.Every(1, () =>
    {
        remaining -= TimeSpan.FromSeconds(1);
        currentTimeUpdate?.Invoke(remaining);
        if (remaining <= TimeSpan.Zero) Load();
    });

    void Repeat() => currentTimeUpdate?.Invoke(currentTimeSpan);
}
