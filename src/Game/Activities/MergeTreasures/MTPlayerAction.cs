using System.Numerics;

namespace Kestova.Game.Activities;

/// <summary>Something the player has done that may bring tickets for the merge treasures.</summary>
/// <param name="itemPosition">Where on the screen it happened.</param>
/// <param name="delay">Seconds until the tickets fly from there.</param>
public readonly record struct MTPlayerAction(MTPlayerActionType type, int coinsSpent, int gemsSpent, int energySpent, Vector2 itemPosition, float delay)
{
    /// <summary>A merge of two items of that order.</summary>
    public MTPlayerAction(int tier) : this(MTPlayerActionType.Merge, 0, 0, 0, 0) => itemTier = tier;

    /// <summary>It happened where the player's finger is.</summary>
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
