namespace Kestova.Game.Economy;

/// <summary>
/// Energy regeneration. It counts from the stored start of the interval, so that neither a closed game nor a slow one loses a unit.
/// </summary>
public sealed partial class EnergySystem
{
    public const string TIMER = "EnergySystem_timer";

    /// <summary>The seconds needed to regenerate one unit.</summary>
    public const int TARGET_TIME_SEC = 120;

    /// <summary>Regeneration stops at this amount; gifts can exceed it.</summary>
    public const int RENEWABLE_ENERGY_MAXIMUM = 100;

    Routine? regeneration;

    /// <summary>When the current interval began, on the player's clock.</summary>
    DateTime start;

    /// <summary>Raised each second with the seconds until the next unit; with 0 when there is enough.</summary>
    public event Action<int>? onTimerChanged;

    /// <summary>Raised when a unit regenerates, which shouldn't be animated.</summary>
    public event Action? SkipAnimation;

    /// <summary>The seconds until the next unit.</summary>
    public int currentTime { get; private set; }

    double Elapsed => (Stage.Clock.Now - start).TotalSeconds;

    /// <summary>Adds the energy regenerated offline and resumes the current interval.</summary>
    public void RestoreTimerAndEnergy()
    {
        if (Timer.Read(DataStorage.GetString(TIMER, false, "")) is not { } stored)
        {
            if (Balance < 0) Store(0);
            if (Balance >= RENEWABLE_ENERGY_MAXIMUM) onTimerChanged.Raise(0);
            else BeginRegeneration();
            return;
        }

        start = stored.date;
        if (Elapsed < 0)
        {
            Log.Error(new InfoException("Seconds passed negative!"));
            StartInterval(Stage.Clock.Now);
        }

        AddRegenerated();
        if (Balance >= RENEWABLE_ENERGY_MAXIMUM) EndRegeneration();
        else RunRoutine();
    }

    void BeginRegeneration()
    {
        if (regeneration is { IsRunning: true }) return;
        StartInterval(Stage.Clock.Now);
        RunRoutine();
    }

    void EndRegeneration()
    {
        StopRoutine();
        DataStorage.DeleteKey(TIMER);
        DataStorage.Save(false);
        currentTime = 0;
        onTimerChanged.Raise(0);
    }

    void RunRoutine()
    {
        StopRoutine();
        regeneration = Run(Regenerate());
    }

    void StopRoutine()
    {
        regeneration?.Stop();
        regeneration = null;
    }

    IEnumerator<Wait> Regenerate()
    {
        while (Balance < RENEWABLE_ENERGY_MAXIMUM)
        {
            currentTime = (int)Math.Ceiling(TARGET_TIME_SEC - Elapsed);
            onTimerChanged.Raise(currentTime);

            // A wait ends with the next frame, so a little late. Waiting for the next whole second keeps that from adding up.
            yield return Wait.Seconds(1 - Elapsed % 1);
            if (AddRegenerated()) SkipAnimation.Raise();
        }
    }

    /// <summary>Adds a unit for each interval that is over; returns whether there was one.</summary>
    bool AddRegenerated()
    {
        if (Elapsed < 0) StartInterval(Stage.Clock.Now);
        var units = (int)Math.Min(Elapsed / TARGET_TIME_SEC, RENEWABLE_ENERGY_MAXIMUM - Balance);
        if (units <= 0) return false;
        StartInterval(start.AddSeconds(units * TARGET_TIME_SEC));
        AddEnergy(units, EnumCurrencySourceType.Unknown, EnumCurrencySource.Unknown, restore: true);
        return true;
    }

    void StartInterval(DateTime beginning)
    {
        start = beginning;
        DataStorage.SetString(TIMER, JsonUtil.Serialize(new Timer(beginning), JsonUtil.SerializerMode.Fast), false);
        DataStorage.Save(false);
    }
}
