using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>One kind of item that an order asks for, and how many of it the player holds.</summary>
public sealed class GoalTarget(ItemObject? item, int targetAmount)
{
    /// <summary>The sort weight of a fulfilled target, greater than that of any unfulfilled one.</summary>
    public const int FullWeight = 1000;

    public GoalTarget() : this(null, 0) { }

    public ItemObject? item = item;
    public int targetAmount = targetAmount;
    public int currentAmount;

    public int Weight => currentAmount < targetAmount ? currentAmount : FullWeight;

    /// <summary>A copy without progress; null when it names no item.</summary>
    public GoalTarget? Clone() => item is null ? null : new(item, targetAmount);
}
