using System.Text.Json.Serialization;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>One entry of the remote pool: a popup of some style with the slots that it sells.</summary>
public sealed class Offer
{
    const int Unlimited = -1;

    public string id = "";

    /// <summary>Of the offers with a badge that share a group, only one is up at a time.</summary>
    public string? groupId;

    public string styleId = "";

    /// <summary>Brings pictures that replace those of the style.</summary>
    public string? remoteAssetPackId;

    /// <summary>What each place in these three lists means is up to the style.</summary>
    public bool[]? optionalElements;

    public string[]? colors;
    public string[]? localisation;
    public bool badgeEnabled;

    /// <summary>Whether closing it asks first.</summary>
    public bool fomoPopupEnabled;

    /// <summary>Whether one purchase of any slot completes it.</summary>
    public bool chooseOne;

    public OfferFontStyle? headerFontStyle;
    public Slot[] slots = [];
    public BadgeVisualsData badgeVisuals;

    /// <summary>How many minutes it stays up: -1 for as long as its schedule allows, 0 until it is closed.</summary>
    public int durationM;

    [JsonIgnore] public TimeSpan duration => durationM == Unlimited ? TimeSpan.MaxValue : TimeSpan.FromMinutes(durationM);
    [JsonIgnore] public bool hasDuration => durationM != 0;
    [JsonIgnore] public bool hasAvailableSlots => slots.Any(static slot => slot.isWithinPurchaseLimit);
    [JsonIgnore]
    public bool hasAvailableFreeSlots =>
        slots.Any(static slot => slot is { pricingType: PricingType.Free, isWithinPurchaseLimit: true });
    [JsonIgnore] public int purchaseCounter => slots.SumUpToLimit(static slot => slot.purchaseCounter);
    [JsonIgnore] public bool IsFullyPurchased => (chooseOne && purchaseCounter > 0) || (slots.Length > 0 && !hasAvailableSlots);

    /// <summary>A slot is locked until every slot that could unlock it has been bought.</summary>
    public bool IsSlotLocked(int slotIndex) =>
        slots.Any(other => slots[slotIndex].CouldBeUnlockedWithSlot(other) && other.purchaseCounter == 0);

    public bool IsOptionalOn(int element) => optionalElements?.ElementAtOrDefault(element) is true;

    public void Reset()
    {
        foreach (var slot in slots) slot.ResetPurchaseCounter();
    }
}

/// <summary>How an offer changes the look of its badge.</summary>
public struct BadgeVisualsData
{
    /// <summary>A label across the badge needs both a style and a text.</summary>
    [JsonPropertyName("l_font")] public OfferFontStyle? customLabelFontStyle;

    [JsonPropertyName("l_loc")] public string? customLabelLocKey;
    [JsonPropertyName("t_c_out")] public string? timerOutlineColor;

    /// <summary>The key of a text that stands in place of the countdown.</summary>
    [JsonPropertyName("text_timer_place")] public string? timerSlotLocKey;
}
