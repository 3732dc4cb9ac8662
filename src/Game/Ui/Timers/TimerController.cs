namespace Kestova.Game.Ui;

/// <summary>The one ticker behind all countdowns, so that they change together.</summary>
public static class TimerController
{
    static readonly List<ITimerUpdater> timerListeners = [];
    static Tween? timer;

    /// <summary>Adds a listener and updates all listeners at once.</summary>
    public static void AddListener(ITimerUpdater listener)
    {
        timerListeners.Add(listener);
        timer?.Stop();
        timer = Motions.Every(1, UpdateListeners);
        UpdateListeners();
    }

    public static void RemoveListener(ITimerUpdater listener)
    {
        timerListeners.Remove(listener);
        if (timerListeners.Count == 0) timer?.Stop();
    }

    public static void UnsubscribeAll()
    {
        timerListeners.Clear();
        Interlocked.Exchange(ref timer, null)?.Stop();
    }

    /// <summary>Listeners may remove themselves or others during the call.</summary>
    static void UpdateListeners()
    {
        foreach (var listener in timerListeners.ToArray())
        {
            if (timerListeners.Contains(listener)) Log.Guard(() => listener.UpdateTimer(Stage.Current.Clock.UtcNow), listener);
        }
    }
}
