namespace Kestova.Game.Tutorials;

/// <summary>Explains the first energy generator. Without it, players find out themselves.</summary>
public static class FTUEEnergyContainer
{
    public static void TryStart()
    {
    }

    public static void Step7()
    {
    }
}
