using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>What the reports say about an offer that is up, and about what the player has done with it.</summary>
public sealed class TriggeredOfferAnalyticData(Offer offer, string triggerType, string triggerGroupId)
{
    public string triggerType { get; } = triggerType;
    public string triggerGroupId { get; } = triggerGroupId;

    /// <summary>The slot whose store purchase was begun last since the popup opened.</summary>
    public string lastClickedSlot { get; set; } = "";

    /// <summary>How the popup came to open.</summary>
    public string lastClickedTrigger { get; set; } = "";

    public string aiImageId { get; set; } = "";

    public TriggeredOfferReport ToReport() => new(triggerType, offer.id)
    {
        SlotIds = string.Join(',', offer.slots.Select(static slot => slot.id)),
        StoreProductIds = string.Join(',', offer.slots.Select(static slot => slot.iap)),
        LastClickedSlot = lastClickedSlot,
        Fomo = offer.fomoPopupEnabled.ToString(),
        OfferGroupId = offer.groupId ?? "",
        Rewards = BuildRewardsString(offer.slots),
        AiImageId = aiImageId,
    };

    /// <summary>The parameters that go with the purchase of a slot.</summary>
    public Dictionary<string, object> DescribePurchase(Slot slot)
    {
        var parameters = new Dictionary<string, object>
        {
            // The reports have always had the trigger's type under this name.
            ["trigger_group_id"] = triggerType,
            ["fomo"] = offer.fomoPopupEnabled.ToString(),
            ["rewards"] = BuildRewardsString([slot]),
            ["lot_name"] = offer.id,
            ["lot_type"] = offer.groupId ?? "",
        };
        var imageId = AIOfferDownloadScheduler.ImageIdOf(offer) is { Length: > 0 } current ? current : aiImageId;
        if (imageId.Length > 0) parameters["ai_image_id"] = imageId;
        AIOfferAnalyticsEnricher.AppendSegmentFields(parameters);
        return parameters;
    }

    static string BuildRewardsString(IEnumerable<Slot> slots) => string.Join(';', slots.SelectMany(static slot => slot.GetUnits())
        .Where(static unit => unit is LotUnitGems or LotUnitEnergy or LotUnitCoins).Select(static unit => $"{unit.id}:{unit.value}"));
}

public static class AIOfferAnalyticsEnricher
{
    const int LongestValue = 100;

    /// <summary>Adds the player's segment, unless the segmentation is off.</summary>
    public static void AppendSegmentFields(Dictionary<string, object> parameters)
    {
        if (AIOfferSegmentationInitializer.AssignmentSource is not { } source) return;
        parameters["segment_id"] = Cut(source.Current?.segmentId, "no_assignment");
        parameters["batch_id"] = Cut(source.Current?.batchId, "none");
    }

    static string Cut(string? text, string otherwise) => string.IsNullOrEmpty(text) ? otherwise : text[..Math.Min(text.Length, LongestValue)];
}
