namespace Kestova.Game.Offers;

/// <summary>The welcome offer sells one of three packs with an energy generator, and then gives a bonus.</summary>
public static class WelcomeOfferRules
{
    public const string StyleId = "welcome_v1";
    public const int Bonus = 3;

    public static readonly OfferStyleRules Rules = new(Slots: Bonus + 1, Elements: 1, Texts: 3) { Particular = FindFault };

    /// <summary>It is for players without a generator. One who has just bought theirs here can still fetch the bonus.</summary>
    public static bool CanDisplay(Offer offer) => !AnalyticsEnergyGenerators.hasEnergyGenerators || offer.purchaseCounter > 0;

    /// <summary>Call it after a purchase from any offer. It is also what unlocks the bonus.</summary>
    public static void SellOutOtherChoices(Offer offer)
    {
        if (offer.styleId != StyleId) return;
        foreach (var slot in offer.slots[..Bonus].Where(static slot => slot.purchaseCounter == 0)) slot.OnPurchased();
    }

    static string? FindFault(Offer offer)
    {
        var bonus = offer.slots[Bonus];
        if (offer.chooseOne) return "chooseOne flag must be set to false";
        if (bonus.pricingType is not PricingType.Free) return $"bonus slot (index 3) must be Free pricing type, got {bonus.pricingType}";
        if (bonus.GetUnits().Count > 2) return $"bonus slot must have exactly 1 or 2 lots, found {bonus.GetUnits().Count}";
        if (Array.Find(offer.slots, static slot => slot.limit != 1) is { } repeated)
        {
            return $"all slots must have purchase limit of 1, found slot with limit {repeated.limit}";
        }

        return Array.Find(offer.slots[..Bonus], slot => !bonus.CouldBeUnlockedWithSlot(slot)) is { } apart
            ? $"slot {apart.id} cannot unlock free slot"
            : null;
    }
}
