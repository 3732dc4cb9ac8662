using Kestova.Game.Values;

namespace Kestova.Ads;

/// <summary>Where our other game is advertised, and the page that a tap leads to.</summary>
public sealed record CrossPromoConfig(string cross_promo_url = "", List<CrossPromoPlacements>? placements = null)
{
    public static CrossPromoConfig Load() => FlexValues.GetObject<CrossPromoConfig>("cross_promo_config") ?? new();
}

/// <param name="level_to">The last level at which it is active.</param>
/// <param name="cross_promo_popup_type">"Basic" shows a popup before the page.</param>
/// <param name="show_cooldown">The hours for which it rests after it was shown.</param>
public sealed record CrossPromoPlacements(
    string placement_id = "", int level_from = 0, int level_to = 0, string cross_promo_popup_type = "", float show_cooldown = 0);

public static class CrossPromoPlacementsIDs
{
    public const string BADGE = "badge", BANNER_SEASONS = "seasons_carousel_banner", DOG_EAR = "dogear_round", MAILBOX_LETTER = "mailbox_letter";
}

public static class CrossPromoPopupTypes
{
    public const string NONE = "None", BASIC = "Basic";
}
