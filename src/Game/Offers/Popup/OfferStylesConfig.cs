/*
 * Ties each style id to its data rules, its look, the builder of its popup and, for some, a
 * condition for showing it. The pool looks styles up with TryGetTemplate and leaves out offers
 * whose id or data fails. OfferPopupController asks CanBeDisplayed just before it opens an offer,
 * then calls Build. The other lookups rely on the pool's filter and throw for an unknown id.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Ads;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>A form in which offers can be shown.</summary>
/// <param name="displayCondition">Whether it makes sense for this player now; null for always.</param>
public sealed record StyleTemplate(
    string styleId, OfferStyleRules Rules, OfferLook Look, Func<OfferScene, OfferViewBase> Build, Predicate<Offer>? displayCondition = null);

/// <summary>The styles that offers may name.</summary>
public static class OfferStylesConfig
{
    /// <summary>
    /// Ids must differ, since both lookups stop at the first match. The conditions run at each
    /// question, not at the start: once IAPNoAdsManager.IsPurchased() is true, "no_ads_v1" is
    /// refused though its offer is still in the pool.
    /// </summary>
    static readonly StyleTemplate[] styleTemplates =
    [
        new("big_art_v1", OfferViewBigArt.Rules, OfferLook.Basket, static scene => new OfferViewBigArt(scene)),
        new("big_art_v2", OfferViewBigArt.Rules, OfferLook.Treasure, static scene => new OfferViewBigArtV2(scene)),
        new(AIOfferConfig.STYLE_ID, OfferViewBigArt.Rules, OfferLook.Painter, static scene => new OfferViewAIOffer(scene)),
        new("double_v1", OfferViewDouble.Rules, OfferLook.Bakery, static scene => new OfferViewDouble(scene)),
        new("double_v2", OfferViewDoubleV2.Rules, OfferLook.Garden, static scene => new OfferViewDoubleV2(scene)),
        new("triple_v1", OfferViewTripleV1.Rules, OfferLook.Market, static scene => new OfferViewTripleV1(scene)),
        new("free_locked_v1", OfferViewFreeLocked.Rules, OfferLook.Present, static scene => new OfferViewFreeLocked(scene)),
        new("no_ads_v1", OfferViewNoAds.Rules, OfferLook.Quiet, static scene => new OfferViewNoAds(scene),
            static _ => !IAPNoAdsManager.IsPurchased()),
        new(OfferViewOfferwall.STYLE_ID, OfferViewOfferwall.Rules, OfferLook.Errands, static scene => new OfferViewOfferwall(scene),
            static _ => OfferwallManager.GetAvailable(OfferwallManager.Placement.offerwall_offer)),
        new("out_of_tokens_v1", OfferViewOutOfTokens.Rules, OfferLook.Fair, static scene => new OfferViewOutOfTokens(scene)),
        new("endless_v1", OfferViewEndless.Rules, OfferLook.Ford, static scene => new OfferViewEndless(scene)),
        new(WelcomeOfferRules.StyleId, WelcomeOfferRules.Rules, OfferLook.Welcome, static scene => new OfferViewWelcomeV1(scene),
            WelcomeOfferRules.CanDisplay),
        new("debug", OfferViewPopupDebug.Rules, OfferLook.Present, static scene => new OfferViewPopupDebug(scene)),
    ];

    /// <summary>
    /// Compares exactly, so "Big_Art_V1" finds nothing and gives false with a null template.
    /// </summary>
    public static bool TryGetTemplate(string styleId, [NotNullWhen(true)] out StyleTemplate? template) =>
        (template = Array.Find(styleTemplates, style => style.styleId == styleId)) is not null;

    /// <summary>
    /// A style without a condition yields null here, which counts as true.
    /// </summary>
    public static bool CanBeDisplayed(Offer offer) => TemplateOf(offer).displayCondition?.Invoke(offer) ?? true;

    /// <summary>The pool holds no offer without a style.</summary>
    public static StyleTemplate TemplateOf(Offer offer) => styleTemplates.First(style => style.styleId == offer.styleId);

    /// <summary>
    /// The popup's base class applies an offer's own colours to a copy of this look, so the shared
    /// entry stays unchanged.
    /// </summary>
    public static OfferLook LookOf(Offer offer) => TemplateOf(offer).Look;
}
