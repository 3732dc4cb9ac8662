namespace Kestova.Game.App;

/// <summary>Tells a player who is away that all energy is back. A closed game on a desktop can't tell anybody.</summary>
public static class ConditionalNotificationEnergy
{
    /// <summary>Sets the message for when all energy will be back, if much is missing.</summary>
    public static void CheckConditions()
    {
    }

    /// <summary>Takes back the message that waits, since it would come at the wrong time.</summary>
    public static void Update()
    {
    }
}
