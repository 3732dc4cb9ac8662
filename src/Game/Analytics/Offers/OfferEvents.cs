/*
 * Builds the reports on shop bundles, special offers, cross promotion and the double-for-gems
 * offer. The static classes hand their event to Analytics themselves, either finished or as a
 * function that builds it, while EventShopOfferPurchase is only the event and has to be sent by
 * whoever creates it. Flags and enum values are turned into text first.
 */
namespace Kestova.Analytics;

/// <summary>Reports that a bundle of the shop was bought.</summary>
public sealed class EventShopOfferPurchase : AnalyticsEvent
{
    public EventShopOfferPurchase(string offerId, string offerName) : base("shop_offer_purchase") =>
        (data["offer_id"], data["offer_name"]) = (offerId, offerName);
}

public static class EventSpecialOfferOpen
{
    /// <param name="holidayVariants">For an offer that belongs to a side job or workshop: the holiday jobs in progress.</param>
    public static void Send(string source, string offerName, string iapName, IEnumerable<string>? holidayVariants = null) =>
        Analytics.SendEvent(new("special_offer_open")
        {
            data = { ["source"] = source, ["offer_id"] = iapName, ["offer_name"] = offerName, ["activity_variant"] = Join(holidayVariants) },
        });

    /// <summary>
    /// Puts the space before the comma: "a" and "b" give "a ,b". Null gives empty text, so
    /// activity_variant is present in either case.
    /// </summary>
    internal static string Join(IEnumerable<string>? variants) => string.Join(" ,", variants ?? []);
}

public static class EventSpecialOfferPurchase
{
    /// <inheritdoc cref="EventSpecialOfferOpen.Send"/>
    public static void Send(string iapName, string offerName, IEnumerable<string>? holidayVariants = null) =>
        Analytics.Report(() => new("special_offer_purchase")
        {
            data = { ["offer_id"] = iapName, ["offer_name"] = offerName, ["activity_variant"] = EventSpecialOfferOpen.Join(holidayVariants) },
        });
}

public static class EventCrossPromoOffer
{
    /// <summary>
    /// The member names are sent as spelled here, so renaming one changes the reported value.
    /// </summary>
    public enum ReactionType
    {
        Unknown,
        fail,
        success,
    }

    public static void Send(string placement, string popupType, ReactionType reaction, bool isOtherGameInstalled) =>
        Analytics.SendEvent(new("cross_promo_offer")
        {
            data =
            {
                ["placement"] = placement,
                ["popup_type"] = popupType,
                ["reaction_type"] = reaction.ToString(),
                ["pebblewick_existed"] = isOtherGameInstalled.ToString(),
            },
        });
}

/// <summary>
/// Sent by name as the source, in the same way as ReactionType.
/// </summary>
public enum EnumDoubleForGemsOfferSource
{
    finish_level,
    chest_claim,
}

public static class EventDoubleForGemsOffer
{
    public static void Send(bool conversion, EnumDoubleForGemsOfferSource source) =>
        Analytics.Report(() => new("double_for_gems_offer")
        {
            data = { ["conversion"] = conversion.ToString(), ["source"] = source.ToString() },
        });
}
