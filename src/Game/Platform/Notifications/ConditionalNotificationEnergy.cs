using Kestova.Game.Economy;

namespace Kestova.Game.Platform;

/// <summary>The reminder that energy is full again, for a player who has used much of it.</summary>
public sealed class ConditionalNotificationEnergy(EnergySystem energy) : ConditionalNotification(102, "energy")
{
    /// <summary>Above this balance no reminder is planned.</summary>
    public const int Limit = 50;

    const int ENERGY_FOR_NOTIFICATIONS = EnergySystem.RENEWABLE_ENERGY_MAXIMUM - 1;

    public static void CheckConditions() => Find<ConditionalNotificationEnergy>()?.Check();

    /// <summary>Drops the planned reminder after a gift has made its time wrong.</summary>
    public static void Update() => Find<ConditionalNotificationEnergy>()?.Replan(null);

    protected override void Check()
    {
        if (ProfileStorage.numEnergy > Limit) return;

        Enqueue(energy.currentTime + (ENERGY_FOR_NOTIFICATIONS - ProfileStorage.numEnergy) * EnergySystem.TARGET_TIME_SEC, null);
    }
}
