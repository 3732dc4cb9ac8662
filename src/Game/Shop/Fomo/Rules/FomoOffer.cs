namespace Kestova.Game.Shop;

/// <summary>One screen of slots that is shown when the player is short of something.</summary>
public sealed class FomoOffer
{
    const string SlotPrefix = "slot: ", Separator = "separator";

    readonly FomoCooldown lastTrigger;

    public FomoOffer(Config config, IReadOnlyList<FomoSlot> slotsPool)
    {
        this.config = config;
        lastTrigger = new("FomoOffer.lastTriggerDateTime" + id);
        var entries = config.layout is [_, ..] layout ? layout : (config.slots ?? []).Select(static slot => SlotPrefix + slot);
        layoutItems = [.. entries.Select(entry => Resolve(entry, slotsPool)).OfType<FomoLayoutItem>()];
        slotItems = [.. layoutItems.Select(static item => item.slotData).OfType<FomoSlot>()];
    }

    public Config config { get; }

    public string id => config.offer_id;

    public FomoLayoutItem[] layoutItems { get; }

    public FomoSlot[] slotItems { get; }

    /// <summary>Only an offer that asks before it closes has a cooldown of its own.</summary>
    public bool eligible => !config.fomo_popup || lastTrigger.IsOver(config.fomo_offer_cooldown);

    public void Trigger() => lastTrigger.Start();

    public bool HaveAllSlotsBeenPurchased(string groupId) =>
        slotItems.All(slot => FomoTriggerGroupPurchaseManager.CurrentPurchaseLimit(groupId, id, slot.id) >= slot.config.slot_purchase_limit);

    public FomoOfferPurchaseLimit GetPurchaseLimit(string groupId) => new(
        slotItems.Sum(static slot => slot.config.slot_purchase_limit),
        slotItems.SumUpToLimit(slot => FomoTriggerGroupPurchaseManager.CurrentPurchaseLimit(groupId, id, slot.id)));

    static FomoLayoutItem? Resolve(string entry, IReadOnlyList<FomoSlot> slotsPool)
    {
        if (entry == Separator) return new(null);
        var slotId = entry.StartsWith(SlotPrefix, StringComparison.Ordinal) ? entry[SlotPrefix.Length..] : null;
        if (slotsPool.LastOrDefault(slot => slot.id == slotId) is { } found) return new(found);
        Log.Error(new InfoException(slotId is null ? $"FOMO Layout item not fount. Id: {entry}" : $"Slot not found. Id: {slotId}"));
        return null;
    }

    /// <param name="layout">Entries "slot: " with an id, and "separator". Without any, <paramref name="slots"/> holds.</param>
    /// <param name="priority">The smaller comes first.</param>
    /// <param name="fomo_popup">Whether closing it asks for a confirmation.</param>
    /// <param name="fomo_offer_cooldown">In minutes.</param>
    public sealed record Config(
        string offer_id = "", string[]? layout = null, string[]? slots = null, int priority = 0, bool fomo_popup = false,
        int fomo_offer_cooldown = 0, string loc_string_header = "", string loc_string_description = "", string badge_id = "",
        string offer_preroll_id = "");
}

/// <param name="slotData">Null for a separator.</param>
public sealed record FomoLayoutItem(FomoSlot? slotData);

public readonly record struct FomoOfferPurchaseLimit(int maxValue, int current)
{
    public int Left => Math.Max(0, maxValue - current);
}
