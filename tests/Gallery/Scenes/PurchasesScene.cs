/*
 * Opens store dialogs, the receipt address form, the purchase settings and the web shop switch
 * over a running game. Each exhibit goes through Show, which picks the setup, clears the popups,
 * runs the given action and waits. Parts gives the actions a way into the main scene's features
 * and popups.
 */
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Gallery;

/// <summary>What the stores show over the running game.</summary>
static class PurchasesScene
{
    public static Exhibit[] Exhibits =>
    [
        Show("Test store", static _ => Product.Buy(), withWebStores: false),
        Show("Purchase refused", static _ => new ProductMock("unknown").Buy(), withWebStores: false),
        Show("Receipt address", static _ => YookassaEmailPopup.AskForEmail(null, null)),
        Show("Purchase settings", static host => Parts(host).Get<SettingsFeature>().Show()),
        Show("Web shop switch", static host => Parts(host).Popups.With(new PopupOpener<Sample>(static () => new())).Show()),
    ];

    /// <summary>
    /// Looked up anew on each use; the product must be in the catalogue, since a null is passed on
    /// unchecked.
    /// </summary>
    static IProduct Product => Purchaser.FindProduct("offer_2_99_discount_test")!;

    /// <summary>
    /// Turns both web stores on through raw JSON under their configuration keys. The level is 6, as
    /// in the plain setup, so the two setups differ only in the stores.
    /// </summary>
    static GameSetup WebStores => new()
    {
        Level = 6,
        Values =
        {
            ["yookassa_config"] = """{"enabled":true,"emailScreen":true,"account":"Kestova","currencyList":["USD"]}""",
            ["appcharge_config"] = """
                {"enabled":true,"userSwitchEnabledDefault":true,"currencyList":["USD"],"hardCurrencyRewardAmount":10,
                "visibleSwitchMaxPurchases":3,"giveRewardMaxPurchases":-1}
                """,
        },
        Services = new()
        {
            Settings = new()
            {
                Yookassa = new() { Host = new("http://127.0.0.1"), Kestova = new() { ShopId = "0", SecretKey = new("none") } },
            },
        },
    };

    static MainSceneParts Parts(HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts;

    static Exhibit Show(string name, Action<HeadlessHost> open, bool withWebStores = true) =>
        Exhibit.InGame(name, withWebStores ? WebStores : new() { Level = 6 }, host =>
        {
            // Popups that the game opened by itself go first, so that only what the action opens
            // is on screen.
            host.ClosePopups();
            open(host);
            host.Wait(1);
        });

    /// <summary>The switch and a marked price, as any popup that sells something carries them.</summary>
    sealed class Sample : FramedPopup
    {
        public Sample()
        {
            var button = new PricedButton(Surfaces.Go);
            var buy = PopupParts.Buy(button);
            // The price text writes into the button through the callback, so the button must exist
            // first. The price can then change without the frame being built again.
            buy.Add(new AppchargeUpdatablePriceText(text => button.Price = text).Show(Product));
            Frame = PopupFrame.Column("Gems", Dismiss, PopupParts.Picture("💎"), AppchargeSwitchView.Build(), buy);
        }
    }
}
