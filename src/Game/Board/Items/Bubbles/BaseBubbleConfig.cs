using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>The chance that a merge leaves a bubble with a copy of its result, and the price of freeing it.</summary>
public abstract class BaseBubbleConfig
{
    /// <summary>Whether the bubble starts the tutorial about bubbles.</summary>
    public virtual bool isItFtue => false;

    /// <summary>Whether the bubble counts towards how many a field may hold.</summary>
    public virtual bool limitApplies => false;

    public virtual DiscountCost DCost => default;

    /// <summary>From 0 to 1.</summary>
    public abstract float Chance { get; }
}

/// <summary>The bubble of the tutorial: it always comes, and costs nothing.</summary>
public sealed class FTUEBubbleConfig : BaseBubbleConfig
{
    public override bool isItFtue => true;

    public override float Chance => 1;
}

/// <summary>No bubble at all.</summary>
public sealed class EmptyBubbleConfig : BaseBubbleConfig
{
    public override float Chance => 0;
}
