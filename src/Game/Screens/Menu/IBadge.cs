namespace Kestova.Game.Screens;

/// <summary>An event's badge beside the village, built by its feature.</summary>
public interface IBadge
{
    void SetVisible(bool isVisible);

    BadgesType GetID();

    Node GetTransform();

    /// <summary>Distinguishes badges of the same type, for example by an offer's name.</summary>
    string GetAdditionalData();
}

/// <summary>Where features put their badges.</summary>
public interface IBadgeVisibilityControl
{
    void SetupBadgeOrder(IBadge badge, BadgesSide side);

    void HideBadge(BadgesType type, string? additionalData);
}

public enum BadgesSide
{
    Left,
    Right,
}

public enum BadgesType
{
    SpecialOffer1,
    SpecialOffer2,
    TowerOfFortune,
    Activity,
    Offerwall,
    CrossPromo,
    Album,
    badge_thanksgiving_offer,
    badge_black_friday_offer,
    badge_cyber_monday_offer,
    badge_new_year_common_offer,
    badge_new_year_super_offer,
    badge_valentine_common_offer,
    badge_valentine_super_offer,
    badge_ss_common_offer,
    badge_ss_super_offer,
    badge_shamrock_common_offer,
    badge_shamrock_super_offer,
    badge_earth_common_offer,
    badge_earth_super_offer,
    badge_mother_common_offer,
    badge_mother_super_offer,
    live_ops_offer,
    piggy_bank,
    daily_challenge,
    lucky_wheel,
    tapjoy_offerwall_badge,
    almedia,
    royal_ws,
    MergeTreasures,
}
