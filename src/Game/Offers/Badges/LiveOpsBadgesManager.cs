using Kestova.Ads;
using Kestova.Game.Screens;

namespace Kestova.Game.Offers;

/// <summary>Keeps a badge beside the village for each offer that is up and wants one.</summary>
public sealed class LiveOpsBadgesManager(MainMenuBadgesManager mainMenuBadgesManager)
{
    const BadgesSide badgesSide = BadgesSide.Left;

    readonly Dictionary<string, OfferBadgeView> badgeByOfferId = [];

    public event Action<Offer>? onBadgeClicked;

    /// <summary>Raised when the time of a badge is up.</summary>
    public event Action? offersUpdateRequested;

    public void UpdateBadges(IReadOnlyList<TriggeredOfferData> offers)
    {
        var wanted = offers.Where(static data => HasBadge(data.offer)).ToList();
        foreach (var id in badgeByOfferId.Keys.Except(wanted.Select(static data => data.offer.id)).ToArray())
        {
            mainMenuBadgesManager.HideBadge(BadgesType.live_ops_offer, id);
            badgeByOfferId[id].Hide();
            badgeByOfferId.Remove(id);
        }

        foreach (var data in wanted)
        {
            if (!badgeByOfferId.TryGetValue(data.offer.id, out var badge))
            {
                badge =
                    badgeByOfferId[data.offer.id] = new(data.offer, () => onBadgeClicked.Raise(data.offer), () => offersUpdateRequested.Raise());
                mainMenuBadgesManager.SetupBadgeOrder(badge, badgesSide);
            }

            badge.CountTo(data.HasEnd ? data.expireTimeUtc : null);
        }
    }

    /// <summary>The offerwall's badge opens the wall itself, so it doesn't need the offer's popup.</summary>
    static bool HasBadge(Offer offer) => offer.badgeEnabled
        && (OfferViewOfferwall.IsAbout(offer) ? OfferwallManager.GetAvailable(OfferwallManager.Placement.badge) : OfferStylesConfig.CanBeDisplayed(offer));
}
