namespace Kestova.Game.Tutorials;

/// <summary>Points at the rewards box while something waits in it. Without it, players find it themselves.</summary>
public static class FTUERewardsBox
{
    public static bool Available => false;

    public static void Show()
    {
    }

    public static void HideFTUEHand()
    {
    }

    public static void TryActivate()
    {
    }

    public static void RewardsBoxClicked()
    {
    }

    public static void CheckIfFieldIsFull()
    {
    }

    public static void FieldCellFreed()
    {
    }
}
