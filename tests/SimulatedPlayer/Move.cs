using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.SimulatedPlayer;

/// <summary>Something that a player can do at the board.</summary>
public abstract record Move
{
    /// <summary>Drags an item onto one of its kind.</summary>
    public sealed record Merge(Item From, Item Into) : Move;

    /// <summary>Drags an item onto one that uses it up.</summary>
    public sealed record Feed(Item From, Item Into) : Move;

    /// <summary>Takes one thing out of a container.</summary>
    public sealed record TakeOut(Item Container) : Move;

    public sealed record OpenChest(ItemFiniteContainer Chest) : Move;

    /// <summary>Collects a currency item from the board.</summary>
    public sealed record Collect(ItemConsumable Item) : Move;

    public sealed record Sell(Item Item) : Move;

    /// <summary>Puts an item into the inventory.</summary>
    public sealed record Store(Item Item) : Move;

    /// <summary>Takes an item out of the inventory.</summary>
    public sealed record Fetch(UIInventoryItem Item) : Move;

    /// <summary>Buys another inventory slot.</summary>
    public sealed record BuySlot : Move;

    /// <summary>Takes the next item out of the box beside the board.</summary>
    public sealed record TakeReward : Move;

    /// <summary>Skips a container's cooldown for gems.</summary>
    public sealed record Recharge(ItemContainer Container) : Move;

    public sealed record HandOver(Goal Order) : Move;

    /// <summary>Claims the player's next level.</summary>
    public sealed record Rise : Move;
}
