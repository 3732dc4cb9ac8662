/*
 * Registers a window for each campaign offer that names one, and keeps at most one badge on screen
 * for each badge type. Init collects the offers from FomoOffersManager.Groups and subscribes to
 * chain moves and to the app's triggers, both of which lead to UpdateBadges. That method first
 * hides badges whose offers are no longer on sale and then creates those that may be shown.
 * Tapping a badge asks the manager for an offer from its group alone.
 */
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using static Kestova.Game.Ui.ModalWindowsTriggerType;

namespace Kestova.Game.Shop;

/// <summary>Announces the offers of campaigns: by a window that opens by itself, and by a badge for as long as they are on sale.</summary>
/// <param name="campaignEnded">Called when a badge's time is up.</param>
sealed class FomoBadgePrerollInitializer(IBadgeVisibilityControl column, Action<FomoTriggerGroup> campaignEnded)
{
    readonly List<Announced> announced = [];
    readonly Dictionary<BadgesType, (Announced Entry, OfferBadge Badge)> badges = [];

    public void Init()
    {
        foreach (var group in FomoOffersManager.Groups)
        {
            group.ChainChanged += () => UpdateBadges(moved: group);
            // A group's list may name an offer twice, which would otherwise register its window
            // twice.
            foreach (var offer in group.Offers.Distinct()) Announce(group, offer);
        }

        ModalWindowsPriorityManager.onTriggerReceived += trigger =>
        {
            if (trigger is AppStart or LevelComplete or EnteredHomeTab) UpdateBadges();
        };
    }

    /// <param name="moved">A group whose next offer gets its badge at once, whatever cooldown its last purchase has started.</param>
    public void UpdateBadges(FomoTriggerGroup? moved = null)
    {
        // Removal comes first because it frees the type: the next offer of a chain may use the
        // same badge as the one just bought out. The loop runs over a copy, since Remove changes
        // the dictionary.
        foreach (var (type, (entry, _)) in badges.ToList())
        {
            if (!entry.Group.IsOnSale(entry.Offer)) Remove(type);
        }

        foreach (var entry in announced)
        {
            // When several offers share a type, the first announced one that may be shown holds
            // it.
            if (badges.ContainsKey(entry.Type)) continue;
            if (entry.Group == moved ? moved.IsOnSale(entry.Offer) : FomoOffersManager.CanShow(entry.Group, entry.Offer)) CreateBadge(entry);
        }
    }

    static T? Resolve<T>(string id, string alias, T aliased, string complaint) where T : struct, Enum
    {
        if (Enum.TryParse<T>(id, out var value)) return value;
        if (id == alias) return aliased;
        Log.Error(new InfoException(complaint + id));
        return null;
    }

    void Announce(FomoTriggerGroup group, FomoOffer offer)
    {
        var (prerollId, badgeId) = (offer.config.offer_preroll_id, offer.config.badge_id);
        // Without a window there is no badge either, even if the offer names one.
        if (string.IsNullOrEmpty(prerollId)) return;
        if (Resolve(prerollId, "album_offer_active", ModalWindows.AlbumOffer, "Unknown type of window ") is not { } window) return;
        ModalWindowsPriorityManager.AddListener(new FomoPriorityWindow(window, group, offer), AppStart, LevelComplete, EnteredHomeTab);
        if (string.IsNullOrEmpty(badgeId)) return;
        if (Resolve(badgeId, "badge_album_offer_active", BadgesType.Album, "Unknown type of badge ") is not { } type) return;
        announced.Add(new(type, group, offer));
    }

    void CreateBadge(Announced entry)
    {
        var (type, group, offer) = entry;
        // The first slot's look gives the picture; an offer without slots, or a look without a
        // picture, falls back to the basic theme.
        var picture = offer.slotItems.Select(static slot => FomoSlotLook.Of(slot.styleType)?.Picture).FirstOrDefault() ?? OfferTheme.Basic.Picture;
        // The group's End can't be null here: CanShow requires a running campaign, and a moved
        // chain has an offer on sale only if its end is known.
        var badge = new OfferBadge(
            column, type, picture, () => group.End!.Value - Stage.Current.Clock.UtcNow, () => FomoOffersManager.TriggerFomoOffer(null, group), End);
        // Entered before Show, so that Remove can find the badge from the moment it is visible.
        badges[type] = (entry, badge);
        badge.Show(hasNews: true);

        void End()
        {
            Remove(type);
            campaignEnded(group);
        }
    }

    void Remove(BadgesType type)
    {
        if (badges.Remove(type, out var shown)) shown.Badge.Hide();
    }

    sealed record Announced(BadgesType Type, FomoTriggerGroup Group, FomoOffer Offer);
}
