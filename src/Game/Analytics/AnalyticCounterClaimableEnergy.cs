namespace Kestova.Analytics;

/// <summary>Would count the energy that the player could still collect, for reports that nobody sends yet.</summary>
public static class AnalyticCounterClaimableEnergy
{
    public static void RecalculateGameFieldEnergy()
    {
    }
}
