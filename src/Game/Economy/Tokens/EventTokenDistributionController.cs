namespace Kestova.Game.Economy;

/// <summary>Knows whether an event takes tokens now.</summary>
public static class EventTokenDistributionController
{
    public static bool isEventAvailable { get; private set; }

    public static void SetupAvailableEventToken(EventTokenMetadata metadata)
    {
        CurrencyManager.instance.eventTokenSystem.SetMetadata(metadata);
        isEventAvailable = true;
        RewardDistributor.PayKept();
    }

    public static void SetEventUnavailable() => isEventAvailable = false;

    public static void ResetAll() => isEventAvailable = false;
}
