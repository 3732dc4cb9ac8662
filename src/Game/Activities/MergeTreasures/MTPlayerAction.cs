using System.Numerics;

namespace Kestova.Game.Activities;

/// <summary>Something the player has done that may bring tickets for the merge treasures.</summary>
/// <param name="itemPosition">Where on the screen it happened.</param>
/// <param name="delay">Seconds until the tickets fly from there.</param>
public readonly record struct MTPlayerAction(MTPlayerActionType type, int coinsSpent, int gemsSpent, int energySpent, Vector2 itemPosition, float delay)
{
    /// <summary>Describes a merge of two items of the given tier.</summary>
    public MTPlayerAction(int tier) : this(MTPlayerActionType.Merge, 0, 0, 0, 0) => itemTier = tier;

    /// <summary>Describes an action at the pointer's position.</summary>
    public MTPlayerAction(MTPlayerActionType type, int coinsSpent, int gemsSpent, int energySpent, float delay)
        : this(type, coinsSpent, gemsSpent, energySpent, Stage.Current.Pointer.Position, delay) { }

    public int itemTier { get; init; }
}

public enum MTPlayerActionType
{
    Unknown,
    Merge,
    SpeedUp,
    BubbleBreak,
    ShopPurchase,
}
