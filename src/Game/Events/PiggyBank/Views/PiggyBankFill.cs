using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>How full a piggy bank is, as its views show it.</summary>
/// <param name="Milestone">The least gold that can be bought.</param>
public sealed record PiggyBankFill(int Gold, int Milestone, int Capacity, RewardType Currency)
{
    internal const string Empty = "piggy bank", Full = "piggy bank full";

    public bool CanPurchase => Gold >= Milestone;

    public bool IsFull => Gold >= Capacity;

    /// <summary>The next mark to reach.</summary>
    public int Target => CanPurchase ? Capacity : Milestone;

    internal Sprite Pig => Stage.Current.Pictures[IsFull ? Full : Empty];

    /// <summary>The name of the currency's picture.</summary>
    internal string Icon => Currency is RewardType.Energy ? "energy" : "💎";

    /// <summary>The same as markup that follows a number.</summary>
    internal string IconTag => $" <sprite name=\"{Icon}\">";
}
