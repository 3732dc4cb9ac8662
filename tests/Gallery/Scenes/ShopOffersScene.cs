/*
 * Supplies exhibits of special offers, shortage offers, an energy purchase, the shop's bundles and
 * pages of offer slots. Each one goes through Show, which starts the game at level 6 with shop
 * offers and a local offerwall, closes the popups, runs the given action and waits a second. The
 * actions reach the game's features through Parts. Bundles and slots are too many for one screen,
 * so Cover lays them out in two scaled columns on the overlay.
 */
using Kestova.Analytics;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>Special offers, shortage offers and the shop's bundles, with every style that remote values can name.</summary>
static class ShopOffersScene
{
    /// <summary>
    /// The slot styles are cut into pages of this size, so 30 styles would give three exhibits with
    /// 14, 14 and 2 cards.
    /// </summary>
    const int SlotsOnPage = 14;

    /// <summary>
    /// The slot pages come from the enum itself, so a new style gets its card without a change
    /// here. The range [1..] skips the style with the lowest value, and page numbers in the names
    /// start at 1.
    /// </summary>
    public static Exhibit[] Exhibits =>
    [
        Show("Special offer", static host => OpenSpecial(host, "premium")),
        Show("Special offer for a holiday", static host => OpenSpecial(host, "halloween")),
        Show("Short of gems", static _ => FomoOffersManager.TriggerCurrency(5, null, Sink)),
        Show("Short of energy", static _ =>
            FomoOffersManager.TriggerSideJobSpecialOffer(null, EnumNotEnoughTrigger.sj_not_enough_energy_to_speed_up_container)),
        Show("Leaving an offer", static host => new FomoPopup(static () => { }).OpenIn(Parts(host).Popups)),
        Show("Energy for money", static host => Parts(host).Get<EnergyFeature>().BuyPopup.Show()),
        Show("Bundles", ShowBundles),
        .. Enum.GetValues<FomoSlot.Style>()[1..].Chunk(SlotsOnPage)
            .Select(static (styles, page) => Show($"Offer slots {page + 1}", host => ShowSlots(host, styles))),
    ];

    static CurrencySinkDataContainer Sink =>
        new(EnumNotEnoughTrigger.not_enough_gems_speedup_container, EnumCurrencySink.GF_SpeedUpContainer, EnumCurrencySinkType.Shop);

    /// <summary>
    /// Needs a MainScene below the stage root, so it works only once the game is running; without
    /// one the access to parts throws.
    /// </summary>
    static MainSceneParts Parts(HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts;

    static Exhibit Show(string name, Action<HeadlessHost> open) =>
        Exhibit.InGame(name, new() { Level = 6, ShopOffers = true, Services = new() { Offerwall = new LocalOfferwall() } }, host =>
        {
            // Popups left from the start of the game would otherwise lie over the offer.
            host.ClosePopups();
            open(host);
            host.Wait(1);
        });

    static void OpenSpecial(HeadlessHost host, string style)
    {
        var config = new SpecialOfferCfg(
            "sample", "usd_9.99", style, [520], [[new("energy", 400), new("cc3", 1), new("rb2", 2), new("coins", 1500)]], duration: 24);
        // The product is looked up by the purchase id in the config, here "usd_9.99". First throws
        // if no special product has that id, so the two must be changed together.
        var offer = new SpecialOffer(config, SpecialOfferManager.GenerateProducts().OfType<IAPSpecial>().First(iap => iap.CheckId(config.iapName)));
        offer.Activate();
        Parts(host).Get<SpecialOffersFeature>().Open(offer, "main_menu");
    }

    static void ShowBundles(HeadlessHost host)
    {
        var shop = Parts(host).Get<ShopFeature>();
        shop.OpenShopTabOrWindow();
        host.Wait(1);
        // The section is read from the shop's view, which is why the shop is opened and given a
        // second beforehand.
        var bundles = shop.Instantiator.ItemsView.Section<UIPackedShopOffers>().Node;
        // Clicks the last button found below the bundles, then waits for its effect before the
        // cards are collected.
        bundles.AllBelow<Button>()[^1].Click();
        host.Wait(1);
        // The spread copies the children into an array first, so Cover can add the cards to its
        // own columns without walking a list that may change meanwhile.
        Cover(host, 0.5f, 1104, [.. bundles.Children]);
    }

    static void ShowSlots(HeadlessHost host, FomoSlot.Style[] styles)
    {
        // The name of the style serves as the first two arguments of each slot, so every card on a
        // page has its own id.
        FomoSlot[] slots = [.. styles.Select(static style => new FomoSlot(
            new($"{style}", $"{style}", "usd_4.99", 240, 150, 0, [new("cc2", 1)], "value", 150, "usd_6.49", 2)))];
        var offer = new FomoOffer(new("sample", slots: [slots[0].id], loc_string_description: "fomo_gems_text"), slots);
        var impression = new FomoImpression(EnumNotEnoughTrigger.fomo_offer, FomoOffersManager.Groups[0], offer, null);
        // The callback calls what it is given at once, so nothing is left waiting for a real
        // purchase.
        Cover(host, 0.56f, 888, [.. slots.Select(slot => UIFomoSlot.Build(slot, impression, static ended => ended())!)]);
    }

    /// <summary>Two scaled columns in front of the game, for more cards than a screen holds.</summary>
    static void Cover(HeadlessHost host, float scale, float width, Node[] cards)
    {
        var sheet = new Node("Sheet", Layout.Fill()) { new Panel(Surfaces.Sheet) };
        // Rounding up keeps the cards in at most two columns: 7 cards give a chunk size of 4 and
        // columns of 4 and 3. At least one card is needed, because an empty array gives a size of
        // 0, which Chunk rejects.
        foreach (var (index, half) in cards.Chunk((cards.Length + 1) / 2).Index())
        {
            // The columns stand 610 apart, so width times scale must stay below that: 1104 at 0.5
            // is 552, and 888 at 0.56 is about 497.
            var column = new Node("Cards", Layout.At(0.5f, 1, width, 0).Move(index == 0 ? -305 : 305, -30))
            {
                new Column { Spacing = 20 },
                new Fit(width: false),
            };
            column.Scale = new(scale);
            foreach (var card in half) column.Add(card);
            sheet.Add(column);
        }

        Parts(host).Overlay.Add(sheet);
    }
}
