namespace Kestova.Game.Tutorials;

/// <summary>Knows which tutorial runs: none.</summary>
public static class FTUEManager
{
    public static bool hasActiveFtue => false;
}
