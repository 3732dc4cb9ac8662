/*
 * Gives each moment its own bit, so that one mask can name several and Trigger.FiresAt can match
 * them with a bitwise AND.
 */
namespace Kestova.Game.Offers;

/// <summary>The moments of play at which the game asks for offers.</summary>
[Flags]
public enum EntryPoint
{
    /// <summary>
    /// Shares no bit with any trigger, so nothing fires at it; TriggerFactory takes it to mean an
    /// unmatched type.
    /// </summary>
    None = 0,
    AppStart = 1 << 0,
    OffersUpdate = 1 << 1,
    SidejobNotEnoughEnergyToUseContainer = 1 << 2,
    SidejobNotEnoughEnergyToSpeedUpContainer = 1 << 3,
    SidejobSelectContainerNotEnoughEnergyToSpeedUp = 1 << 4,
    WorkshopNotEnoughEnergyToUseContainer = 1 << 5,
    WorkshopNotEnoughEnergyToSpeedUpContainer = 1 << 6,
    WorkshopSelectContainerNotEnoughEnergyToSpeedUp = 1 << 7,
    SidejobEdContainersEmpty = 1 << 8,
    SidejobSdContainersEmpty = 1 << 9,
    SidejobNyContainersEmpty = 1 << 10,
    SidejobVdContainersEmpty = 1 << 11,
    LevelComplete = 1 << 12,
    NotEnoughGemsSpendAttempt = 1 << 13,
    NotEnoughEnergySpendAttempt = 1 << 14,
    WorkshopSelectContainerNotEnoughGemsToSpeedUp = 1 << 15,
    SidejobSelectContainerNotEnoughGemsToSpeedUp = 1 << 16,
    MainSelectContainerNotEnoughGemsToSpeedUp = 1 << 17,
    MainNotEnoughEnergyToUseContainer = 1 << 18,
    MainNotEnoughGemsToSpeedUpContainer = 1 << 19,
    HomeTab = 1 << 20,
    OutOfTokens = 1 << 21,
    InterstitialAdClosed = 1 << 22,
    Debug = 1 << 23,
    /// <summary>
    /// Sets bits 0 to 23, up to Debug; a member added at 1 &lt;&lt; 24 stays outside until this
    /// shift grows to 25.
    /// </summary>
    All = (1 << 24) - 1,
}
