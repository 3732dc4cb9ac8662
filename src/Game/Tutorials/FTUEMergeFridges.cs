using Kestova.Game.Board;

namespace Kestova.Game.Tutorials;

/// <summary>Explains that two empty fridges make a better one. Without it, players try that themselves.</summary>
public static class FTUEMergeFridges
{
    public static bool NotCompleted => false;

    public static void TryCallTrigger(Item item, Item? second)
    {
    }

    public static void CheckAfterMerge()
    {
    }
}

/// <summary>The same as soon as there are two fridges, empty or not.</summary>
public static class FTUEMergeFridgesV2
{
    public static bool NotCompleted => false;

    public static void TryCallTrigger(Item item, Item? second)
    {
    }

    public static void TryComplete(ItemContainer container)
    {
    }
}
