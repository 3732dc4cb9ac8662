using Kestova.Game.Audio;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>A period during which energy isn't consumed. It runs in real time, even while the game is closed.</summary>
public sealed class EndlessEnergySystem : Component, ICurrencySystem, ITimerUpdater
{
    public const string TIMER = "EndlessEnergySystem_timer";

    /// <summary>Extra seconds added to each gift to cover its fly animation.</summary>
    public const int ANIMATION_COMPENSATION_VALUE = 3;

    public event Action? onStart;

    public event Action? onEnd;

    /// <summary>Raised each second with the time left.</summary>
    public event Action<TimeSpan>? timerUpdate;

    /// <summary>Raised when time was added and should be animated.</summary>
    public event Action? onAnimationRequested;

    /// <summary>True from when the gift is shown until its time ends.</summary>
    public bool isActive { get; private set; }

    /// <summary>The end time in UTC.</summary>
    static DateTime? End => DataStorage.GetDateTime(TIMER, deviceSpecific: true, null);

    /// <summary>Resumes the time left from an earlier run. Call it once the bar has subscribed.</summary>
    public void Init()
    {
        if (End is not null) Begin();
    }

    /// <param name="silent">The gift counts from when <see cref="SendUpdateEvent"/> shows it.</param>
    public void AddSeconds(int amountOfSeconds, bool silent)
    {
        if (amountOfSeconds < 0)
        {
            Log.Error(new InfoException("Wrong energy amount"));
            return;
        }

        var now = Stage.Clock.UtcNow;
        var start = End is { } stored && stored > now ? stored : now;
        var end = start.After(TimeSpan.FromSeconds((double)amountOfSeconds + ANIMATION_COMPENSATION_VALUE));
        DataStorage.SetDateTime(TIMER, end, deviceSpecific: true);
        DataStorage.Save(false);
        PaymentLog.Add($"endless energy +{amountOfSeconds} s until {end:u}", RewardOrigin.Unknown);
        var secondsLeft = (end - now).TotalSeconds - ANIMATION_COMPENSATION_VALUE;
        Log.Guard(() => EventsEndlessEnergy.SendStartAnalyticEvent(amountOfSeconds, secondsLeft), nameof(EventsEndlessEnergy));
        if (silent) return;
        Begin();
        SoundController.PlaySound(Tracks.RewardGained, 1);
    }

    public void SendUpdateEvent(int value)
    {
        if (End is null)
        {
            Log.Error(new InfoException("There's no timer where it's expected."));
            return;
        }

        Begin();
        onAnimationRequested.Raise();
        SoundController.PlaySound(Tracks.RewardGained, 1);
    }

    protected override void Disabled()
    {
        TimerController.RemoveListener(this);
        onStart = onEnd = null;
        timerUpdate = null;
    }

    void Begin()
    {
        if (isActive)
        {
            TimerController.RemoveListener(this);
        }
        else
        {
            isActive = true;
            onStart.Raise();
        }

        TimerController.AddListener(this);
    }

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        if (End - now is { } left && left > TimeSpan.Zero) timerUpdate.Raise(left);
        else Finish();
    }

    void Finish()
    {
        isActive = false;
        TimerController.RemoveListener(this);
        DataStorage.DeleteKey(TIMER);
        DataStorage.Save(false);
        EventsEndlessEnergy.SendEndAnalyticEvent(false);
        onEnd.Raise();
    }
}
