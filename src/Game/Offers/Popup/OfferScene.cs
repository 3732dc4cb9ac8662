using Kestova.Game.Board;

namespace Kestova.Game.Offers;

/// <summary>What the popup of any style is given: its offer, and what it may ask of the game.</summary>
public sealed record OfferScene(TriggeredOfferData Data)
{
    /// <summary>Takes the slot's index.</summary>
    public required Action<int> Buy { get; init; }

    public required Action AttemptClose { get; init; }
    public required Action LeaveForOfferwall { get; init; }
    public required Action<ItemData> ShowInfo { get; init; }

    /// <summary>Whether the rewards of a purchase are in front of the popup.</summary>
    public required Func<bool> IsCovered { get; init; }
}
