namespace Kestova.Game.Economy;

/// <summary>
/// Energy regeneration: a countdown runs while the game is open, and the stored start of the interval gives the amount
/// regenerated offline.
/// </summary>
public sealed partial class EnergySystem
{
    public const string TIMER = "EnergySystem_timer";

    /// <summary>The seconds needed to regenerate one unit.</summary>
    public const int TARGET_TIME_SEC = 120;

    /// <summary>Regeneration stops at this amount; gifts can exceed it.</summary>
    public const int RENEWABLE_ENERGY_MAXIMUM = 100;

    public const int RENEWABLE_ENERGY_AMOUNT = 1;

    static readonly Wait oneSecond = Wait.Seconds(1);

    Routine? regeneration;

    /// <summary>Raised each second with the seconds until the next unit; with 0 when there is enough.</summary>
    public event Action<int>? onTimerChanged;

    /// <summary>Raised when a unit regenerates, which shouldn't be animated.</summary>
    public event Action? SkipAnimation;

    /// <summary>The seconds until the next unit.</summary>
    public int currentTime { get; private set; }

    /// <summary>Adds the energy regenerated offline and resumes the current interval.</summary>
    public void RestoreTimerAndEnergy()
    {
        if (Timer.Read(DataStorage.GetString(TIMER, false, "")) is not { } start)
        {
            if (Balance < 0) Store(0);
            if (Balance >= RENEWABLE_ENERGY_MAXIMUM) onTimerChanged.Raise(0);
            else BeginRegeneration();
            return;
        }

        var elapsed = start.secondsPassedNow;
        if (elapsed < 0)
        {
            Log.Error(new InfoException("Seconds passed negative!"));
            elapsed = 0;
        }

        var units = Math.Min(Math.Floor(elapsed / TARGET_TIME_SEC), RENEWABLE_ENERGY_MAXIMUM - Balance);
        if (units > 0) AddRestored((int)units);
        if (Balance >= RENEWABLE_ENERGY_MAXIMUM) EndRegeneration();
        else SetTimer((int)(TARGET_TIME_SEC - elapsed % TARGET_TIME_SEC));
    }

    /// <summary>Starts the countdown anew.</summary>
    public void SetTimer(int secondsLeft)
    {
        StopRoutine();
        regeneration = Run(Regenerate(secondsLeft));
    }

    void BeginRegeneration()
    {
        if (regeneration is not { IsRunning: true }) SetTimer(TARGET_TIME_SEC);
    }

    void EndRegeneration()
    {
        StopRoutine();
        DeleteStartTime();
        currentTime = 0;
        onTimerChanged.Raise(0);
    }

    void StopRoutine()
    {
        regeneration?.Stop();
        regeneration = null;
    }

    IEnumerator<Wait> Regenerate(int secondsLeft)
    {
        while (true)
        {
            SaveStartTime(secondsLeft);
            for (currentTime = secondsLeft; currentTime > 0; currentTime--)
            {
                onTimerChanged.Raise(currentTime);
                yield return oneSecond;
            }

            DeleteStartTime();
            AddRestored(RENEWABLE_ENERGY_AMOUNT);
            var isEnough = Balance >= RENEWABLE_ENERGY_MAXIMUM;
            SkipAnimation.Raise();
            if (isEnough) yield break;
            secondsLeft = TARGET_TIME_SEC;
        }
    }

    void AddRestored(int amount) => AddEnergy(amount, EnumCurrencySourceType.Unknown, EnumCurrencySource.Unknown, restore: true);

    static void SaveStartTime(int secondsLeft)
    {
        var start = Stage.Clock.Now.AddSeconds(secondsLeft - TARGET_TIME_SEC);
        DataStorage.SetString(TIMER, JsonUtil.Serialize(new Timer(start), JsonUtil.SerializerMode.Fast), false);
        DataStorage.Save(false);
    }

    static void DeleteStartTime()
    {
        DataStorage.DeleteKey(TIMER);
        DataStorage.Save(false);
    }
}
