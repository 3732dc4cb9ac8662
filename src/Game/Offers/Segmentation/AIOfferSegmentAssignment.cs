using Kestova.Purchasing;
using Placements = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string,
    System.Collections.Generic.Dictionary<string, Kestova.Game.Offers.AIOfferSegmentOfferSlotData?>?>?>;

namespace Kestova.Game.Offers;

/// <summary>The player's segment, and what it changes.</summary>
/// <param name="placements">By offer group, offer and slot.</param>
public sealed record AIOfferSegmentAssignment(string batchId, string segmentId, Placements? placements)
{
    public AIOfferSegmentOfferSlotData? FindPatch(Offer offer, Slot slot) =>
        placements?.GetValueOrDefault(offer.groupId ?? "")?.GetValueOrDefault(offer.id)?.GetValueOrDefault(slot.id);
}

/// <summary>The price and the goods that a slot has in a segment.</summary>
public sealed class AIOfferSegmentOfferSlotData
{
    public string? iap;
    public int discount;
    public LotUnitData[]? items;

    /// <summary>It keeps the slot's id, and with that its purchase counter.</summary>
    public Slot BuildEffectiveSlot(Slot poolSlot) => new()
    {
        id = poolSlot.id,
        iap = iap ?? "",
        discount = discount >= 1 ? discount : null,
        limit = poolSlot.limit,
        lockedBy = poolSlot.lockedBy,
        items = items,
    };
}

/// <summary>The server's answer.</summary>
public sealed class AIOfferSegmentationResponse
{
    public bool enabled;
    public string? batch_id, segment_id;
    public Placements? placements;

    public bool IsValid() => !enabled || (batch_id is { Length: > 0 } && segment_id is { Length: > 0 });

    public AIOfferSegmentAssignment? ToAssignment() => enabled ? new(batch_id!, segment_id!, placements) : null;
}

/// <summary>Holds the assignment in force.</summary>
public sealed class AIOfferAssignmentSource
{
    public event Action? onChanged;

    public AIOfferSegmentAssignment? Current { get; private set; }

    public void Set(AIOfferSegmentAssignment? assignment)
    {
        Current = assignment;
        onChanged.Raise();
    }
}
