/*
 * Shows the bundles on sale, in the order that a remote sequence gives, as cards in a section of
 * the shop. OnSale joins the sequence, the bundle config and the registered store products, and
 * FillOrders rebuilds all cards from the result. The list starts collapsed each time it is enabled
 * or the shop is shown; the "more" button expands it, and a one-time purchase refills it without
 * collapsing it. AddTo registers one view, or two with separate size limits when the shop has
 * tabs.
 */
using System.Numerics;
using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>The shop's list of bundles. It shows the first few, and the rest when the player asks for more.</summary>
/// <param name="remoteKeyCollapsed">The remote value with the number of bundles that are shown at first.</param>
public sealed class UIPackedShopOffers(string remoteKeyCollapsed) : ShopSectionView
{
    /// <summary>
    /// The third added card, for example, waits 0.2 seconds and is at full size after 0.5.
    /// </summary>
    const float AppearSeconds = 0.3f, AppearStagger = 0.1f;

    bool isExpanded;

    /// <summary>The shop is open, but the player hasn't been on the page of this list yet.</summary>
    bool isUnseen;

    public override bool IsAvailable => !Shop.IsEarthquakeShop && (HasOfferwall || OnSale().Any());

    static bool HasOfferwall => OfferwallManager.GetAvailable(UIPackedShopOfferOfferwall.Placement);

    /// <summary>
    /// At least one bundle is shown, so a remote 0 gives 1. The upper bound keeps the cast to int
    /// from overflowing.
    /// </summary>
    int CollapsedSize => (int)Math.Clamp(FlexValues.GetLong(remoteKeyCollapsed), 1, int.MaxValue);

    /// <summary>
    /// The store ids in the config's iap fields must be among these, or OnSale finds no product and
    /// leaves the bundle out.
    /// </summary>
    public static List<Product> GenerateProducts()
    {
        string[] ids = ["shop_offer_starter_1", .. Enumerable.Range(1, 6).Select(static number => $"shop_offer_{number}"), .. OfferGoods.PriceTiers];
        return [.. ids.Select(static id => new IAPPackedShopOffer(id))];
    }

    public static void AddTo(ShopInstantiator shop)
    {
        const string key = "packaged_shop_offers_collapsed_amount";
        var hasTabs = UIShopTabs.AvailableInRemoteConfig;
        shop.AddSection(ShopPlace.Offers, () => new UIPackedShopOffers(hasTabs ? key + "_right_tab" : key));
        if (hasTabs) shop.AddSection(ShopPlace.CurrencyOffers, static () => new UIPackedShopOffers(key + "_left_tab"));
    }

    public override void OnShopShow()
    {
        isUnseen = true;
        // A view that isn't running yet is filled by Enabled later, and isUnseen stays set until
        // then.
        if (IsRunning) ShowCollapsed();
    }

    public override void OnShopHide() => isUnseen = false;

    protected override void Enabled() => ShowCollapsed();

    /// <summary>
    /// Runs lazily, so IsAvailable stops at the first bundle that can be sold. An id that appears
    /// twice in the sequence is returned twice.
    /// </summary>
    static IEnumerable<(PackedShopOffer Bundle, IAPPackedShopOffer Product)> OnSale()
    {
        var bundles = FlexValues.GetObject<PackedShopOfferConfig>("packed_shop_offers_config")?.offers ?? [];
        foreach (var id in FlexValues.GetString("packaged_shop_offers_sequence").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var bundle = Array.Find(bundles, bundle => bundle.id == id);
            // Comparing with false lets an id without a bundle through, so that it reaches the
            // error log below; a bundle that is already bought is skipped silently.
            if (bundle?.IsAvailable() is false) continue;
            var product = Purchaser.GetProducts().OfType<IAPPackedShopOffer>().FirstOrDefault(product => product.storeProductId == bundle?.iap);
            if (product is not null) yield return (bundle!, product);
            else if (bundle is null) Log.Error(new InfoException($"[UIPackedShopOffers] Offer not found: {id}"));
            else Log.Error(new InfoException($"[UIPackedShopOffers] IAP not found: {bundle.iap}"));
        }
    }

    void ShowCollapsed()
    {
        isExpanded = false;
        FillOrders();
        // Sent only for the first filling after the shop is shown, since the flag is cleared right
        // after.
        if (isUnseen && HasOfferwall) EventOfferwallSeen.Send(UIPackedShopOfferOfferwall.Placement.ToString());
        isUnseen = false;
    }

    /// <returns>The cards of the bundles.</returns>
    List<Node> FillOrders()
    {
        Node.Clear();
        Node.Add(ShopParts.Header(MergeLocalization.Localized("shop_offer_header"), OfferTheme.Premium.Ribbon));
        if (HasOfferwall) AddCard(UIPackedShopOfferOfferwall.Build());
        // Listed once, so that the count and the cards come from the same pass and each missing
        // offer is logged once per filling.
        var onSale = OnSale().ToList();
        var cards = onSale.Take(isExpanded ? onSale.Count : CollapsedSize)
            .Select(entry => UIPackedShopOffer.Build(entry.Bundle, entry.Product, () => OnPurchased(entry.Bundle))).ToList();
        cards.ForEach(AddCard);
        // With 5 bundles on sale and a limit of 3 there are 3 cards and the button; once expanded,
        // 5 of 5 are shown and it goes away.
        if (cards.Count < onSale.Count)
        {
            Node.Add(Buttons.Text(MergeLocalization.Localized("shop_offer_button_more"), Surfaces.Other, Layout.Size(560, 110), OnClickedMore));
        }

        return cards;
    }

    /// <summary>Lines a card up with the goods of the other sections, clear of the scroll bar.</summary>
    void AddCard(Node card)
    {
        card.Layout = Layout.Top(card.Layout.SizeDelta.Y, ShopParts.Margin);
        Node.Add(card);
    }

    void OnClickedMore()
    {
        isExpanded = true;
        // The cards that were visible before the click are skipped, so only the new ones pop up.
        // The offerwall's card isn't in the returned list and doesn't shift the count.
        foreach (var (index, card) in FillOrders().Skip(CollapsedSize).Index())
        {
            // Set before the sequence starts, so a card stays invisible while it waits for its
            // turn.
            card.Scale = default;
            new Sequence(card).Wait(index * AppearStagger).Append(card.ScaleTo(Vector2.One, AppearSeconds).Ease(Ease.OutBack));
        }
    }

    void OnPurchased(PackedShopOffer bundle)
    {
        // Buying a repeatable bundle changes nothing in the list, and the view may be gone by the
        // time the store answers.
        if (!bundle.oneTime || !Node.Exists) return;
        SoundController.PlaySound(Tracks.CurrencyChanged);
        FillOrders();
        // The last bundle may just have been sold, which can make the whole section unavailable.
        UpdateVisibility();
    }
}
