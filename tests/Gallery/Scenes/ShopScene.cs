/*
 * Supplies exhibits of the shop as a tab, as a popup, with tabs, with the web shop and during its
 * tutorial. Nearly all go through Show, which settles the game before it hands the shop feature to
 * the exhibit's action. What differs between them is the GameSetup, whose remote values switch the
 * layouts, and the currency or section that the action opens. The setups are properties, so each
 * use builds a new one with its own dictionary of values.
 */
using Kestova.Game.App;
using Kestova.Game.Shop;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The shop as a tab and as a popup, in both of its layouts.</summary>
static class ShopScene
{
    public static Exhibit[] Exhibits =>
    [
        Show("Shop tab", new() { Level = 12 }, static shop => shop.OpenShopTabOrWindow()),
        Show("Shop crates", new() { Level = 33 }, static shop =>
        {
            shop.OpenShopTabOrWindow();
            // Picks the first daily deal that costs nothing; First throws if the day's deals hold
            // none.
            var gift = ShopConifg.instance.dailyDealsSave.data.First(static deal => deal.paymentType.currencyType is ShopCurrencyType.free);
            // The gift is taken before the view moves to its section, so the exhibit shows the
            // free goods after the claim.
            shop.Shop.BuyItem(gift.GetItemObject().currentItemData, gift, ShopSection.freeGoods);
            shop.Instantiator.ItemsView.SwitchToSection(ShopSection.freeGoods);
        }),
        Show("Shop coins", new() { Level = 12 }, static shop => shop.OpenShopTabOrWindow(ShopCurrencyType.coins)),
        Show("Shop button", new() { Level = 23, OnBoard = true }, static _ => { }),
        Show("Shop popup", new() { Level = 12, OnBoard = true }, static shop => shop.OpenShopTabOrWindow(ShopCurrencyType.gems)),
        Show("Shop with tabs", WithTabs with { Level = 4 }, static shop => shop.OpenShopTabOrWindow()),
        Show("Shop with tabs, currencies", WithTabs, static shop => shop.Instantiator.ShowShopPopup(ShopCurrencyType.gems)),
        Show("Shop tutorial", FirstVisit, static shop => shop.Instantiator.ShowShopPopup()),
        Show("Shop with the web shop", WithWebShop, static shop => shop.OpenShopTabOrWindow(ShopCurrencyType.gems)),
        Show("Shop popup with the web shop", WithWebShop with { OnBoard = true }, static shop => shop.OpenShopTabOrWindow(ShopCurrencyType.gems)),
        Exhibit.InGame("Shop item information", new() { Level = 12 }, static host =>
        {
            // Works on the host directly because it needs the information popup as well as the
            // shop, and Show passes on only the shop feature. The shop is opened first, then the
            // item in the first flash sale slot is explained over it.
            var parts = host.Stage.Root.GetBelow<MainScene>()!.parts;
            parts.Get<ShopFeature>().OpenShopTabOrWindow();
            parts.InfoPopup.ShowInfoForCurrentEpisode(parts.Get<ShopFeature>().FlashSale.GetSlots()[0].GetItemObject().currentItemData);
            host.Wait(2.5);
        }),
    ];

    /// <summary>
    /// Besides the two opening tutorials, the list names FlashSale, which belongs to the shop visit
    /// shown here.
    /// </summary>
    static GameSetup FirstVisit => new()
    {
        Level = 5,
        OnBoard = true,
        Tutorials = true,
        Values = { ["ftue_registry"] = """{"ftueList":["FirstV2","CompleteLevelV2","FlashSale"]}""" },
    };

    static GameSetup WithTabs => new()
    {
        Level = 5,
        Values = { ["shop_with_tabs_enabled"] = true, ["noads_active"] = true, ["iap_images"] = """{"image_badge":2}""" },
        Services = new() { Offerwall = new LocalOfferwall() },
    };

    static GameSetup WithWebShop => new()
    {
        Level = 12,
        Values =
        {
            ["appcharge_config"] = """
                {"enabled":true,"currencyList":["USD"],"hardCurrencyRewardAmount":10,"visibleSwitchMaxPurchases":3,"giveRewardMaxPurchases":3}
                """,
        },
    };

    /// <summary>
    /// The order matters: popups are closed first, eight seconds of game time pass, and only then
    /// does the action open the shop. The last wait of 2.5 seconds lets the shop finish appearing.
    /// </summary>
    static Exhibit Show(string name, GameSetup setup, Action<ShopFeature> open) => Exhibit.InGame(name, setup, host =>
    {
        host.ClosePopups();
        host.FastForward(TimeSpan.FromSeconds(8));
        open(host.Stage.Root.GetBelow<MainScene>()!.parts.Get<ShopFeature>());
        host.Wait(2.5);
    });
}
